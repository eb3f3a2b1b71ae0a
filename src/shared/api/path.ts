import { encodeSegment } from '#/ui/page';

type Piece = string | number | boolean | undefined;

/** A path whose inserted pieces are encoded, so that no text can change where it leads. */
export function path(parts: TemplateStringsArray, ...pieces: Piece[]) {
  return parts.reduce((whole, part, index) => whole + encodeSegment(String(pieces[index - 1] ?? '')) + part);
}

/** Adds the parameters that have a value. */
export function withQuery(path: string, parameters: Record<string, Piece>) {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(parameters))
    if (value !== undefined) query.append(name, String(value));
  const asked = String(query);
  return asked ? `${path}?${asked}` : path;
}

import { encodeSegment } from '#/ui/page';

type Piece = string | number | boolean | undefined;

/** Builds a URL path and encodes the inserted pieces, so that no text can change where the path leads. */
export function path(parts: TemplateStringsArray, ...pieces: Piece[]) {
  return parts.reduce((whole, part, index) => whole + encodeSegment(String(pieces[index - 1] ?? '')) + part);
}

/** Adds parameters as the URL's query, except those that are undefined. */
export function withQuery(path: string, parameters: Record<string, Piece>) {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(parameters))
    if (value !== undefined) query.append(name, String(value));
  const asked = String(query);
  return asked ? `${path}?${asked}` : path;
}

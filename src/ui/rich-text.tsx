import { Fragment, type ReactNode } from 'react';

/** Replaces each `{name}` in a text by a link or another element. */
export function richText(text: string, parts: Readonly<Record<string, ReactNode>>): ReactNode {
  return text.split(/\{(\w+)\}/).map((piece, position) => (
    // Every second piece is a name. The order never changes, so the index is a safe key.
    // oxlint-disable-next-line react/no-array-index-key
    <Fragment key={position}>{position % 2 ? parts[piece] : piece}</Fragment>
  ));
}

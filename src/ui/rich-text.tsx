import { Fragment, type ReactNode } from 'react';

/** A text whose `{names}` are filled with links and the like; take it from `t(key)` without values. */
export function richText(text: string, parts: Readonly<Record<string, ReactNode>>): ReactNode {
  return text.split(/\{(\w+)\}/).map((piece, position) => (
    // Every second piece is a name, and the order never changes.
    // oxlint-disable-next-line react/no-array-index-key
    <Fragment key={position}>{position % 2 ? parts[piece] : piece}</Fragment>
  ));
}

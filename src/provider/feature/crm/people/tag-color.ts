import type { CSSProperties } from 'react';

/** The colour of a tag, as CSS takes it. The server may put the opacity in front. */
export function tagColor(text = '') {
  const [, alpha = '', color = '3B82F6'] = /^#?([\da-f]{2})?([\da-f]{6})$/i.exec(text) ?? [];
  return `#${color}${alpha}`;
}

export const tagTint = (text: string | undefined) => ({ '--tint': tagColor(text) }) as CSSProperties;

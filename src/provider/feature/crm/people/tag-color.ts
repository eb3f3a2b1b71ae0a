import type { CSSProperties } from 'react';

/** Returns a tag's colour for CSS. The server may put the opacity in front, as in "#AARRGGBB". */
export function tagColor(text = '') {
  const [, alpha = '', color = '3B82F6'] = /^#?([\da-f]{2})?([\da-f]{6})$/i.exec(text) ?? [];
  return `#${color}${alpha}`;
}

export const tagTint = (text: string | undefined) => ({ '--tint': tagColor(text) }) as CSSProperties;

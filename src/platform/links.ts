const allowed = new Set(['http:', 'https:', 'mailto:', 'tel:', 'sms:', 'geo:', 'market:', 'whatsapp:']);

/** Parses an absolute URL. Returns `undefined` if the text isn't one. */
export function readUrl(text: string) {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/**
 * Returns the URL if it is safe to open, else `undefined`: links by other users may be "javascript:" URLs.
 */
export function safeLink(text = '') {
  const url = readUrl(text.trim());
  // Remove everything except "+" and digits from a phone number: calling "*21*…#" would forward all the
  // user's calls.
  if (url?.protocol === 'tel:')
    return `tel:${text
      .trim()
      .slice(4)
      .replace(/(?!^)[+]|[^+\d]/g, '')}`;
  return url && allowed.has(url.protocol) ? url.href : undefined;
}

/** Opens a web page, phone number, mail or map outside the app. Returns false if the link isn't allowed. */
export function openOutside(text: string | undefined) {
  const address = safeLink(text);
  if (!address) return false;
  if (/^https?:/.test(address)) window.open(address, '_blank', 'noopener,noreferrer');
  else location.href = address;
  return true;
}

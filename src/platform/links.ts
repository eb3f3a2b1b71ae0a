const allowed = new Set(['http:', 'https:', 'mailto:', 'tel:', 'sms:', 'geo:', 'market:', 'whatsapp:']);

/** Parses an absolute URL. Returns nothing if the text isn't one. */
export function readUrl(text: string) {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/** Returns the URL if it is safe to open, else nothing: texts from other people can contain scripts. */
export function safeLink(text = '') {
  const url = readUrl(text.trim());
  // Only "+" and digits stay: a number such as "*21*…#" would make the phone forward all its calls.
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

const allowed = new Set(['http:', 'https:', 'mailto:', 'tel:', 'sms:', 'geo:', 'market:', 'whatsapp:']);

/** Reads a whole address; nothing when it is none. */
export function readUrl(text: string) {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/** The address when it is one that may be opened outside the app; texts from outside can hold scripts. */
export function safeLink(text = '') {
  const url = readUrl(text.trim());
  // With other signs it is a command to the phone: "*21*…#" sends all its calls on.
  if (url?.protocol === 'tel:')
    return `tel:${text
      .trim()
      .slice(4)
      .replace(/(?!^)[+]|[^+\d]/g, '')}`;
  return url && allowed.has(url.protocol) ? url.href : undefined;
}

/** Opens a page, phone number, mail or map outside the app. False when it can't be opened. */
export function openOutside(text: string | undefined) {
  const address = safeLink(text);
  if (!address) return false;
  if (/^https?:/.test(address)) window.open(address, '_blank', 'noopener,noreferrer');
  else location.href = address;
  return true;
}

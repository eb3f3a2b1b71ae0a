const breaks = /<br\s*\/?>|<\/(p|div|li|h\d)>/gi;

/** What somebody would read of a text that may hold HTML. */
export function plainText(html: string) {
  const { body } = new DOMParser().parseFromString(html.replace(breaks, '\n'), 'text/html');
  return (body.textContent ?? '').replace(/\s*\n\s*/g, '\n').trim();
}

const breaks = /<br\s*\/?>|<\/(p|div|li|h\d)>/gi;

/**
 * Invisible characters that change the writing direction. They can disguise a file: with one after "photo",
 * "photogpj.apk" looks like "photokpa.jpg".
 */
const marksOfDirection = /[\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069]/g;

export const withoutMarks = (text: string) => text.replace(marksOfDirection, '');

export function plainText(html: string) {
  const { body } = new DOMParser().parseFromString(html.replace(breaks, '\n'), 'text/html');
  return withoutMarks(body.textContent ?? '')
    .replace(/\s*\n\s*/g, '\n')
    .trim();
}

/** Returns the visible text of HTML in one line, with " · " between paragraphs, headings and list items. */
export const inOneLine = (html: string) => plainText(html).replaceAll('\n', ' · ').replace(/\s+/g, ' ');

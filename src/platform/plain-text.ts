const breaks = /<br\s*\/?>|<\/(p|div|li|h\d)>/gi;

/** They turn around what stands behind them: "photogpj.apk" would read as a picture. */
const marksOfDirection = /[\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069]/g;

export const withoutMarks = (text: string) => text.replace(marksOfDirection, '');

/** What somebody would read of a text that may hold HTML. */
export function plainText(html: string) {
  const { body } = new DOMParser().parseFromString(html.replace(breaks, '\n'), 'text/html');
  return withoutMarks(body.textContent ?? '')
    .replace(/\s*\n\s*/g, '\n')
    .trim();
}

/** The same where there is room for a line or two: headings and the points of a list stay apart. */
export const inOneLine = (html: string) => plainText(html).replaceAll('\n', ' · ').replace(/\s+/g, ' ');

/*
 * Builds the plain HTML pages of the server and formats the values in them. The title is escaped
 * here, but the body is inserted as it is, so callers have to escape the values that they put into
 * it.
 */
import { textIn, type Language, type Text } from '../words.ts';

/**
 * Replaces the characters in one pass, so the ampersands that it inserts are not escaped again: <
 * becomes &#60;. Quotes are covered too, which makes the result fit for quoted attributes.
 */
export const escaped = (text: string) =>
  text.replaceAll(/[&<>"']/g, (letter) => `&#${letter.charCodeAt(0)};`);

/** Returns a simple page in Morvane's colours. */
export function htmlPage(title: string, body: string, status = 200) {
  const page = `<!doctype html>
<html lang="bn">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>${escaped(title)}</title>
  <style>
    @font-face { font-family: 'Noto Sans Bengali'; src: local('Noto Sans Bengali'), url('/storage/app/public/fonts/bengali.woff2'); }
    body { font: 16px/1.6 'Noto Sans Bengali', Roboto, system-ui, sans-serif; max-width: 42rem; margin: 0 auto; padding: 1.5rem; color: #1d2b22; background: #f6faf7; }
    h1 { font-size: 1.4rem; color: #013513; }
    main { background: #fff; border-radius: 1rem; padding: 1.5rem; box-shadow: 0 1px 4px #0002; }
    table { width: 100%; border-collapse: collapse; } td, th { text-align: left; padding: 0.5rem 0; border-bottom: 1px solid #e3ebe5; }
    td:last-child, th:last-child { text-align: right; }
    button { font: inherit; width: 100%; padding: 0.8rem; margin-top: 0.75rem; border: 0; border-radius: 0.75rem; background: #e3ebe5; color: #013513; }
    button[value='success'] { background: #00a34c; color: #fff; } .total { font-size: 1.8rem; font-weight: 700; }
    label { display: block; margin-top: 0.75rem; } input { font: inherit; width: 100%; box-sizing: border-box; padding: 0.6rem; border: 1px solid #b9c7bd; border-radius: 0.5rem; }
  </style>
  <main><h1>${escaped(title)}</h1>${body}</main>
</html>`;
  // Amounts and states on these pages can change, and no-store makes the browser ask again each
  // time.
  return new Response(page, {
    status,
    headers: { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store' },
  });
}

/**
 * Has two decimals for whole amounts too: 1250 becomes ৳1250.00, and -50 becomes ৳-50.00.
 */
export const taka = (amount: number) => `৳${amount.toFixed(2)}`;
/**
 * Takes the language first, so that a page can fix it once. The result is already escaped and must
 * not be escaped again. Null gives an empty string.
 */
export const shownIn = (language: Language) => (text: Text | null) =>
  escaped(text === null ? '' : textIn(language, text));

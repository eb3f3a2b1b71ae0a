/*
 * Serves files and the sign-up page for providers. A storage path is tried as an upload first,
 * then as the logo of a payment gateway, then as a sample picture or video, and otherwise gets a
 * 404. The sign-up page is a plain form whose script sends it to the registration API and shows
 * the reply.
 */
import { readFileSync } from 'node:fs';

import { getMimeType } from 'hono/utils/mime';

import { refuse } from '../answer.ts';
import { Paths } from '../service.ts';
import { textIn } from '../words.ts';
import { escaped, htmlPage } from './html.ts';

export const files = new Paths('');
const { get } = files;

/**
 * Resolved from this module's own location, so the directory in which the server was started does
 * not matter.
 */
const bengali = new URL('../../src/ui/fonts/noto-sans-bengali.woff2', import.meta.url);

// The pages of this server need the font on computers without a Bengali one.
get('/storage/app/public/fonts/bengali.woff2', () => {
  // The wildcard path below also covers this URL but would answer 404 for it, so the font needs
  // its own handler. Browsers may keep it for 86400 seconds, which is one day.
  const font = readFileSync(bengali);
  return new Response(font, { headers: { 'content-type': 'font/woff2', 'cache-control': 'max-age=86400' } });
});

/** Serves uploaded files. The pictures of the sample data are among the app's own files. */
get('/storage/app/public/*', (ask) => {
  const { path } = ask.request;
  // The whole request path is the key, exactly as it was returned when the file was stored.
  const file = ask.state.files.get(path);
  if (file) {
    // An uploaded page, drawing or script must not run with the app's rights, whatever its file name is.
    const headers = { 'content-security-policy': "script-src 'none'", 'x-content-type-options': 'nosniff' };
    // An unknown ending gives an empty type, which the pattern below treats like a page or script:
    // it is sent as a plain download. For example, .svg has the type image/svg+xml, matches xml
    // and becomes application/octet-stream, while .png keeps image/png.
    const type = getMimeType(path) ?? '';
    return new Response(file, {
      headers: {
        ...headers,
        'content-type': /^$|html|xml|script/.test(type) ? 'application/octet-stream' : type,
      },
    });
  }
  // Only the last part of the path counts from here on, so the folder before it is ignored.
  const name = path.slice(path.lastIndexOf('/') + 1);
  const gateway = ask.backend
    .configuration('customer')
    .payment_gateways.find((one) => `${one.gateway}.svg` === name);
  // A gateway without an entry in the colours gives undefined, and then the default colour of the
  // logo applies.
  if (gateway) return logo(textIn('en', gateway.label), gatewayColors[gateway.gateway]);
  // The pattern allows no slash and just one dot, so the redirect cannot leave the sample folder.
  return /^[\w-]+\.(png|mp4)$/.test(name)
    ? Response.redirect(`${ask.origin}/assets/sample/${name}`, 302)
    : refuse(404);
});

/**
 * Declared after the handler that reads it, which works because the handler runs on a request,
 * when the module has finished loading.
 */
const gatewayColors: Record<string, string> = { bkash: '#b83280', nagad: '#c2410c', bank_card: '#1d4ed8' };

const logo = (name: string, color = '#013513') =>
  new Response(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 48"><rect width="120" height="48" rx="10" fill="${color}"/><text x="60" y="30" text-anchor="middle" font-family="Roboto,sans-serif" font-size="18" font-weight="700" fill="#fff">${escaped(name)}</text></svg>`,
    { headers: { 'content-type': 'image/svg+xml' } },
  );

/**
 * The first value is the name under which the API receives the field. Labels hold both languages,
 * as the page has no language switch.
 */
const fields = [
  ['company_name', 'প্রতিষ্ঠানের নাম · Company name', 'text'],
  ['company_phone', 'প্রতিষ্ঠানের ফোন · Company phone', 'tel'],
  ['company_address', 'ঠিকানা · Address', 'text'],
  ['contact_person_name', 'আপনার নাম · Your name', 'text'],
  ['contact_person_phone', 'আপনার ফোন · Your phone', 'tel'],
  ['password', 'পাসওয়ার্ড · Password', 'password'],
  ['confirm_password', 'আবার পাসওয়ার্ড · Password again', 'password'],
] as const;

// The script puts the first error, or else the general message, into the page as text, so markup
// in it is not interpreted.
get('/provider/auth/sign-up', () =>
  htmlPage(
    'প্রতিষ্ঠান হিসেবে যোগ দিন · Join as a provider',
    `<form>${fields.map(([name, label, type]) => `<label>${label}<input name="${name}" type="${type}" required /></label>`).join('')}
      <button value="success">আবেদন করুন · Apply</button></form><p id="answer" role="status"></p>
    <script type="module">
      document.querySelector('form').onsubmit = async (event) => {
        event.preventDefault();
        const body = new FormData(event.target);
        const answer = await fetch('/api/v1/provider/auth/registration', { method: 'POST', body });
        const { message, errors } = await answer.json();
        document.querySelector('#answer').textContent = errors[0]?.message ?? message;
      };
    </script>`,
  ),
);

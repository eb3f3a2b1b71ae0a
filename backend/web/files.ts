import { refuse } from '../answer.ts';
import { Paths } from '../service.ts';
import { textIn } from '../words.ts';
import { escaped, htmlPage } from './html.ts';

export const files = new Paths('');
const { get } = files;

/** Uploaded files; the sample data's pictures lie with the app's own. */
get('/storage/app/public/*', (ask) => {
  const { path } = ask.request;
  const file = ask.state.files.get(path);
  if (file)
    return new Response(file, { headers: { 'content-type': file.type || 'application/octet-stream' } });
  const name = path.slice(path.lastIndexOf('/') + 1);
  const gateway = ask.backend
    .configuration('customer')
    .payment_gateways.find((one) => `${one.gateway}.svg` === name);
  if (gateway) return logo(textIn('en', gateway.label));
  return /^[\w-]+\.(png|mp4)$/.test(name)
    ? Response.redirect(`${ask.origin}/assets/sample/${name}`, 302)
    : refuse(404);
});

const logo = (name: string) =>
  new Response(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 48"><rect width="120" height="48" rx="10" fill="#013513"/><text x="60" y="30" text-anchor="middle" font-family="Roboto,sans-serif" font-size="18" font-weight="700" fill="#fff">${escaped(name)}</text></svg>`,
    { headers: { 'content-type': 'image/svg+xml' } },
  );

get('/provider/auth/sign-up', () =>
  htmlPage(
    'প্রতিষ্ঠান হিসেবে যোগ দিন · Join as a provider',
    '<p>মরভেন অ্যাপে সাইন ইন করে "প্রতিষ্ঠান হোন" বেছে নিন।</p><p>Sign in to the Morvane app and choose "Become a provider".</p>',
  ),
);

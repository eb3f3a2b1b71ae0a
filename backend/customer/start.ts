/*
 * Serves the texts and small forms that the apps need around the start: information pages, the
 * landing contents, the choice of language and the newsletter. Pages come from a fixed list and
 * are wrapped by pageDetails, which the subscription terms in money.ts use as well. The newsletter
 * is the only state that the handlers written out here change.
 */
import { ok, refuse, refuseField } from '../answer.ts';
import { landing } from '../data/landing.ts';
import { pages } from '../data/pages.ts';
import { file } from '../records/files.ts';
import { Paths } from '../service.ts';
import { changeLanguage } from '../shared/sign-in.ts';
import { say, textIn } from '../words.ts';

export const customerStart = new Paths('/api/v1');
const { get, post } = customerStart;

/** Returns a page of text that the administration has written, in the format that all three apps read. */
export function pageDetails(key: string) {
  // The index serves twice: it finds the page, and index + 1 becomes its id, so the first page has
  // the id "1". Moving a page within the list therefore changes its id. An unknown key gives -1,
  // where the array holds nothing, and so ends in the 404.
  const index = pages.findIndex((page) => page.page_key === key);
  const page = pages[index] ?? refuse(404);
  const since = '2025-01-15T06:00:00.000000Z';
  // Builds one row for one field in one language. The ids 1 to 4 passed in below repeat for each
  // page, so they tell rows apart only within a page.
  const translation = (locale: 'bn' | 'en', name: 'title' | 'content', id: number) => ({
    id,
    translationable_type: 'BusinessPage',
    translationable_id: String(index + 1),
    locale,
    key: name,
    value: textIn(locale, page[name]),
  });
  return ok({
    id: String(index + 1),
    page_key: page.page_key,
    title: page.title,
    content: page.content,
    ...file('image', page.picture),
    is_active: 1,
    is_default: page.is_default,
    created_at: since,
    updated_at: since,
    translations: [
      translation('bn', 'title', 1),
      translation('en', 'title', 2),
      translation('bn', 'content', 3),
      translation('en', 'content', 4),
    ],
  });
}

get('/customer/config/page-details/:key', (ask) => pageDetails(ask.param('key')));
get('/serviceman/config/page-details/:key', (ask) => pageDetails(ask.param('key')));
get('/customer/landing/contents', (ask) => ok(landing(ask.backend.configuration('customer').social_media)));
post('/customer/change-language', changeLanguage);

post('/customer/subscribe-newsletter', (ask) => {
  // Lower case comes before the lookup, so the same address typed with capitals counts as a
  // repeat.
  const email = ask.needed('email').toLowerCase();
  // Only the presence of an @ is checked here.
  if (!email.includes('@')) refuseField('email', say('ইমেইলটি সঠিক নয়', 'This is not an e-mail address'));
  if (ask.state.newsletter.has(email))
    refuseField('email', say('আপনি আগেই যোগ দিয়েছেন', 'You have already subscribed'));
  ask.state.newsletter.add(email);
  return ok(null, 'default_store_200');
});

// The url has to be present, but it is neither stored nor passed on.
post('/customer/error-link', (ask) => {
  ask.needed('url');
  return ok(null, 'default_store_200');
});

/*
 * Lets a business list, create, edit, pause and delete its own advertisements. Handlers reach
 * stored rows through one filter on the business, so an id belonging to somebody else is treated
 * as unknown. Creating and editing share a form reader that builds a complete record and sets it
 * to pending. Later status changes don't pass through the form; they follow a table of permitted
 * moves.
 */
import { ok, refuse, refuseField } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, endOfDay, instant } from '../clock.ts';
import { advertisementView } from '../records/advertisements.ts';
import { listOf, textOf } from '../request.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import type { Advertisement } from '../tables/catalogue.ts';
import { storedFile } from '../uploads.ts';
import { say } from '../words.ts';

export const providerAdvertisements = new Paths('/api/v1/provider/advertisements');
const { get, post, put, delete: remove } = providerAdvertisements;

const mine = ({ state, business }: Ask) =>
  state.advertisements.all((ad) => ad.provider_id === business.id).toReversed();
/**
 * An advertisement of another business gives the same 404 as an id that doesn't exist.
 */
const own = (ask: Ask) => mine(ask).find((ad) => ad.id === ask.param('id')) ?? refuse(404);

get('/ads-list', (ask) => {
  const status = ask.query('status');
  // An advertisement that was paused and taken up again has the status 'resumed', so the 'running'
  // filter has to accept both.
  const rows = mine(ask).filter(
    (ad) =>
      status === '' ||
      status === 'all' ||
      ad.status === status ||
      (status === 'running' && ad.status === 'resumed'),
  );
  return ok(ask.page(rows, (ad) => advertisementView(ask, ad)));
});

get('/details/:id', (ask) => {
  const ad = mine(ask).find((one) => one.id === ask.param('id'));
  return ad ? ok(advertisementView(ask, ad)) : ok(null, 'default_204');
});

/**
 * Fields above the spread of `old` are defaults for a new advertisement and survive an edit; those
 * below it are replaced. Refusals come before the return, so a bad form stores nothing.
 */
function readForm(ask: Ask, old?: Advertisement): Advertisement {
  const languages = listOf(ask.body.lang).map(textOf);
  // Pairs languages and values by position and drops empty values: lang ['default', 'bn'] with
  // title ['Sale', ''] gives { default: 'Sale' }.
  const texts = (name: string) => {
    const values = listOf(ask.body[name]).map(textOf);
    return Object.fromEntries(
      languages.flatMap((language, index) => (values[index] ? [[language, values[index]]] : [])),
    );
  };
  const from = instant(ask.needed('start_date').slice(0, 10));
  const to = instant(ask.needed('end_date').slice(0, 10));
  // The negated comparison also refuses NaN from an unreadable date, which `to < from` would let
  // through. The same day twice is valid.
  if (!(to >= from)) refuseField('end_date', say('তারিখগুলো সঠিক নয়', 'The dates are not valid'));
  const titles = texts('title');
  if (!titles.default) refuseField('title', say('শিরোনাম লিখুন', 'Please write a title'));
  const video = ask.text('type') === 'video_promotion';
  // An edit without a new upload keeps the stored file.
  const file = (name: string, before: string | null | undefined) => storedFile(ask, name) ?? before ?? null;
  const known = ask.state.advertisements.all();
  const ad: Advertisement = {
    id: newId(),
    readable_id: String(Math.max(100_000, ...known.map((one) => Number(one.readable_id))) + 1),
    priority: Math.max(0, ...known.map((one) => one.priority)) + 1,
    is_paid: 0,
    created_at: at(ask.now),
    ...old,
    provider_id: ask.business.id,
    type: video ? 'video_promotion' : 'profile_promotion',
    start_date: at(from),
    end_date: at(endOfDay(to)),
    status: 'pending',
    video: video ? file('video_attachment', old?.video) : null,
    cover: video ? null : file('cover_image', old?.cover),
    profile: video ? null : file('profile_image', old?.profile),
    additional_note: null,
    provider_review: ask.flag('review') ? '1' : '0',
    provider_rating: ask.flag('rating') ? '1' : '0',
    titles,
    descriptions: texts('description'),
    updated_at: at(ask.now),
  };
  // Runs on the merged record, so a stored file is enough. Changing a video into a profile
  // promotion needs both pictures, because the old record has null for them.
  if (video ? !ad.video : !ad.cover || !ad.profile)
    refuse(400, undefined, video ? 'video_attachment' : 'cover_image');
  return ad;
}

post('/ads-store', (ask) => {
  ask.state.advertisements.add(readForm(ask));
  return ok(null, 'default_store_200');
});

const change = (ask: Ask) => {
  ask.state.advertisements.add(readForm(ask, own(ask)));
  return ok(null, 'default_update_200');
};
post('/update/:id', change);
post('/store-re-submit/:id', change);

/**
 * A status without an entry here, such as 'canceled', can't be left through this route.
 */
const next: Partial<Record<Advertisement['status'], Advertisement['status'][]>> = {
  pending: ['canceled'],
  approved: ['paused', 'canceled'],
  running: ['paused', 'canceled'],
  resumed: ['paused', 'canceled'],
  paused: ['resumed', 'canceled'],
};

put('/status-update/:id/:status', (ask) => {
  const ad = own(ask);
  const status =
    next[ad.status]?.find((one) => one === ask.param('status')) ?? refuse(400, undefined, 'status');
  Object.assign(ad, { status, additional_note: ask.text('note') || null, updated_at: at(ask.now) });
  return ok(null, 'default_status_update_200');
});

remove('/delete/:id', (ask) => {
  const ad = own(ask);
  if (ad.status === 'running')
    refuse(400, say('চলমান বিজ্ঞাপন মোছা যায় না', 'A running advertisement cannot be deleted'));
  ask.state.advertisements.delete(ad.id);
  return ok(null, 'default_delete_200');
});

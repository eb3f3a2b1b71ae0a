/*
 * Answers a provider's requests about its own business: overview, profile, registration, deletion,
 * dashboard, settings, opening hours and notifications. Handlers take the signed-in business from
 * the `Ask` and change its row in place, so there is no separate step to save it. Registration
 * instead creates an account and a business, then fills them through `readForm`, which profile
 * updates use as well. Refusals end a request, so checks belong before the changes that they
 * guard.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, dayOf } from '../clock.ts';
import { newAccount, newBusiness } from '../data/people.ts';
import { topics } from '../data/topics.ts';
import { bookingRow } from '../records/bookings.ts';
import { bareName } from '../records/files.ts';
import { sum } from '../records/money.ts';
import { packageView, subscribedPackageView } from '../records/packages.ts';
import { packageOf, providerView, servicemanView, userView } from '../records/people.ts';
import { postView } from '../records/posts.ts';
import { isFields, listOf, ownField, textOf } from '../request.ts';
import { reachable } from '../rules/place.ts';
import { packageTax } from '../rules/plans.ts';
import { Paths } from '../service.ts';
import { notificationsFor } from '../shared/notifications.ts';
import { changePassword, checkFree, identityType, newPassword } from '../shared/sign-in.ts';
import { newId, type Business, type Flag } from '../state.ts';
import type { Post } from '../tables/bookings.ts';
import { additionalValues, filesOf, store, storedFile } from '../uploads.ts';
import { say } from '../words.ts';
import { bookingsOf } from './bookings.ts';
import { subscribedView } from './catalogue.ts';
import { removeJob } from './crm/job-changes.ts';

export const providerAccount = new Paths('/api/v1/provider');
/**
 * `delete` is a reserved word and can't name a constant, hence `remove`.
 */
const { get, post, delete: remove } = providerAccount;

/**
 * Leaves out the single dates of a series, so a series counts as one booking. `workOf` does the
 * opposite.
 */
const servedBy = ({ state }: Ask, business: Business) =>
  state.bookings.all((one) => one.provider_id === business.id && !one.series_id);

get('/account/overview', (ask) => {
  const { business, account, state } = ask;
  const bookings = servedBy(ask, business);
  const subscription = packageOf(state, business);
  // A business without a package has no plan either, and both details are then `null` in the
  // answer.
  const plan = subscription && state.packages.get(subscription.subscription_package_id);
  const done = bookings.filter((one) => one.booking_status === 'completed').length;
  // The badge needs all three checks. With 19 finished bookings, a business fails even with
  // documents and a rating of 5.
  const checks = [
    { key: 'bookings', label: say('২০টি বুকিং শেষ', '20 finished bookings'), passed: done >= 20 },
    {
      key: 'identity',
      label: say('পরিচয়পত্র জমা', 'Identity documents'),
      passed: account.identification_images.length > 0,
    },
    {
      key: 'rating',
      label: say('রেটিং ৪ বা বেশি', 'A rating of 4 or more'),
      passed: providerView(state, business).avg_rating >= 4,
    },
  ];
  return ok({
    provider_info: {
      ...providerView(state, business),
      is_eligible_for_badge: checks.every((check) => check.passed) ? 1 : 0,
      tutorial_options: business.tutorial,
      owner: {
        ...userView(account, true),
        additional_data: business.additional_data,
        verification_info: { met: checks.every((check) => check.passed), items: checks },
        account: accountView(business),
      },
    },
    booking_overview: ['accepted', 'ongoing', 'completed', 'canceled'].map((status) => ({
      booking_status: status,
      total: bookings.filter((one) => one.booking_status === status).length,
    })),
    promotional_cost_percentage: state.promotionalCosts,
    subscription_info: {
      status: business.plan,
      total_subscription: state.packageSubscriptions.all((row) => row.provider_id === business.id).length,
      applicable_vat: packageTax,
      subscribed_package_details: subscription ? subscribedPackageView(state, subscription) : null,
      renewal_package_details: plan ? packageView(plan) : null,
    },
  });
});

/**
 * Spreads the balances next to the ids, so callers get one flat object instead of a nested
 * `account`.
 */
export const accountView = ({ id, user_id, account, created_at, updated_at }: Business) => ({
  id,
  user_id,
  ...account,
  created_at,
  updated_at,
});

/** Copies the form of a business into its row, for the registration and for later changes. */
function readForm(ask: Ask, business: Business) {
  const { state } = ask;
  const account = state.accounts.get(business.user_id);
  // A missing latitude keeps the stored place, whatever longitude was sent.
  const latitude = ask.number('latitude');
  // A business has one zone, so only the first of the sent ids counts. An unknown id keeps the
  // current zone.
  const zone = textOf(listOf(ask.body.zone_ids)[0]);
  // All values are read before any is assigned, so if a required field is missing and the reading
  // throws, the row of the business keeps its old values.
  Object.assign(business, {
    company_name: ask.needed('company_name'),
    company_phone: ask.needed('company_phone'),
    company_email: ask.text('company_email'),
    company_address: ask.needed('company_address'),
    contact_person_name: ask.needed('contact_person_name'),
    contact_person_phone: ask.needed('contact_person_phone'),
    contact_person_email: ask.text('contact_person_email'),
    zone_id: state.zones.has(zone) ? zone : business.zone_id,
    place: latitude ? { latitude, longitude: ask.number('longitude') } : business.place,
    logo: storedFile(ask, 'logo') ?? business.logo,
    cover: storedFile(ask, 'cover_image') ?? business.cover,
    additional_data: additionalValues(
      ask,
      ask.backend.configuration('provider').provider_additional_registration_form_fields,
      business.additional_data,
    ),
    updated_at: at(ask.now),
  });
  if (!account) return;
  // The form names images by their bare file name while the account stores paths, so both are
  // compared as bare names.
  const gone = listOf(ask.json('deleted_identity_images')).map(textOf);
  // Removes old images before adding the new ones, so one request can replace a document. Images
  // that aren't named stay.
  account.identification_images = [
    ...account.identification_images.filter((path) => !gone.includes(bareName(path))),
    ...filesOf(ask, 'uploaded_identity_images').map((file) => store(ask, file)),
  ];
  // An empty number or a missing type keeps what is stored, so a form can't clear either of them.
  account.identification_number = ask.text('identity_number') || account.identification_number;
  account.identification_type = identityType(ask) ?? account.identification_type;
}

post('/update/profile', (ask) => {
  readForm(ask, ask.business);
  return ok(null, 'default_update_200');
});

post('/auth/registration', (ask) => {
  const phone = ask.needed('contact_person_phone');
  const email = ask.text('contact_person_email');
  // The sign-in checks look for `phone` and `email`, but this form calls them
  // `contact_person_phone` and `contact_person_email`. The copy has both names.
  const form = ask.with({ ...ask.body, phone, email });
  checkFree(form, 'phone');
  checkFree(form, 'email');
  const password = newPassword(ask);
  const account = newAccount(ask.now, {
    id: newId(),
    first_name: ask.needed('contact_person_name'),
    phone,
    email,
    password,
    user_type: 'provider-admin',
    language: ask.language,
  });
  // The zone and the place are starting values. `readForm` keeps them if the form has no known
  // zone or no latitude.
  const business = newBusiness(ask.now, {
    id: newId(),
    user_id: account.id,
    status: 'pending',
    company_name: ask.needed('company_name'),
    company_phone: ask.needed('company_phone'),
    company_address: ask.needed('company_address'),
    contact_person_name: ask.needed('contact_person_name'),
    contact_person_phone: phone,
    zone_id: ask.state.zones.first(() => true)?.id ?? '',
    place: { latitude: 23.7808, longitude: 90.4168 },
    level: 'new',
  });
  // The account has to be in the state before `readForm` runs, since that finds it by `user_id`.
  // Otherwise it would return early and the identity documents would be lost.
  ask.state.accounts.add(account);
  readForm(ask, business);
  ask.state.businesses.add(business);
  return ok(null, 'registration_200');
});

post('/update/password', (ask) => {
  changePassword(ask);
  return ok(null, 'default_update_200');
});

post('/update/tutorial', (ask) => {
  // Other values than 0 and 1 are skipped, so unrelated fields of the body don't end up in the
  // tutorial.
  for (const [key, value] of Object.entries(ask.body)) {
    if (textOf(value) === '0' || textOf(value) === '1')
      ask.business.tutorial[key] = textOf(value) === '1' ? '1' : '0';
  }
  return ok(null, 'default_update_200');
});

remove('/delete', (ask) => {
  const { business, state } = ask;
  if (!ask.backend.configuration('provider').provider_self_delete) refuse(403);
  // Bookings that are still pending don't prevent the deletion; only accepted and ongoing ones do.
  const open = state.bookings.first(
    (one) => one.provider_id === business.id && ['accepted', 'ongoing'].includes(one.booking_status),
  );
  const { account_payable, account_receivable, balance_pending } = business.account;
  // The debt limit is at least 0.01: with a `min_payable_amount` of 0, a business that owes
  // nothing could otherwise never leave.
  const { minimum_withdraw_amount, min_payable_amount } = ask.backend.configuration('provider');
  if (open) refuse(400, say('আগে চলমান বুকিং শেষ করুন', 'Please finish your open bookings first'));
  // Smaller amounts can't be withdrawn or paid.
  const owesOrIsOwed =
    account_payable >= Math.max(min_payable_amount, 0.01) || account_receivable >= minimum_withdraw_amount;
  if (owesOrIsOwed) refuse(400, say('আগে হিসাব মেটান', 'Please settle your balance first'));
  // Unlike the balances above, any pending withdrawal counts, however small.
  if (balance_pending)
    refuse(400, say('যে টাকা তুলছেন, আগে সেটা পৌঁছাক', 'The money that you are withdrawing has to arrive first'));
  // Runs after all refusals, because removing jobs also affects others: accepted offers are
  // withdrawn, and the customer and the serviceman are told. The business is still in the state at
  // this point.
  for (const job of state.crmJobs.all((one) => one.provider_id === business.id)) removeJob(ask, job);
  state.businesses.delete(business.id);
  return ok(null, 'default_delete_200');
});

get('/push-notifications', (ask) =>
  notificationsFor(ask, 'provider-admin', ask.account.id, ask.business.zone_id),
);

/** Returns the customers' posts for which this business can make an offer, or has made one. */
export function postsFor(ask: Ask, status: string): Post[] {
  const { state, business } = ask;
  // A business may have several bids for a post, and the one added last decides.
  const offer = (post: Post) =>
    state.bids.all((bid) => bid.post_id === post.id && bid.provider_id === business.id).at(-1);
  // `placed_offer` selects posts with a pending bid; any other status selects new requests. The
  // result starts with the post that was added last.
  return state.posts
    .all((post) => {
      if (post.booking_id) return false;
      const bid = offer(post);
      if (status === 'placed_offer') return bid?.status === 'pending';
      // A bid of any status removes the post from the new requests, so a bid that is no longer
      // pending puts it in neither list.
      return !bid && !post.declined_by.includes(business.id) && reachable(ask, post).includes(business);
    })
    .toReversed();
}

get('/dashboard', (ask) => {
  const { business, state } = ask;
  const bookings = servedBy(ask, business);
  const men = state.servicemen.all((man) => man.provider_id === business.id && !man.deleted_at);
  const subscribed = state.subscribed.all(
    (row) => row.provider_id === business.id && row.is_subscribed === 1,
  );
  const splits = state.splits.all((split) => split.provider_id === business.id);
  // Sections are functions, so only those that the query names are computed.
  const sections: Record<string, () => unknown> = {
    top_cards: () => ({
      top_cards: {
        total_earning: sum(splits, (split) => split.provider_earning),
        total_subscribed_services: subscribed.length,
        total_service_man: men.length,
        total_booking_served: bookings.filter((one) => one.booking_status === 'completed').length,
      },
    }),
    recent_bookings: () => ({
      bookings: bookingsOf(ask)
        .slice(0, 5)
        .map((booking) => bookingRow(ask, booking)),
    }),
    subscriptions: () => ({ subscriptions: subscribed.slice(0, 5).map((row) => subscribedView(ask, row)) }),
    serviceman_list: () => ({
      serviceman_list: men
        .slice(0, 5)
        .map((man) => ({ ...servicemanView(state, man, true), bookings_count: workOf(ask, man.id) })),
    }),
    customized_posts: () => ({
      customized_posts: postsFor(ask, 'new_request')
        .slice(0, 5)
        .map((one) => postView(ask, one)),
    }),
    additional_counts: () => ({
      additional_counts: {
        advertisement_count: state.advertisements.all((ad) => ad.provider_id === business.id).length,
        pending_booking_count: bookingsOf(ask).filter((one) => one.booking_status === 'pending').length,
      },
    }),
    booking_stats: () => {
      // Without a year in the query, the current one comes from `dayOf`, as do the days of the
      // splits below, so both follow the same calendar.
      const year = ask.query('year') || dayOf(ask.now).slice(0, 4);
      const months = Array.from({ length: 12 }, (_, index) => {
        // The month needs its leading zero, because it is compared with the start of a date:
        // January is `2027-01`, and `2027-1` would match October to December.
        const month = `${year}-${String(index + 1).padStart(2, '0')}`;
        const done = splits.filter((split) => dayOf(Date.parse(split.created_at)).startsWith(month));
        return { total: sum(done, (split) => split.provider_earning), year: Number(year), month: index + 1 };
      });
      // Months without earnings are left out, so the list can have fewer than 12 entries and its
      // index isn't the month.
      return { booking_stats: months.filter((month) => month.total > 0) };
    },
  };
  // The answer is a list with one object for each known name, in the order of the query. Unknown
  // names add nothing.
  return ok(
    ask
      .query('sections')
      .split(',')
      .flatMap((name) => sections[name.trim()]?.() ?? []),
  );
});

export const workOf = ({ state }: Ask, serviceman: string) => {
  // Leaves out the row that stands for a whole series, so a serviceman's work is counted by date.
  const mine = state.bookings.all((one) => one.serviceman_id === serviceman && !one.repeat);
  const count = (status: string) => mine.filter((one) => one.booking_status === status).length;
  return { ongoing: count('ongoing'), completed: count('completed'), canceled: count('canceled') };
};

get('/business-settings/get-business-settings', ({ business }) =>
  ok({
    provider_serviceman_config: (
      [
        ['provider_serviceman_can_cancel_booking', business.serviceman_can_cancel],
        ['provider_serviceman_can_edit_booking', business.serviceman_can_edit],
      ] as const
    ).map(([key_name, value]) => ({ key_name, live_values: value, test_values: value, mode: 'live' })),
    service_location: business.service_locations,
  }),
);

post('/business-settings/set-business-settings', (ask) => {
  const { business } = ask;
  // Anything but 1 is stored as 0, and if a key is sent twice, the last one wins.
  const sent = new Map(
    listOf(ask.json('data')).flatMap((one) =>
      isFields(one) ? [[textOf(one.key), textOf(one.value) === '1' ? 1 : 0] as const] : [],
    ),
  );
  // Uses `??` because a sent 0 has to switch a setting off; `||` would bring back the old value.
  const value = (key: string, before: Flag): Flag => sent.get(key) ?? before;
  business.serviceman_can_cancel = value(
    'provider_serviceman_can_cancel_booking',
    business.serviceman_can_cancel,
  );
  business.serviceman_can_edit = value('provider_serviceman_can_edit_booking', business.serviceman_can_edit);
  // A place that isn't sent keeps its state: with `customer` stored, sending only
  // `provider_location` as 1 gives both places.
  const places = (['customer', 'provider'] as const).filter((place) =>
    value(`${place}_location`, business.service_locations.includes(place) ? 1 : 0),
  );
  if (places.length === 0)
    refuse(400, say('অন্তত একটি জায়গা বেছে নিন', 'Choose at least one place'), 'service_location');
  business.service_locations = places;
  return ok(null, 'default_update_200');
});

get('/available-time-schedule', ({ business }) =>
  ok({
    service_availability: business.service_availability,
    time_schedule: business.time_schedule,
    weekends: business.weekends,
  }),
);

post('/available-time-schedule', (ask) => {
  const { business } = ask;
  // Browsers may send hours without seconds: `09:30` becomes `09:30:00`. An empty time becomes
  // `:00:00:0`, which the pattern below rejects.
  const [start, end] = [ask.text('start_time'), ask.text('end_time')].map((time) => time.padEnd(8, ':00'));
  const times = [start, end].every((time) => time !== undefined && /^\d{2}:\d{2}:\d{2}$/.test(time));
  // The end may be before the start, since some businesses close after midnight.
  if (!start || !end || !times || start === end)
    return refuse(400, say('সময় সঠিক নয়', 'These hours are not valid'), 'start_time');
  business.service_availability = ask.flag('service_availability');
  business.time_schedule = { start_time: start, end_time: end };
  // Filtering the fixed list drops unknown names and duplicates, and keeps the days in one order,
  // starting with Saturday.
  business.weekends = (
    ['saturday', 'sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday'] as const
  ).filter((day) => listOf(ask.body.weekends).includes(day));
  return ok(null, 'default_update_200');
});

get('/configuration/get-notification-setting', (ask) => {
  const { business } = ask;
  const type = ask.query('notification_type') || 'provider';
  return ok(
    topics
      .filter((topic) => topic.user_type === type)
      .map((topic, index) => {
        // Without saved choices this is undefined, and the answer has `null` beside the topic's
        // defaults. Saved choices may lack a channel, which is then `null`. The `id` below is only
        // a position: topic 6 comes first for servicemen and gets 1, while `notification_setup_id`
        // stays 6.
        const own = business.notification_settings[topic.id];
        return {
          ...topic,
          provider_notifications: own
            ? {
                id: index + 1,
                provider_id: business.id,
                notification_setup_id: topic.id,
                value: { notification: null, sms: null, email: null, ...own },
              }
            : null,
        };
      }),
  );
});

post('/configuration/update-notification-status', (ask) => {
  const sent = ask.body.notifications;
  if (!isFields(sent)) return refuse(400, undefined, 'notifications');
  for (const [id, values] of Object.entries(sent)) {
    if (!isFields(values)) continue;
    // Starts from the saved choices, so a request that sends only `sms` leaves the other channels
    // as they were. A topic without choices gets a new object, which is why it is assigned again
    // after the loop.
    const settings = ownField(ask.business.notification_settings, id) ?? {};
    for (const way of ['notification', 'sms', 'email'] as const) {
      if (way in values) settings[way] = textOf(values[way]) === '1' ? 1 : 0;
    }
    ask.business.notification_settings[id] = settings;
  }
  return ok(null, 'default_update_200');
});

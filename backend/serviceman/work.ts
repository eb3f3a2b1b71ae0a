/*
 * Serves the serviceman's app: profile, assigned bookings and CRM jobs, cash payments and
 * dashboard figures. Handlers for bookings and jobs start from helpers that keep to what is
 * assigned to the signed-in serviceman, then shape the rows with the shared record views. Bookings
 * are counted in two ways: the figures count each date of a series, while the lists fold the dates
 * into their series. Changes are made on the stored rows first, and the notices to others follow.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, dayOf, hour, instant, wall } from '../clock.ts';
import { bookingChanged, notify, ownerOf } from '../notify.ts';
import { ofType } from '../provider/bookings.ts';
import { stepJob } from '../provider/crm/jobs.ts';
import { bookingRow, bookingView, occurrencesOf } from '../records/bookings.ts';
import { serviceView, soldIn } from '../records/catalogue.ts';
import { jobView } from '../records/crm.ts';
import { rounded } from '../records/money.ts';
import { providerView, servicemanView } from '../records/people.ts';
import { payInCash } from '../rules/pay.ts';
import { Paths } from '../service.ts';
import { notificationsFor } from '../shared/notifications.ts';
import { changePassword, checkFree } from '../shared/sign-in.ts';
import { workPaths } from '../shared/work.ts';
import type { Booking, BookingStatus } from '../tables/bookings.ts';
import type { CrmJob } from '../tables/crm.ts';
import { storedFile } from '../uploads.ts';
import { say } from '../words.ts';

export const servicemanWork = new Paths('/api/v1/serviceman');
const { get, post, put } = servicemanWork;

/** Returns the single bookings and dates of series that the serviceman does. */
const jobs = ({ state, serviceman }: Ask) =>
  state.bookings.all((one) => !one.repeat && one.serviceman_id === serviceman.id);

/**
 * A series passes if the serviceman does at least one of its dates, even when the series itself
 * names someone else. Someone else's booking gets the same 404 as an unknown id, so the answer
 * does not reveal that it exists.
 */
const own = (ask: Ask, id: string): Booking => {
  const booking = ask.state.bookings.get(id);
  if (!booking) return refuse(404);
  const mine = [booking, ...occurrencesOf(ask.state, booking)].some(
    (one) => one.serviceman_id === ask.serviceman.id,
  );
  return mine ? booking : refuse(404);
};

/**
 * Each right needs two switches at 1: the platform's setting and the business's own. If the
 * business is not found, both rights are false. The business is returned too, so that callers need
 * not look it up again.
 */
function rights(ask: Ask) {
  const business = ask.state.businesses.get(ask.serviceman.provider_id);
  const settings = ask.backend.configuration('provider');
  return {
    cancel: settings.serviceman_can_cancel_booking === 1 && business?.serviceman_can_cancel === 1,
    edit: settings.serviceman_can_edit_booking === 1 && business?.serviceman_can_edit === 1,
    business,
  };
}

workPaths(servicemanWork, own, rights);

get('/info', (ask) => {
  const { state, serviceman } = ask;
  const business = state.businesses.get(serviceman.provider_id);
  const mine = jobs(ask);
  return ok({
    ...servicemanView(state, serviceman, true),
    bookings_count: mine.length,
    completed_bookings_count: mine.filter((one) => one.booking_status === 'completed').length,
    provider: business && providerView(state, business),
  });
});

post('/update/profile', (ask) => {
  const { account } = ask;
  const email = checkFree(ask, 'email', account);
  // The new values are all worked out before Object.assign changes anything, so a missing first
  // name leaves the account as it was. Without a new image, the present picture stays.
  Object.assign(account, {
    email,
    first_name: ask.needed('first_name'),
    last_name: ask.text('last_name'),
    picture: storedFile(ask, 'profile_image') ?? account.picture,
    updated_at: at(ask.now),
  });
  return ok(null, 'default_update_200');
});

put('/profile/change-password', (ask) => {
  changePassword(ask);
  return ok(null, 'default_update_200');
});

get('/push-notifications', (ask) => {
  const zone = ask.state.businesses.get(ask.serviceman.provider_id)?.zone_id ?? '';
  return notificationsFor(ask, 'provider-serviceman', ask.account.id, zone);
});

/** Returns the serviceman's bookings. Dates of a series are listed as one booking, the series. */
function listed(ask: Ask, status: string) {
  // The status is compared on the single dates, before they are folded, so a series is listed if
  // one of the serviceman's dates has that status. An empty status and "all" both switch the
  // filter off.
  const mine = jobs(ask).filter((one) => status === '' || status === 'all' || one.booking_status === status);
  // Two dates with series_id "a" and a single booking "b" give the ids "a" and "b". The set drops
  // the repeats, and the lookup below skips an id that has no row.
  const ids = new Set(mine.map((one) => one.series_id ?? one.id));
  return [...ids]
    .flatMap((id) => ask.state.bookings.get(id) ?? [])
    .toSorted((one, other) => other.created_at.localeCompare(one.created_at));
}

get('/booking/list', (ask) => {
  const rows = listed(ask, ask.query('booking_status')).filter((one) =>
    ofType(one, ask.query('service_type')),
  );
  return ok(ask.page(rows, (booking) => bookingRow(ask, booking)));
});

/**
 * The two flags are the business's own switches, without the platform's settings that rights also
 * takes into account. Without a business they are 0.
 */
const details = (ask: Ask) => {
  const { business } = rights(ask);
  return ok({
    booking: bookingView(ask, own(ask, ask.param('id'))),
    provider_serviceman_can_cancel_booking: business?.serviceman_can_cancel ?? 0,
    provider_serviceman_can_edit_booking: business?.serviceman_can_edit ?? 0,
  });
};
get('/booking/single/detail/:id', details);
get('/booking/detail/:id', details);

post('/booking/payment-status-update/:id', (ask) => {
  const booking = own(ask, ask.param('id'));
  // Only the step from unpaid to paid is accepted, so a repeated request cannot enter the same
  // cash payment twice.
  if (ask.text('payment_status') !== 'paid' || booking.is_paid) refuse(400, undefined, 'payment_status');
  payInCash(ask.backend, booking);
  bookingChanged(ask.backend, booking);
  return ok(null, 'default_update_200');
});

get('/service/data/sub-category-wise', (ask) => {
  const sub = ask.query('sub_category_id');
  const services = ask.state.services.all(
    (one) => one.sub_category_id === sub && soldIn(ask.zoneOfPrices)(one),
  );
  return ok(ask.page(services, (service) => serviceView(ask, service)));
});

const counted = (rows: Booking[], status: BookingStatus) =>
  rows.filter((one) => one.booking_status === status).length;

get('/dashboard', (ask) => {
  const mine = jobs(ask);
  // The chart asks for its section alone and gets a list with one entry. Other requests get the
  // cards and the five newest bookings, where a series takes one place although the cards count
  // its dates.
  if (ask.query('sections') === 'booking_stats') return ok([{ booking_stats: statistics(ask, mine) }]);
  return ok([
    {
      top_cards: {
        total_bookings: mine.length,
        ongoing_bookings: counted(mine, 'ongoing'),
        completed_bookings: counted(mine, 'completed'),
        canceled_bookings: counted(mine, 'canceled'),
      },
    },
    {
      bookings: listed(ask, 'all')
        .slice(0, 5)
        .map((booking) => bookingRow(ask, booking)),
    },
  ]);
});

/**
 * Works on the schedule as text. For 2024 and month "3" with full_month, the prefix is "2024-03"
 * and the totals are kept per day, such as "2024-03-05". Otherwise the prefix is "2024" and the
 * totals are kept per month. Days or months without bookings get no entry. The month must be sent
 * with full_month: an empty one becomes "00", which no real date matches.
 */
function statistics(ask: Ask, mine: Booking[]) {
  const year = ask.query('year') || dayOf(ask.now).slice(0, 4);
  const month = ask.query('month').padStart(2, '0');
  const monthly = ask.query('stats_type') === 'full_month';
  const totals = new Map<string, number>();
  for (const { service_schedule } of mine) {
    if (!service_schedule.startsWith(monthly ? `${year}-${month}` : year)) continue;
    const key = service_schedule.slice(0, monthly ? 10 : 7);
    totals.set(key, (totals.get(key) ?? 0) + 1);
  }
  // The keys have equal length and leading zeros, so sorting them as text puts them in order of
  // time.
  return [...totals]
    .toSorted(([one], [other]) => one.localeCompare(other))
    .map(([key, total]) => ({
      total,
      year: Number(key.slice(0, 4)),
      month: Number(key.slice(5, 7)),
      ...(monthly ? { day: Number(key.slice(8)) } : {}),
    }));
}

get('/dashboard/booking-statistics', (ask) => {
  const mine = jobs(ask);
  const today = instant(dayOf(ask.now));
  const days = 24 * hour;
  // The start is included and the end is not, so a booking at midnight falls into one period only.
  // The times are compared as wall-clock text, the form in which schedules are stored.
  const during = (from: number, to: number) =>
    mine.filter(({ service_schedule }) => service_schedule >= wall(from) && service_schedule < wall(to))
      .length;
  const end = today + days;
  const compared = (from: number, before: number) => {
    const total_bookings = during(from, end);
    // The earlier period is as long as the current one, but stops where the current one starts. On
    // 31 March 2023, 31 days from 1 February would reach 4 March, so the count ends at 1 March and
    // no booking is counted in both periods. A rise from 4 to 5 bookings gives a change of 25.
    const earlier = during(before, Math.min(before + end - from, from));
    return {
      total_bookings,
      // After a period without bookings, any number of bookings counts as a rise by 100 %.
      change: earlier ? rounded(((total_bookings - earlier) / earlier) * 100) : total_bookings && 100,
    };
  };
  const month = dayOf(ask.now).slice(0, 7);
  const year = Number(month.slice(0, 4));
  // January has to go back a year: "2024-01" gives "2023-12", while "2024-03" gives "2024-02". The
  // padding keeps the text a valid date once "-01" is added.
  const lastMonth = month.endsWith('-01')
    ? `${year - 1}-12`
    : `${year}-${String(Number(month.slice(5)) - 1).padStart(2, '0')}`;
  return ok({
    this_week: compared(today - 6 * days, today - 13 * days),
    this_month: compared(instant(`${month}-01`), instant(`${lastMonth}-01`)),
    this_year: compared(instant(`${year}-01-01`), instant(`${year - 1}-01-01`)),
  });
});

const crmJobs = ({ state, serviceman }: Ask) =>
  state.crmJobs.all((job) => job.serviceman_id === serviceman.id);
/**
 * Searching only the serviceman's own jobs makes a colleague's job look like an unknown one: both
 * give 404.
 */
const ownJob = (ask: Ask) => crmJobs(ask).find((job) => job.id === ask.param('id')) ?? refuse(404);

/**
 * Returns a job as the serviceman gets it: with the customer's instructions, without the provider's own note.
 */
function crmJobView({ state }: Ask, job: CrmJob) {
  // Taking note out by name leaves the rest in view, so a field added to jobView later reaches the
  // serviceman unless it is taken out here too.
  const { note: _, ...view } = jobView(state, job);
  const instructions = state.crmNotes.all(
    (one) => one.customer_id === job.customer_id && one.type === 'instruction' && one.is_pinned,
  );
  return { ...view, pinned_instructions: instructions.map(({ body }) => ({ body })) };
}

get('/crm/jobs', (ask) => {
  const status = ask.query('status');
  const rows = crmJobs(ask)
    .filter((job) => status === '' || job.status === status)
    .toSorted((one, other) => other.scheduled_at.localeCompare(one.scheduled_at));
  return ok(ask.page(rows, (job) => crmJobView(ask, job), 25));
});

get('/crm/jobs/:id', (ask) => ok(crmJobView(ask, ownJob(ask))));

post('/crm/jobs/:id/status', (ask) => {
  const job = ownJob(ask);
  // This comes before the notice, so the provider hears nothing if the step is refused.
  stepJob(ask, job, true);
  notify(ask.backend, ownerOf(ask.backend, job.provider_id), 'provider-admin', {
    type: 'crm',
    crm_type: 'job_status',
    title: say('কাজের অবস্থা বদলেছে', 'A job has moved on'),
    body: job.title,
    job_id: job.id,
  });
  return ok(null, 'default_update_200');
});

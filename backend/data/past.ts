/*
 * Creates the booking history by playing each booking through the rules for carts, placing,
 * taking, advancing and cancelling. `addYears` describes the jobs, and `makeBooking` moves the
 * clock with `travel` before each stage and stops as soon as the wanted status is reached.
 * Addresses and reviews are added directly to `state`. Opening hours, house numbers, comments and
 * replies are picked from the current table sizes, so the order in which bookings are made affects
 * the result.
 */
import type { Backend } from '../backend.ts';
import { at, day, hour, wall } from '../clock.ts';
import { advance, cancel } from '../rules/bookings.ts';
import { cartOf } from '../rules/cart.ts';
import { moveWallet } from '../rules/money.ts';
import { placeCart, take } from '../rules/place.ts';
import { zoneAt } from '../rules/zones.ts';
import { newId, type State } from '../state.ts';
import type { Address, Booking, BookingStatus } from '../tables/bookings.ts';
import { joined, numeral, say, type Text } from '../words.ts';
import { accountId, businessId, servicemanId } from './people.ts';
import { places } from './places.ts';
import { serviceId } from './shop.ts';

/**
 * Describes one booking to create. A number in `who` stands for a sample account, a string is used
 * as the owner's id itself. Times are relative: `ago` counts back from now, `after` counts forward
 * from the placing.
 */
interface Job {
  who: number | string;
  service: string;
  variant?: number;
  quantity?: number;
  /**
   * Number of the business that gets the job. The customer has chosen it, unless the job is `open` to all.
   */
  business?: number;
  open?: boolean;
  serviceman?: number;
  /** Days between the booking and now. */
  ago: number;
  /** Days between the booking and the work. */
  after?: number;
  status: BookingStatus;
  payment?: string;
  /** Whether the wallet pays as much as it can. */
  partial?: boolean;
  coupon?: string;
  rating?: number;
  comment?: Text;
}

/**
 * Used by `homeOf` when the owner has no address yet. Anyone not listed gets the fallback place
 * there.
 */
const homes: Record<number | string, string> = {
  1: 'place-banani-road-11',
  21: 'place-uttara-sector-7',
  22: 'place-mirpur-10-circle',
  23: 'place-gulshan-2-circle',
  24: 'place-dhanmondi-27',
  25: 'place-gec-circle',
  26: 'place-mohammadpur-town-hall',
};

/**
 * `review` relies on the positions: index 4 is the comment for ratings below 4, and the final null
 * stands for a review without words.
 */
const praise = [
  say('সময়মতো এসেছেন, কাজও নিখুঁত।', 'Came on time and did a perfect job.'),
  say('ব্যবহার খুব ভালো, আবার ডাকব।', 'Very polite. I will call them again.'),
  say('দাম যা বলা ছিল তা-ই নিয়েছেন।', 'Charged exactly what was agreed.'),
  say('একটু দেরি হয়েছিল, তবে কাজ ভালো।', 'A little late, but good work.'),
  say('মোটামুটি। কোণাগুলো আরেকটু পরিষ্কার হতে পারত।', 'All right. The corners could have been cleaner.'),
  null,
];

/**
 * Returns the first address the owner has and adds one only if there is none, so repeated bookings
 * of one customer share an address.
 */
export function homeOf(state: State, now: number, who: number | string): Address {
  const owner = typeof who === 'number' ? accountId(who) : who;
  const known = state.addresses.first((address) => address.user_id === owner);
  if (known) return known;
  return addAddress(state, now, who, homes[who] ?? 'place-gulshan-1-circle', 'home');
}

/**
 * Adds an address at one of the known places. Without a matching account the owner id is `who` as
 * a string, and the contact becomes a guest with a fixed number. An unknown place throws before
 * anything is added. House and floor come from the number of addresses so far: with 10 of them,
 * the house is 70 % 60 + 3 = 13 and the floor 10 % 9 + 1 = 2.
 */
export function addAddress(
  state: State,
  now: number,
  who: number | string,
  placeId: string,
  label: Address['address_label'],
) {
  const place = places.find((one) => one.id === placeId);
  const account = typeof who === 'number' ? state.accounts.get(accountId(who)) : undefined;
  if (!place) throw new Error(`No such place: ${placeId}`);
  return state.addresses.add({
    id: state.nextNumber(),
    user_id: account?.id ?? String(who),
    address_type: 'service',
    address_label: label,
    contact_person_name: account ? joined(account.first_name, ' ', account.last_name) : say('অতিথি', 'Guest'),
    contact_person_number: account?.phone ?? '+8801911223344',
    address: say(
      `${place.road.bn}, ${place.area.bn}, ${place.city.bn} ${numeral(place.postcode).bn}`,
      `${place.road.en}, ${place.area.en}, ${place.city.en} ${place.postcode}`,
    ),
    city: place.city,
    zip_code: place.postcode,
    country: say('বাংলাদেশ', 'Bangladesh'),
    street: place.road,
    house: String(((state.addresses.size * 7) % 60) + 3),
    floor: String((state.addresses.size % 9) + 1),
    lat: String(place.latitude),
    lon: String(place.longitude),
    zone_id: zoneAt(state, place)?.id ?? '',
    created_at: at(now - 300 * day),
    updated_at: at(now - 300 * day),
  });
}

/** Creates a booking by the usual steps (placed, accepted, done, paid, reviewed), each at its own time. */
export function makeBooking(
  backend: Backend,
  travel: (time: number) => void,
  present: number,
  job: Job,
): Booking {
  const { state } = backend;
  const { who, ago, after = 1, status, payment = 'cash_after_service', business } = job;
  const owner = typeof who === 'number' ? accountId(who) : who;
  const placed = present - ago * day;
  const work = placed + after * day;
  const service = state.services.get(serviceId(job.service));
  const variant = service?.variants[job.variant ?? 0];
  if (!service || !variant) throw new Error(`No such service: ${job.service}`);
  const address = homeOf(state, present, who);
  travel(placed);
  const cart = cartOf(state, owner);
  // Replaces whatever the cart held, so the booking contains just this one service.
  cart.lines = [
    {
      id: newId(),
      service_id: service.id,
      variant_key: variant.key,
      quantity: job.quantity ?? 1,
      created_at: at(placed),
    },
  ];
  // A null provider leaves the job open to all, even when `business` is set; that number still
  // decides who takes it further down.
  cart.provider_id = business && !job.open ? businessId(business) : null;
  cart.coupon_id = state.coupons.first((coupon) => coupon.coupon_code === job.coupon)?.id ?? null;
  // Every method outside these three counts as digital and gets a transaction id, made from the
  // time of placing.
  const digital = !['cash_after_service', 'wallet_payment', 'offline_payment'].includes(payment);
  const account = state.accounts.get(owner);
  // Tops the wallet up before the cart is placed, so that there is money to pay with. An owner
  // without an account is left out.
  if (payment === 'wallet_payment' && account && account.wallet_balance < 8000)
    moveWallet(backend, account, 'add_fund', 10_000);
  // A full or half hour between 9:00 and 18:30.
  const hours = `${String(9 + ((state.bookings.size * 3) % 10)).padStart(2, '0')}:${['00', '30'][state.bookings.size % 2]}:00`;
  // Ongoing work has to have begun, so it starts at the full hour of one hour ago: at 14:25 that
  // is 13:00. Other bookings take the day of the work and the hour picked above; with 7 bookings
  // so far, 21 % 10 = 1 gives 10:30.
  const schedule =
    status === 'ongoing'
      ? `${wall(present - hour).slice(0, 14)}00:00`
      : `${wall(work).slice(0, 10)} ${hours}`;
  // The address is copied, so a later change to a field of the saved address does not alter the
  // booking.
  const booking = placeCart(backend.asking, {
    owner,
    zone: address.zone_id,
    schedules: [schedule],
    repeat: null,
    address: { ...address },
    location: 'customer',
    payment_method: payment,
    partial: job.partial ?? false,
    transaction_id: digital ? `TRX${placed.toString(36).toUpperCase()}` : undefined,
  });
  if (status === 'pending') return booking;
  // Without a serviceman the customer cancels, two hours after placing and before a business has
  // taken the job. With one, the business takes it first and cancels later.
  if (status === 'canceled' && !job.serviceman) {
    travel(placed + 2 * hour);
    cancel(backend, booking, owner);
    return booking;
  }
  // The business accepts half an hour after the placing. Without a number it is business 1.
  travel(placed + hour / 2);
  const by = state.businesses.get(businessId(business ?? 1))?.user_id ?? '';
  take(backend, booking, businessId(business ?? 1), by);
  if (job.serviceman) booking.serviceman_id = servicemanId(job.serviceman);
  if (status === 'accepted') return booking;
  // Work planned for later is pulled back to an hour before now, so that no step lies in the
  // future. The end below is capped at half an hour before now, which keeps it after the start.
  travel(Math.min(work, present - hour));
  if (status === 'canceled') {
    cancel(backend, booking, by);
    return booking;
  }
  advance(backend, booking, 'ongoing', by);
  if (status === 'ongoing') return booking;
  travel(Math.min(work + 3 * hour, present - hour / 2));
  // Set before the booking advances, so the photo is already there when the completion is
  // processed.
  booking.evidence_photos = [service.picture];
  advance(backend, booking, 'completed', by);
  if (job.rating) review(backend, booking, job.rating, job.comment);
  return booking;
}

/**
 * Adds a review dated five hours after the clock, without moving it. A given comment wins;
 * otherwise low ratings get the fixed one and the rest rotate by the number of reviews. Every
 * third review is answered, provided the business is found.
 */
function review(backend: Backend, booking: Booking, rating: number, comment?: Text) {
  const { state } = backend;
  const time = at(backend.now() + 5 * hour);
  const count = state.reviews.size;
  const business = state.businesses.get(booking.provider_id ?? '');
  state.reviews.add({
    id: newId(),
    readable_id: state.nextNumber(),
    booking_id: booking.id,
    service_id: booking.lines[0]?.service_id ?? '',
    provider_id: booking.provider_id ?? '',
    customer_id: booking.customer_id,
    review_rating: rating,
    review_comment: comment ?? praise[rating < 4 ? 4 : count % praise.length] ?? null,
    booking_date: booking.created_at,
    created_at: time,
    updated_at: time,
    reply:
      count % 3 === 0 && business
        ? {
            id: newId(),
            readable_id: state.nextNumber(),
            user_id: business.user_id,
            reply: say('ধন্যবাদ! আবার দেখা হবে।', 'Thank you! See you again.'),
            created_at: time,
            updated_at: time,
          }
        : null,
  });
}

/** Adds fourteen months of bookings for the first business, and a few for each other one. */
export function addYears(backend: Backend, travel: (time: number) => void, present: number) {
  const book = (job: Job) => makeBooking(backend, travel, present, job);
  const first = [
    ['deep-cleaning', 3],
    ['ac-jet-wash', 31],
    ['sofa-cleaning', 32],
    ['cockroach-control', 3],
    ['regular-cleaning', 32],
    ['fridge-checkup', 31],
    ['bathroom-cleaning', 3],
    ['ac-master-service', 31],
    ['kitchen-cleaning', 32],
    ['washing-machine-repair', 3],
  ] as const;
  const others = [21, 22, 23, 26, 1];
  const methods = ['cash_after_service', 'bkash', 'cash_after_service', 'nagad', 'wallet_payment'];
  // The bookings run from 425 to about 21 days ago, 9.4 days apart. Number 13, for example, is
  // cockroach control for customer 26, paid by the fourth method, 302.8 days ago. Numbers 7, 18,
  // 29 and 40 are cancelled, and as they have a serviceman, the business does it after accepting.
  // Their rating is never used, because `makeBooking` returns earlier.
  for (let count = 0; count < 44; count++) {
    const [service, serviceman] = first[count % first.length] ?? first[0];
    const canceled = count % 11 === 7;
    book({
      who: others[count % others.length] ?? 21,
      service,
      variant: 0,
      quantity: 1 + (count % 3 === 0 ? 1 : 0),
      business: 1,
      serviceman,
      ago: 425 - count * 9.4,
      after: 2,
      status: canceled ? 'canceled' : 'completed',
      payment: methods[count % methods.length],
      coupon: count % 7 === 2 ? 'SHUVO10' : undefined,
      rating: count % 4 === 3 ? undefined : [5, 5, 4, 5, 3, 4][count % 6],
    });
  }
  const rest: [business: number, who: number, services: string[]][] = [
    [3, 22, ['ac-basic-servicing', 'ac-gas-refill', 'tv-repair', 'ac-fitting']],
    [4, 26, ['ceiling-fan-installation', 'switch-repair', 'ips-servicing', 'ac-checkup']],
    [5, 23, ['gold-facial', 'party-makeup', 'hair-spa', 'manicure-pedicure', 'party-mehendi']],
    [6, 21, ['tap-repair', 'leak-repair', 'commode-installation', 'wardrobe-assembly']],
    [7, 22, ['single-wall-painting', 'bed-repair']],
    [8, 24, ['flat-shifting', 'pickup-rental', 'lock-replacement']],
    [9, 24, ['deep-cleaning', 'sofa-cleaning', 'gold-facial', 'bed-bug-control']],
    [10, 24, ['drain-unblocking', 'circuit-breaker', 'damp-proofing']],
    [11, 25, ['deep-cleaning', 'bridal-makeup', 'ac-jet-wash', 'tap-repair']],
    [12, 25, ['fan-repair', 'fridge-gas', 'door-repair']],
  ];
  // The clock jumps back for each business, so these bookings are not stored in order of time.
  // Services lie 23 days apart, and subtracting the business number keeps two businesses from
  // sharing a moment: the first job of business 3 was 117 days ago, that of business 4 was 116.
  for (const [business, who, services] of rest) {
    for (const [index, service] of services.entries()) {
      book({
        who,
        service,
        business,
        ago: 120 - index * 23 - business,
        status: 'completed',
        rating: [5, 4, 5, 4, 5][(index + business) % 5],
      });
    }
  }
}

/*
 * Fills the sample state with current activity, mostly around customer 1, business 1 and
 * serviceman 3. Much of it goes through the same rule functions that the backend uses, such as
 * `placeCart`, `take` and `withdraw`, while the rest is written straight into the tables. Before a
 * dated action the code calls `travel`, and later steps read that time from `backend.now()`, so
 * the clock is shared by the helpers and each sets it for itself. Dates are offsets from
 * `present`, which stays fixed. The helpers run in a set order because some look up rows made
 * earlier: the chats need the running booking and its pending extra.
 */
import type { Backend } from '../backend.ts';
import { at, day, dayOf, endOfDay, hour, wall, weekdayOf } from '../clock.ts';
import { announce } from '../notify.ts';
import { advance, setSchedule } from '../rules/bookings.ts';
import { cartOf } from '../rules/cart.ts';
import { channelOf, write } from '../rules/chat.ts';
import { moveWallet } from '../rules/money.ts';
import { awaitTransfer } from '../rules/pay.ts';
import { placeBid, placeCart, take } from '../rules/place.ts';
import { startPackage, startPlan } from '../rules/plans.ts';
import { decideWithdrawal, withdraw } from '../rules/withdraw.ts';
import { newId } from '../state.ts';
import type { Extra } from '../tables/bookings.ts';
import type { Advertisement } from '../tables/catalogue.ts';
import { say, textIn, type Text, type Words } from '../words.ts';
import { addAddress, homeOf, makeBooking } from './past.ts';
import { accountId, adminId, businessId, servicemanId } from './people.ts';
import { bannerOf } from './pictures.ts';
import { methodId, packageId, planId } from './settings.ts';
import { categoryId, serviceId } from './shop.ts';

/**
 * Takes a point in time, not a distance: callers pass values such as `present - 7 * day`. Calls
 * may go backwards as well as forwards.
 */
type Travel = (time: number) => void;

/** Adds what happens now: bookings in every status, posts, chats, plans, advertisements. */
export function addPresent(backend: Backend, travel: Travel, present: number) {
  // The tables must already hold the sample people, businesses, services and settings, since the
  // code below finds them by their ids.
  const { state } = backend;
  const me = accountId(1);
  addAddress(state, present, 1, 'place-karwan-bazar', 'office');
  addAddress(state, present, 1, 'place-gec-circle', 'others');
  const account = state.accounts.get(me);
  // The top-up comes before `addBookings` and `addPlans`, which pay for a booking and a plan from
  // this customer's wallet. The 2000 and the bonus of 200 are separate moves, so they keep their
  // own types.
  if (account) {
    travel(present - 7 * day);
    moveWallet(backend, account, 'add_fund', 2000);
    moveWallet(backend, account, 'add_fund_bonus', 200);
  }
  addBookings(backend, travel, present);
  addSeries(backend, travel, present);
  addPosts(backend, travel, present);
  // Has to follow `addBookings`: it searches for the ongoing booking made there and sends that
  // booking's pending extra into a chat.
  addChats(backend, travel, present);
  addPlans(backend, travel, present);
  addAdvertisements(backend, present);
  addMoney(backend, travel, present);

  // These assignments replace the lists instead of adding to them, so anything put there earlier
  // would be lost.
  if (account) {
    account.favourite_services = ['deep-cleaning', 'ac-jet-wash', 'gold-facial'].map(serviceId);
    account.favourite_providers = [1, 5].map(businessId);
    account.viewed_services = ['ac-master-service', 'sofa-cleaning', 'party-mehendi', 'tap-repair'].map(
      serviceId,
    );
  }
  // Sets only the link from account 24 to customer 1. No reward is paid here.
  const friend = state.accounts.get(accountId(24));
  if (friend) friend.referred_by = me;
  addRequests(backend, present);
  // The three announcements below share this time, one for each kind of user. It is also the last
  // move of the clock in `addPresent`, so the clock isn't back at `present` when the function
  // ends.
  travel(present - 2 * day);
  announce(backend, 'customer', {
    type: 'general',
    title: say('গরমে এসি সার্ভিসে ১৫% ছাড়', '15% off AC service this summer'),
    body: say('ঠান্ডা থাকুন, আগে বুক করুন।', 'Stay cool and book early.'),
    image: bannerOf(2),
  });
  announce(backend, 'provider-admin', {
    type: 'general',
    title: say('ঈদের আগে চাহিদা বাড়ছে', 'Demand rises before Eid'),
    body: say('আপনার কাজের সময় ঠিক আছে কি না দেখে নিন।', 'Check that your working hours are right.'),
  });
  announce(backend, 'provider-serviceman', {
    type: 'general',
    title: say('কোড ছাড়া কাজ শেষ করবেন না', 'Never finish a job without the code'),
    body: say('গ্রাহকের কাছ থেকে ছয় সংখ্যার কোড নিন।', 'Ask the customer for the six digits.'),
  });
}

/**
 * Makes single bookings in different states, paid in different ways. The ones kept in a variable
 * are changed further after `makeBooking` returns.
 */
function addBookings(backend: Backend, travel: Travel, present: number) {
  const { state } = backend;
  // The type of `job` is read from the fourth parameter of `makeBooking`, so the two can't drift
  // apart.
  const book = (job: Parameters<typeof makeBooking>[3]) => makeBooking(backend, travel, present, job);
  book({
    who: 1,
    service: 'ac-jet-wash',
    variant: 1,
    ago: 21,
    business: 3,
    status: 'completed',
    payment: 'bkash',
  });
  book({ who: 1, service: 'gold-facial', ago: 14, business: 5, status: 'completed', rating: 5 });
  book({ who: 1, service: 'fan-repair', ago: 9, status: 'canceled' });
  book({
    who: 1,
    service: 'sofa-cleaning',
    ago: 6,
    business: 1,
    serviceman: 3,
    status: 'completed',
    partial: true,
  });

  // Two more customers with finished jobs by the same serviceman, each rated 5 and placed within
  // the last day.
  for (const who of [22, 26]) {
    book({
      who,
      service: 'sofa-cleaning',
      ago: 0.9,
      after: 0.5,
      business: 1,
      serviceman: 3,
      status: 'completed',
      rating: 5,
    });
  }

  // The details of this transfer are still missing. The office hasn't found the transfer of the next booking.
  book({
    who: 1,
    service: 'tap-repair',
    quantity: 2,
    ago: 2,
    after: 4,
    business: 6,
    status: 'accepted',
    payment: 'offline_payment',
  });
  const denied = book({
    who: 1,
    service: 'bed-repair',
    ago: 3,
    after: 5,
    business: 7,
    status: 'accepted',
    payment: 'offline_payment',
  });
  // The fields below are assigned after this call, so their values are the ones that remain,
  // whatever the call itself sets. Together they describe a transfer whose details were sent and
  // then turned down.
  awaitTransfer(backend, denied);
  denied.offline_payment_id = methodId('offline-bkash');
  // The keys are the labels of the form in Bangla, and the values are what the customer entered.
  denied.offline_payment = [
    { key: 'যে নম্বর থেকে পাঠিয়েছেন', value: '01711000001' },
    { key: 'ট্রানজেকশন নম্বর', value: '9XK2LM01' },
  ];
  denied.offline_payment_denied_note = say(
    'এই নম্বরে কোনো লেনদেন পাওয়া যায়নি',
    'No payment with this number was found',
  );

  // The one booking in this function with the status `ongoing`. `addChats` finds it by that status
  // and not by an id, so changing the status or the customer here would leave the chats without a
  // booking.
  const running = book({
    who: 1,
    service: 'deep-cleaning',
    variant: 1,
    ago: 1,
    business: 1,
    serviceman: 3,
    status: 'ongoing',
    coupon: 'SHUVO10',
  });
  // Adds something the serviceman asked for during the job. The quantity is fixed at 1, which is
  // why `total` can simply repeat `unit_price`. A pending extra has a photo and no answer time;
  // any other was asked for two hours ago and answered one hour ago.
  const extra = (name: Text, unit_price: number, status: Extra['status']) =>
    state.extras.add({
      id: newId(),
      booking_id: running.id,
      service_addon_id: null,
      name,
      note: null,
      quantity: 1,
      unit_price,
      total: unit_price,
      photo: status === 'pending' ? '/assets/sample/service-bathroom-cleaning.png' : null,
      status,
      requested_by_type: 'provider-serviceman',
      created_at: at(present - 2 * hour),
      responded_at: status === 'pending' ? null : at(present - hour),
    });
  extra(say('বাড়তি বাথরুম', 'Extra bathroom'), 500, 'approved');
  // Must stay pending: `addChats` collects the extras with this status and attaches them to a
  // message from the serviceman.
  extra(say('বারান্দা', 'Balcony'), 300, 'pending');

  const soon = book({
    who: 1,
    service: 'cockroach-control',
    ago: 1,
    after: 3,
    business: 1,
    serviceman: 3,
    status: 'accepted',
    payment: 'wallet_payment',
  });
  // The booking is made first and then moved through `setSchedule`, to 16:00 two days from now.
  // That call needs the account of the person who moves it, and the lookup can find nothing, hence
  // the check.
  const moved = state.accounts.get(accountId(1));
  if (moved) setSchedule(backend, soon, `${dayOf(present + 2 * day)} 16:00:00`, moved);
  book({
    who: 1,
    service: 'ac-master-service',
    variant: 1,
    ago: 0.1,
    after: 2,
    business: 1,
    status: 'pending',
  });
  // No business is named here, unlike the booking above, so this request is still open. The two
  // after it show the same difference for other customers.
  book({ who: 1, service: 'regular-cleaning', ago: 0.2, after: 4, status: 'pending' });

  book({ who: 21, service: 'kitchen-cleaning', ago: 0.05, after: 1, status: 'pending' });
  book({ who: 23, service: 'fridge-checkup', ago: 0.15, after: 1, business: 1, status: 'pending' });
  book({
    who: 22,
    service: 'ac-basic-servicing',
    quantity: 3,
    ago: 1,
    after: 1,
    business: 1,
    status: 'accepted',
  });
  book({
    who: 26,
    service: 'washing-machine-repair',
    ago: 2,
    after: 2,
    business: 1,
    serviceman: 3,
    status: 'accepted',
    payment: 'nagad',
  });
  // `who` is a text here instead of an account number, for a booking by somebody without an
  // account.
  book({
    who: 'sample-guest',
    service: 'window-cleaning',
    quantity: 6,
    ago: 1,
    after: 2,
    business: 1,
    serviceman: 3,
    status: 'accepted',
  });
}

/** Adds a weekly cleaning with past and future dates. */
function addSeries(backend: Backend, travel: Travel, present: number) {
  const { state } = backend;
  const owner = accountId(1);
  const address = homeOf(state, present, 1);
  const service = state.services.get(serviceId('regular-cleaning'));
  // Two days before the first date, which is 14 days ago. All six dates therefore still lie ahead
  // when the order is placed.
  travel(present - 16 * day);
  // `placeCart` gets no lines as an argument, so the cart of the same owner has to be filled
  // first. Assigning a new list drops whatever the cart held.
  cartOf(state, owner).lines = [
    {
      id: newId(),
      service_id: service?.id ?? '',
      variant_key: service?.variants[0]?.key ?? '',
      quantity: 1,
      created_at: at(backend.now()),
    },
  ];
  cartOf(state, owner).provider_id = businessId(1);
  // The offsets are multiples of seven, so the six dates fall on the weekday of `present`. That is
  // why `weekNames` below can use `weekdayOf(present)`, and the start and end dates are cut from
  // the first and last entries.
  const schedules = [-14, -7, 0, 7, 14, 21].map((days) => `${dayOf(present + days * day)} 10:00:00`);
  const series = placeCart(backend.asking, {
    owner,
    zone: address.zone_id,
    schedules,
    repeat: {
      time: '10:00:00',
      startDate: schedules[0]?.slice(0, 10) ?? '',
      endDate: schedules.at(-1)?.slice(0, 10) ?? '',
      bookingType: 'weekly',
      weekNames: [weekdayOf(present)],
      changes: [],
    },
    address: { ...address },
    location: 'customer',
    payment_method: 'cash_after_service',
    partial: false,
  });
  // The owner of business 1, in whose name the order is taken and the first two dates are carried
  // out.
  const by = state.businesses.get(businessId(1))?.user_id ?? '';
  take(backend, series, businessId(1), by);
  // The index stands for the position in `schedules`, so this relies on the bookings coming back
  // in the order of their dates. Indexes 0 to 3 (14 and 7 days ago, today, in 7 days) get
  // serviceman 3; the last two have nobody yet.
  for (const [index, one] of state.bookings.all((booking) => booking.series_id === series.id).entries()) {
    one.serviceman_id = index < 4 ? servicemanId(3) : null;
    // Only the first two dates are in the past. The others keep the status that `take` left them
    // with.
    if (index > 1) continue;
    // Index 0 gives 0 * 7 - 14 = -14 days and index 1 gives -7, each plus four hours. The booking
    // then goes through `ongoing` before `completed`, as a real job would.
    travel(present + (index * 7 - 14) * day + 4 * hour);
    advance(backend, one, 'ongoing', by);
    advance(backend, one, 'completed', by);
  }
}

/**
 * Adds requests that businesses can bid on: some with bids, some without, and one whose bid was
 * accepted.
 */
function addPosts(backend: Backend, travel: Travel, present: number) {
  const { state } = backend;
  // Moves the clock to the time of the post before reading `backend.now()`. The address is copied,
  // because one post below gets a different place, and writing to the saved address would move the
  // customer's home.
  const post = (who: number, service: string, ago: number, description: Text, ...instructions: Text[]) => {
    travel(present - ago * day);
    const row = state.services.get(serviceId(service));
    const address = homeOf(state, present, who);
    return state.posts.add({
      id: newId(),
      service_description: description,
      customer_user_id: accountId(who),
      service_id: row?.id ?? '',
      category_id: row?.category_id ?? '',
      sub_category_id: row?.sub_category_id ?? '',
      zone_id: address.zone_id,
      address: { ...address },
      booking_id: null,
      booking_schedule: `${dayOf(present + 5 * day)} 11:00:00`,
      instructions: instructions.map((details) => ({ id: newId(), details })),
      declined_by: [],
      created_at: at(backend.now()),
      updated_at: at(backend.now()),
    });
  };
  // Dates the bid one hour after the clock, which still stands at the latest post. Call it
  // directly after its own post, before the next one moves the clock. For the wedding, posted 24
  // hours ago, the bids are 23 hours old.
  const bid = (post_id: string, business: number, offered_price: number, provider_note: Text) =>
    state.bids.add({
      id: newId(),
      post_id,
      provider_id: businessId(business),
      provider_note,
      offered_price,
      status: 'pending',
      created_at: at(backend.now() + hour),
      updated_at: at(backend.now() + hour),
    });
  const ready = say('কাল সকালেই আসতে পারি।', 'We can come tomorrow morning.');
  const wedding = post(
    1,
    'deep-cleaning',
    1,
    say('বিয়ের অনুষ্ঠানের আগে দুই তলা বাসা পরিষ্কার করতে হবে।', 'A two-storey home has to be clean before a wedding.'),
    say('ছাদও আছে', 'There is a roof terrace, too'),
    say('নিচতলায় গাড়ি রাখা যাবে', 'You can park on the ground floor'),
  );
  bid(wedding.id, 1, 6200, say('ছয়জনের দল, এক দিনেই শেষ।', 'A team of six, done in a day.'));
  bid(wedding.id, 6, 4800, ready);
  const holud = post(
    1,
    'party-makeup',
    0.3,
    say('তিনজনের জন্য গায়ে হলুদের সাজ।', 'Make-up for three for a holud evening.'),
  );
  // This post's place was tapped on the map, so it is no saved address.
  Object.assign(holud.address ?? {}, {
    id: state.nextNumber(),
    address_type: 'others',
    address: say('গুলশান, ঢাকা', 'Gulshan, Dhaka'),
    zip_code: null,
    street: null,
    house: null,
    floor: null,
    lat: '23.7925',
    lon: '90.4078',
  });
  bid(holud.id, 5, 3600, ready);
  const fridges = post(
    1,
    'fridge-gas',
    8,
    say('দোকানের দুটি ফ্রিজ ঠান্ডা হচ্ছে না।', 'Two refrigerators in a shop do not cool.'),
  );
  bid(fridges.id, 1, 3900, ready);
  // Accepts the bid of business 1 on this post. Zone, date and address are taken from the post
  // itself, so the booking matches what was bid on. The bid has to exist by now.
  placeBid(
    backend.asking,
    {
      owner: accountId(1),
      zone: fridges.zone_id,
      schedules: [fridges.booking_schedule],
      repeat: null,
      address: fridges.address,
      location: 'customer',
      payment_method: 'cash_after_service',
      partial: false,
    },
    fridges,
    businessId(1),
  );
  // This post and the next get no bids, so businesses see requests that nobody has answered.
  post(
    21,
    'ac-gas-refill',
    0.4,
    say('চারটি এসিতে গ্যাস ভরতে হবে।', 'Four air conditioners need gas.'),
    say('লিফট নেই, পাঁচতলা', 'Fifth floor, no lift'),
  );
  post(
    26,
    'termite-control',
    0.8,
    say('পুরোনো বাসায় কাঠের মেঝেতে উইপোকা।', 'Termites in the wooden floor of an old house.'),
  );
  const office = post(
    23,
    'kitchen-cleaning',
    1.2,
    say('অফিসের ক্যান্টিন, সপ্তাহে একবার।', 'An office canteen, once a week.'),
  );
  bid(office.id, 1, 2400, ready);
}

/**
 * Adds the conversations between customer, business owner, serviceman and administration. `talk`
 * writes the plain lines, and pictures, the offer and the extras follow as separate messages.
 */
function addChats(backend: Backend, travel: Travel, present: number) {
  const { state } = backend;
  const customer = { user_id: accountId(1), role: 'customer' as const };
  const owner = { user_id: accountId(2), role: 'provider-admin' as const };
  const serviceman = { user_id: accountId(3), role: 'provider-serviceman' as const };
  const administration = { user_id: adminId, role: 'super-admin' as const };
  // Bookings of a series are left out, so that the chats belong to the single job in progress. If
  // several match, the last one is taken.
  const running = state.bookings
    .all((one) => one.customer_id === customer.user_id && one.booking_status === 'ongoing' && !one.repeat)
    .at(-1);
  // In `lines`, 0 means that `one` is speaking and 1 that `other` is. Returns the channel so that
  // more messages can be added.
  const talk = (
    one: typeof customer | typeof owner | typeof serviceman,
    other: typeof owner | typeof serviceman | typeof administration,
    lines: [0 | 1, Text][],
  ) => {
    // Chats with the administration belong to no booking, so they get an empty id. The others are
    // tied to the running booking, if there is one.
    const channel = channelOf(backend, one, other, other.role === 'super-admin' ? '' : (running?.id ?? ''));
    for (const [index, [who, message]] of lines.entries()) {
      // Messages are 0.4 hours, or 24 minutes, apart, and the last is 24 minutes old. Three lines
      // are thus sent 72, 48 and 24 minutes ago.
      travel(present - (lines.length - index) * 0.4 * hour);
      write(backend, channel, (who === 0 ? one : other).user_id, { message });
    }
    return channel;
  };
  const channel = talk(customer, owner, [
    [0, say('আসসালামু আলাইকুম, কাল সকাল দশটায় আসা যাবে?', 'Hello, could you come at ten tomorrow morning?')],
    [1, say('জি, রফিকুল দশটার মধ্যে পৌঁছে যাবেন।', 'Yes, Rafiqul will be there by ten.')],
    [0, say('ধন্যবাদ। গেটের দারোয়ানকে বলে রাখব।', 'Thank you. I will tell the guard at the gate.')],
  ]);
  // The clock still stands at the last line of `talk`, so the pictures arrive at the same time as
  // the thanks.
  write(backend, channel, owner.user_id, {
    message: say('আগের কাজের ছবি', 'Pictures of an earlier job'),
    files: [1, 2].map((number) => ({
      id: newId(),
      path: bannerOf(number),
      name: `before-after-${number}.png`,
      size: 11_000 * number,
    })),
  });
  // The total is stored beside the items and isn't calculated here: 12 cleanings at 2200 make
  // 26,400. Change both together.
  const offer = state.offers.add({
    id: newId(),
    channel_id: channel.id,
    provider_id: businessId(1),
    customer_id: customer.user_id,
    title: say('মাসে দুবার পরিষ্কার, ছয় মাস', 'Cleaning twice a month for six months'),
    description: say('একই দল প্রতিবার আসবে।', 'The same team comes every time.'),
    items: [{ name: say('ডিপ ক্লিনিং', 'Deep cleaning'), quantity: 12, unit_price: 2200 }],
    total: 26_400,
    scheduled_at: wall(present + 4 * day),
    valid_until: `${dayOf(present + 5 * day)} 23:59:59`,
    status: 'pending',
    crm_job_id: null,
    created_at: at(present - hour / 5),
  });
  // An hour / 5 is 12 minutes, the same age as the offer's `created_at`. The message refers to the
  // offer by its id, so the offer is added first.
  travel(present - hour / 5);
  write(backend, channel, owner.user_id, { message: offer.title, offer_id: offer.id });
  // Undefined when there is no running booking, and a list otherwise. The check before the message
  // with the extras relies on this.
  const pending =
    running && state.extras.all((extra) => extra.booking_id === running.id && extra.status === 'pending');
  const work = talk(customer, serviceman, [
    [1, say('আমি নিচে আছি, গেট খুলে দিন।', 'I am downstairs, please open the gate.')],
    [0, say('আসছি।', 'Coming.')],
  ]);
  if (pending)
    write(backend, work, serviceman.user_id, { message: null, extra_ids: pending.map((extra) => extra.id) });
  talk(owner, serviceman, [
    [0, say('কাল বনানীতে দুটি কাজ আছে।', 'There are two jobs in Banani tomorrow.')],
    [1, say('ঠিক আছে ভাই।', 'All right.')],
  ]);
  talk(customer, administration, [
    [
      1,
      say(
        'Morvane-এ স্বাগতম! কিছু জানতে চাইলে এখানে লিখুন।',
        'Welcome to Morvane! Write here if you have a question.',
      ),
    ],
  ]);
  talk(owner, administration, [
    [1, say('আপনার প্রতিষ্ঠান যাচাই করা হয়েছে। অভিনন্দন!', 'Your business has been verified. Congratulations!')],
  ]);
}

/**
 * Starts a customer plan and three business packages, then puts three businesses into special
 * states.
 */
function addPlans(backend: Backend, travel: Travel, present: number) {
  const { state } = backend;
  travel(present - 10 * day);
  const month = state.customerPlans.get(planId('month'));
  if (month) startPlan(backend, accountId(1), month, 'wallet', null);
  // Does nothing if the business or the package is unknown. `ago` is the age of the subscription
  // in days, and `trial` its length counted from that start.
  const start = (business: number, name: string, ago: number, more: { trial?: number } = {}) => {
    travel(present - ago * day);
    const row = state.businesses.get(businessId(business));
    const plan = state.packages.get(packageId(name));
    if (!row || !plan) return;
    startPackage(backend, row, plan, 'subscription_purchase', 'bkash');
    // Takes the last row as the one `startPackage` has just added, so nothing that adds
    // subscriptions may come between the two lines.
    const subscription = state.packageSubscriptions.all().at(-1);
    if (subscription && more.trial) {
      subscription.trial_duration = more.trial;
      // A trial of 14 days that began 4 days ago has 14 - 4 = 10 days left, and it runs until the
      // end of that day.
      subscription.package_end_date = at(endOfDay(present + (more.trial - ago) * day));
    }
  };
  start(3, 'unlimited', 100);
  start(5, 'growth', 4, { trial: 14 });
  start(12, 'start', 45);
  const [closed, weekend, indebted] = [7, 8, 10].map((number) => state.businesses.get(businessId(number)));
  if (closed) closed.service_availability = 0;
  // Replaces the usual day off with today's weekday, so this business is closed today whenever the
  // data is made.
  if (weekend) weekend.weekends = [weekdayOf(present)];
  if (indebted) {
    // The business has taken this amount in cash and owes it to Morvane.
    indebted.account.received_balance += 26_400 - indebted.account.account_payable;
    // Must come after the line above, which still needs the old debt. If 1,400 was owed,
    // `received_balance` grows by 25,000 and the debt by the same amount, so the difference
    // between the two stays as it was.
    indebted.account.account_payable = 26_400;
  }
}

function addAdvertisements({ state }: Backend, present: number) {
  // `from` and `to` are days relative to `present`. The defaults describe a period that began 5
  // days ago and ends in 25, which suits a running advertisement; the planned and expired ones
  // pass their own.
  const ad = (
    business: number,
    status: Advertisement['status'],
    title: Words,
    description: Words,
    video = false,
    from = -5,
    to = 25,
  ) => {
    // Counts the rows already there, so the first advertisement in an empty table gets priority 1
    // and the readable id 100001. The order of the calls below is therefore the order of priority.
    const number = state.advertisements.size + 1;
    state.advertisements.add({
      id: newId(),
      readable_id: String(100_000 + number),
      provider_id: businessId(business),
      priority: number,
      is_paid: 1,
      type: video ? 'video_promotion' : 'profile_promotion',
      start_date: at(present + from * day),
      end_date: at(present + to * day),
      status,
      video: video ? '/assets/branding/mode_select_bg.mp4' : null,
      cover: video ? null : (state.businesses.get(businessId(business))?.cover ?? null),
      profile: video ? null : (state.businesses.get(businessId(business))?.logo ?? null),
      additional_note: status === 'denied' ? say('ছবিটি ঝাপসা', 'The picture is blurred') : null,
      provider_review: '1',
      provider_rating: '1',
      titles: { default: textIn('en', title), bn: title.bn, en: title.en },
      descriptions: { default: textIn('en', description), bn: description.bn, en: description.en },
      created_at: at(present - 8 * day),
      updated_at: at(present - 6 * day),
    });
  };
  const text = say('এই মাসে প্রথম বুকিংয়ে বিশেষ যত্ন।', 'Special care for your first booking this month.');
  ad(1, 'running', say('ঝকঝকে বাসা, নিশ্চিন্ত মন', 'A sparkling home, a calm mind'), text);
  ad(3, 'running', say('গরম আসার আগে এসি ঠিক করুন', 'Get your AC ready before the heat'), text, true);
  ad(5, 'running', say('ঘরে বসে পার্লার', 'The parlour comes to you'), text);
  ad(8, 'running', say('বাসা বদল, বিনা চিন্তায়', 'Moving without worries'), text);
  ad(11, 'running', say('চট্টগ্রামের নিজের দল', "Chattogram's own team"), text);
  ad(1, 'pending', say('ঈদের আগের পরিষ্কার', 'Cleaning before Eid'), text, false, 5, 20);
  ad(1, 'approved', say('নতুন: পোকা দমন', 'New: pest control'), text, true, 3, 30);
  ad(1, 'paused', say('শীতের কার্পেট ধোয়া', 'Winter carpet wash'), text);
  ad(1, 'expired', say('নতুন বছরের অফার', "New Year's offer"), text, false, -60, -30);
  ad(1, 'denied', say('সবচেয়ে সস্তা', 'Cheapest in town'), text);
}

/**
 * Gives business 1 its saved payout accounts and a history of withdrawals. Without that business
 * there is nothing to add.
 */
function addMoney(backend: Backend, travel: Travel, present: number) {
  const { state } = backend;
  const business = state.businesses.get(businessId(1));
  if (!business) return;
  // Shared by the three rows below. The 90 days put the accounts before the oldest withdrawal,
  // which is 60 days old.
  const row = {
    provider_id: business.id,
    created_at: at(present - 90 * day),
    updated_at: at(present - 90 * day),
  };
  state.savedAccounts.add({
    id: newId(),
    withdrawal_method_id: methodId('mobile'),
    method_field_data: { account_number: '01711000002' },
    is_default: true,
    is_active: true,
    ...row,
  });
  state.savedAccounts.add({
    id: newId(),
    withdrawal_method_id: methodId('bank'),
    method_field_data: {
      bank_name: 'Dhaka Sample Bank',
      account_holder: 'Kamrul Hasan',
      account_number: '1234567890',
      branch: null,
    },
    is_default: false,
    is_active: true,
    ...row,
  });
  state.bankDetails.add({
    id: newId(),
    bank_name: 'Dhaka Sample Bank',
    branch_name: 'Banani',
    acc_no: '1234567890',
    acc_holder_name: 'Kamrul Hasan',
    routing_number: '085261234',
    ...row,
  });
  // Requests a withdrawal `ago` days back and decides on it one day later: the first is requested
  // 60 days ago and settled 59 days ago. Without a status no decision is made, so the last
  // request, for 2000, stays open.
  const ask = (ago: number, amount: number, status?: 'approved' | 'denied' | 'settled') => {
    travel(present - ago * day);
    const request = withdraw(backend, business, amount, '', { account_number: '01711000002' });
    travel(present - (ago - 1) * day);
    if (status) decideWithdrawal(backend, request, status, adminId);
  };
  ask(60, 5000, 'settled');
  ask(30, 3000, 'denied');
  ask(12, 4000, 'approved');
  ask(2, 2000);
}

/**
 * Adds the same two suggestions for a new service to customer 1 and to the owner of business 1, so
 * both kinds of user see an answered and an open one.
 */
function addRequests({ state }: Backend, present: number) {
  const row = { created_at: at(present - 12 * day), updated_at: at(present - 9 * day) };
  for (const user of [accountId(1), accountId(2)]) {
    // Name and description are plain text and not a pair from `say`, as a user writes them in one
    // language. The feedback comes from the office and has both.
    state.serviceRequests.add({
      id: newId(),
      user_id: user,
      category_id: categoryId('cleaning'),
      service_name: 'সোলার প্যানেল পরিষ্কার',
      service_description: 'ছাদে আটটি প্যানেল, বছরে দুবার পরিষ্কার দরকার।',
      status: 'approved',
      admin_feedback: say('আগামী মাসে আসছে!', 'Coming next month!'),
      ...row,
    });
    // The open suggestion has neither a category nor feedback, so readers of this table must cope
    // with null in both.
    state.serviceRequests.add({
      id: newId(),
      user_id: user,
      category_id: null,
      service_name: 'গাছের যত্ন',
      service_description: 'বারান্দার টবের গাছ ছাঁটা ও সার দেওয়া।',
      status: 'pending',
      admin_feedback: null,
      ...row,
    });
  }
}

/*
 * Tests what happens to open bids and chat offers when a business, a customer or a job changes.
 * `offered` starts a server with a fixed clock, picks one pending bid and one pending offer from
 * the sample data, and returns callers signed in as the people concerned. The tests then change
 * state directly or by request, and check both the stored rows and what each side can still see.
 */
import { expect, test } from 'vitest';

import { day, wall } from './clock.ts';
import { setUp } from './test-caller.ts';

const now = Date.parse('2025-01-31T08:15:00Z');

/** Starts the server and finds two unanswered offers: `bid` for a customer's post, and `offer` in a chat. */
function offered() {
  // The clock stands still, so times computed from `now` in the tests match those of the server
  // exactly.
  const app = setUp({ now: () => now });
  const { state } = app.backend;
  // A post with a booking is already settled, so only a bid whose post has none can still be
  // accepted.
  const bid = state.bids.first(
    (one) => one.status === 'pending' && state.posts.get(one.post_id)?.booking_id === null,
  )!;
  const post = state.posts.get(bid.post_id)!;
  const offer = state.offers.first((one) => one.status === 'pending')!;
  const customer = app.as(state.accounts.get(offer.customer_id)!.phone);
  const provider = app.as(state.accounts.get(state.businesses.get(offer.provider_id)?.user_id ?? '')!.phone);
  const poster = app.as(state.accounts.get(post.customer_user_id)!.phone);
  // `bid` and `offer` are the rows in the state, not answers of the server, so tests can change
  // them and see later changes in them.
  return { ...app, state, bid, post, poster, offer, customer, provider };
}

const accept = ({ customer, offer }: ReturnType<typeof offered>) =>
  customer('POST', `/api/v1/customer/chat/offer/${offer.id}/accept`, {});

test('what a business has offered goes with it', async () => {
  const app = offered();
  const { state, bid, post, poster, offer, customer } = app;
  // Reads the number of bids from the list and from the post's details, since both have to leave
  // out the same bids.
  const seen = async () => {
    const bids = await poster('GET', `/api/v1/customer/post/bid?post_id=${post.id}`);
    const details = await poster('GET', `/api/v1/customer/post/details/${post.id}`);
    const { post_details } = details.content as { post_details: { bids_count: number } };
    return [(bids.content as { total: number }).total, post_details.bids_count];
  };
  const [before = 0] = await seen();
  // The bid and the offer may come from different businesses, so both are suspended.
  state.businesses.get(bid.provider_id)!.status = 'suspended';
  state.businesses.get(offer.provider_id)!.status = 'suspended';
  // Each count falls by exactly one, so the sample data must not contain a bid by the offer's
  // business on this post if that is a different business.
  expect(await seen()).toEqual([before - 1, before - 1]);
  const taken = { post_id: post.id, provider_id: bid.provider_id, status: 'accept' };
  // Hiding the bid isn't enough: accepting it by its ids has to fail, too.
  expect((await poster('POST', '/api/v1/customer/post/bid/update-status', taken)).status).toBe(404);

  const open = await customer('GET', '/api/v1/customer/chat/offers?status=pending');
  expect(open.content).not.toContainEqual(expect.objectContaining({ id: offer.id }));
  expect((await accept(app)).errors[0]?.error_code).toBe('offer_withdrawn');
});

test('nobody is offered the post of a customer who has closed her account', async () => {
  const { state, post, poster, as } = offered();
  // Leaves no booking open, as the account has to be closed with a 200 below.
  for (const booking of state.bookings.all()) booking.booking_status = 'completed';
  // Takes a business that has already made a bid, so it can see the post before the account is
  // closed.
  const business = state.businesses.get(state.bids.first((one) => one.post_id === post.id)!.provider_id)!;
  const provider = as(state.accounts.get(business.user_id)!.phone);
  const seen = async () =>
    (await provider('GET', `/api/v1/provider/post/details/${post.id}`)).content as object | null;
  expect(await seen()).toMatchObject({ id: post.id });
  expect((await poster('DELETE', '/api/v1/customer/remove-account')).status).toBe(200);
  expect(await seen()).toBeNull();
});

test.each([
  ['a time that is over', -1, 1],
  ['a time ahead', 2, 2],
])('an offer for %s becomes a job that is still to come', async (_, offeredFor, planned) => {
  const app = offered();
  // An offer for yesterday is planned for tomorrow at the same time of day, while one for two days
  // ahead keeps its time.
  app.offer.scheduled_at = wall(now + offeredFor * day);
  await accept(app);
  expect(app.state.crmJobs.get(app.offer.crm_job_id!)?.scheduled_at).toBe(wall(now + planned * day));
});

test.each([
  ['cancels the job', 'withdrawn', 1],
  ['deletes the job', 'withdrawn', 1],
  ['deletes her as a customer', 'withdrawn', 1],
  ['closes his account', 'withdrawn', 1],
  ['deletes the job that is done', 'accepted', 0],
] as const)('after her yes the provider %s: the offer is %s', async (what, status, told) => {
  const app = offered();
  const { state, offer, provider } = app;
  await accept(app);
  const job = state.crmJobs.get(offer.crm_job_id!)!;
  const man = state.servicemen.first((one) => one.provider_id === offer.provider_id && !one.deleted_at)!;
  // The job needs a serviceman, so that the test can check that he is told as well as the
  // customer.
  job.serviceman_id = man.id;
  if (status === 'accepted') job.status = 'completed';
  // Counts the cancellations that the customer and the serviceman have received, in this order.
  // The title holds text in more than one language, so it is searched as JSON.
  const heard = () =>
    [offer.customer_id, man.user_id].map(
      (id) =>
        state.notifications.all(
          ({ to, title, description }) =>
            to === id && description === job.title && JSON.stringify(title).includes('has been cancelled'),
        ).length,
    );
  // Sample data may already contain such notifications, so only the increase is compared.
  const before = heard();
  const crm = '/api/v1/provider/crm';
  if (what === 'cancels the job')
    await provider('POST', `${crm}/jobs/${job.id}/status`, { status: 'canceled' });
  else if (what === 'deletes her as a customer')
    await provider('DELETE', `${crm}/customers/${job.customer_id}`);
  else if (what === 'closes his account') {
    // Open bookings and unsettled balances would make the server refuse the deletion, and the
    // offer would then stay accepted.
    for (const booking of state.bookings.all()) booking.booking_status = 'completed';
    const { account } = state.businesses.get(offer.provider_id)!;
    Object.assign(account, { account_payable: 0, account_receivable: 0, balance_pending: 0 });
    await provider('DELETE', '/api/v1/provider/delete');
  } else await provider('DELETE', `${crm}/jobs/${job.id}`);
  expect(offer.status).toBe(status);
  // Both get one message when a pending job is called off, and none when a finished job is
  // deleted.
  expect(heard()).toEqual(before.map((count) => count + told));
});

test('a job that is moved after her yes has its new time in her chat, and she hears of it', async () => {
  const app = offered();
  const { state, offer, provider } = app;
  await accept(app);
  const job = state.crmJobs.get(offer.crm_job_id!)!;
  const scheduled_at = wall(now + 9 * day);
  const items = [{ name: 'Cleaning', quantity: 1, unit_price: 900 }];
  // Sends the whole job as it is at the time of the call, so the second move repeats the new time
  // and changes only the title.
  const move = (title: string) =>
    provider('PUT', `/api/v1/provider/crm/jobs/${job.id}`, { ...job, scheduled_at, title, items });
  const heard = () => state.notifications.all(({ to }) => to === offer.customer_id).length;
  const before = heard();
  await move('Later');
  await move('Only another name');
  expect(offer).toMatchObject({ status: 'accepted', scheduled_at });
  // Two changes but one notification: a new name alone doesn't tell the customer anything.
  expect(heard()).toBe(before + 1);
});

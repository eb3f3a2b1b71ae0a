/*
 * Tests the chat from both sides: messages, offers, pictures and requests for extra work. Some
 * tests open two pages at once and let one wait for what the other has sent, while others write
 * into the backend's state and announce the change over its socket. Lost answers, missing networks
 * and slow requests are made by intercepting the browser, so that what the page shows can be
 * compared with what the backend has stored. The last test opens uploaded files directly by their
 * address.
 */
import { readFileSync } from 'node:fs';

import type { Browser } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { bookingChanged } from '../backend/notify';
import { write } from '../backend/rules/chat';
import { expect, isAtHome, isSignedIn, keepsFiles, test } from './journey';

/** Opens the app for a user in a separate browser. */
async function somebody(
  browser: Browser,
  {
    backend,
    baseURL,
    role,
  }: { backend: Backend; baseURL: string | undefined; role: 'customer' | 'provider' },
) {
  // Each context has its own storage, so the customer and the provider can be signed in side by
  // side. Whoever calls this has to close the context.
  const context = await browser.newContext({ baseURL, viewport: { width: 390, height: 800 } });
  const page = await context.newPage();
  await isSignedIn(page, backend, role);
  if (role === 'customer') await isAtHome(page, backend);
  const say = async (text: string) => {
    await page.getByLabel('কিছু লিখুন').fill(text);
    // The exact name matters, because the button for sending a failed message again contains the
    // same word.
    await page.getByRole('button', { name: 'পাঠান', exact: true }).click();
  };
  // Retries until the message is there, so it also serves as the point where one page waits for
  // the other.
  const reads = (text: string) => expect(page.getByRole('article').filter({ hasText: text })).toBeVisible();
  return { context, page, say, reads };
}

test('a customer and a provider agree on a job in their chat', async ({ browser, backend, baseURL }) => {
  const customer = await somebody(browser, { backend, baseURL, role: 'customer' });
  const provider = await somebody(browser, { backend, baseURL, role: 'provider' });

  await customer.page.goto('/chat-inbox');
  await customer.page.getByRole('link', { name: 'ঝকঝকে হোম সার্ভিস' }).click();
  await expect(customer.page).toHaveURL(/\/chat-screen\?channelID=[\w-]+$/);
  await customer.reads('আগের কাজের ছবি');

  // The provider's list is open before the customer writes, so the new message has to reach a page
  // that is already showing.
  await provider.page.goto('/provider-app/chat-inbox');
  await customer.say('শুক্রবার আসতে পারবেন?');
  await provider.page.getByRole('link', { name: 'শুক্রবার আসতে পারবেন?' }).click();
  await provider.reads('শুক্রবার আসতে পারবেন?');

  // Without a network, the message waits. Incoming messages don't delete what the user is typing.
  await customer.context.setOffline(true);
  // Sent while offline, so it must turn into a message with a button to try again. The text typed
  // after it is a separate draft, which has to survive both the incoming answer and the second
  // attempt.
  await customer.say('সকাল দশটায়?');
  await customer.page.getByLabel('কিছু লিখুন').fill('আর একটা কথা');
  const again = customer.page.getByRole('button', { name: 'আবার পাঠান' });
  await expect(again).toBeVisible();
  await customer.context.setOffline(false);
  await provider.say('জি, পারব।');
  await customer.reads('জি, পারব।');
  await again.click();
  await provider.reads('সকাল দশটায়?');
  await expect(again).toBeHidden();
  await expect(customer.page.getByLabel('কিছু লিখুন')).toHaveValue('আর একটা কথা');

  // The refusing button starts with the same word as the agreeing one. The lookahead rules it out,
  // as the pattern would otherwise match both.
  await customer.page.getByRole('button', { name: /^রাজি (?!নই)/ }).click();
  await customer.page.getByRole('dialog').getByRole('button', { name: 'রাজি', exact: true }).click();
  await customer.reads('রাজি হয়েছেন');
  // After a reload the provider's page has to load the chat anew, so this shows that the agreement
  // was stored.
  await provider.page.reload();
  await provider.reads('রাজি হয়েছেন');
  await customer.context.close();
  await provider.context.close();
});

test('an offer that is taken back shows so, though the answer to that gets lost', async ({
  page,
  startAs,
}) => {
  await startAs('provider', '/provider-app/chat-inbox');
  await page.getByRole('link', { name: 'নুসরাত জাহান' }).click();
  // The request reaches the backend and takes effect, but its answer is dropped. To the app this
  // looks like a failed request, although the offer is already withdrawn.
  await page.route(/\/withdraw$/, async (route) => {
    await route.fetch();
    await route.abort();
  });
  await page.getByRole('button', { name: 'তুলে নিন' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'তুলে নিন' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('button', { name: 'তুলে নিন' })).toBeHidden();
});

test('pictures and half a sentence are still there after the app was closed', async ({
  page,
  backend,
  startAs,
}) => {
  // A private window of Safari can't store files.
  await page.addInitScript(() => {
    // Looks through nested objects and arrays too, since a file may sit deep inside a stored
    // record. The fallback is for null, whose type is also "object" and on which Object.values
    // would throw.
    const hasFile = (value: unknown): boolean =>
      value instanceof File || (typeof value === 'object' && Object.values(value ?? {}).some(hasFile));
    const refuses: ProxyHandler<IDBObjectStore['put']> = {
      apply(put, store, [value, key]: [unknown, IDBValidKey]) {
        if (hasFile(value)) throw new DOMException('No files here', 'DataCloneError');
        // The original method needs the object store as its receiver, so the call passes it along.
        return Reflect.apply(put, store, [value, key]);
      },
    };
    // Init scripts run before the page's own scripts on every load, so files are refused after the
    // reload as well.
    IDBObjectStore.prototype.put = new Proxy(Reflect.get(IDBObjectStore.prototype, 'put'), refuses);
  });
  await isAtHome(page, backend);
  await startAs('customer', '/chat-inbox');
  await page.getByRole('link', { name: 'ঝকঝকে হোম সার্ভিস' }).click();
  const picture = {
    name: 'sofa.png',
    mimeType: 'image/png',
    buffer: readFileSync('public/assets/sample/banner-01.png'),
  };
  const choose = async () => {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'ছবি পাঠান' }).click();
    // The same picture is given twice, so two files with one name must count as two.
    await (await chooser).setFiles([picture, picture]);
  };
  const pictures = page.getByRole('button', { name: 'সরান: sofa.png' });
  await choose();
  await page.getByLabel('কিছু লিখুন').fill('এই সোফা');
  await expect(pictures).toHaveCount(2);
  await keepsFiles(page, 2);

  // Preparing a large photo takes a while.
  await page.addInitScript(() => {
    // Takes effect with the reload below, not on the page that is open now. From then on,
    // preparing a picture takes half a second and fails, which leaves time to press send while it
    // is still going on.
    globalThis.createImageBitmap = () =>
      new Promise((_, fail) => setTimeout(() => fail(new Error('no real picture')), 500));
  });
  await page.reload();
  await expect(pictures).toHaveCount(2);
  await expect(page.getByLabel('কিছু লিখুন')).toHaveValue('এই সোফা');
  await choose();
  await expect(page.getByText('ছবি তৈরি হচ্ছে')).toBeVisible();
  await page.getByRole('button', { name: 'পাঠান', exact: true }).click();
  const sent = page.getByRole('article').filter({ hasText: 'এই সোফা' });
  await expect(sent.getByRole('button')).toHaveCount(2);
  // Once the message has gone out, the draft must hold no pictures any more.
  await expect(pictures).toHaveCount(0);
});

test('a message that one tab still sends doesn’t go out from another', async ({ page, backend, startAs }) => {
  // Finds a chat that has both a customer and a provider among its members.
  const channel = backend.state.channels.first(({ members }) =>
    ['customer', 'provider-admin'].every((role) => members.some((member) => member.role === role)),
  );
  const address = `/chat-screen?channelID=${channel?.id}`;
  await isAtHome(page, backend);
  await startAs('customer', address);
  let arrive = () => {};
  // The promise runs its callback at once, so the release function is in place before any request
  // can wait for it.
  const onItsWay = new Promise<void>((resolve) => (arrive = resolve));
  // Holds back the request of this tab only, because a route set on a page doesn't apply to other
  // pages of the same context.
  await page.route('**/chat/send-message', async (route) => {
    await onItsWay;
    await route.continue();
  });
  await page.getByLabel('কিছু লিখুন').fill('একবারই যাক');
  await page.getByRole('button', { name: 'পাঠান', exact: true }).click();

  const other = await page.context().newPage();
  await other.goto(address);
  // The first tab's request is still held here, so both tabs now want to send the same message. It
  // is let go only after this click.
  await other.getByRole('button', { name: 'আবার পাঠান' }).click();
  arrive();
  const message = other.getByRole('article').filter({ hasText: 'একবারই যাক' });
  await expect(other.getByRole('button', { name: 'আবার পাঠান' })).toBeHidden();
  await expect(message).toHaveCount(1);
  await expect(message).not.toContainText('পাঠানো হচ্ছে');
  // Counts in the backend as well, since a page could show two stored copies as one.
  const sent = backend.state.messages.all().filter((one) => one.message === 'একবারই যাক');
  expect(sent).toHaveLength(1);
});

test('who reads further up stays there, whatever comes above and below', async ({
  page,
  backend,
  startAs,
}) => {
  const channel = backend.state.channels.first(({ members }) =>
    ['customer', 'provider-admin'].every((role) => members.some((member) => member.role === role)),
  );
  if (!channel) throw new Error('Nobody writes to a provider');
  const peer = channel.members.find(({ role }) => role !== 'customer')?.user_id ?? '';
  // Each text ends with a full stop because the lookups match parts of a text: "কথা 15" would also
  // be found in "কথা 150।", but "কথা 15।" is not.
  for (let number = 1; number <= 200; number++) write(backend, channel, peer, { message: `কথা ${number}।` });
  await isAtHome(page, backend);
  await startAs('customer', `/chat-screen?channelID=${channel.id}`);
  await expect(page.getByText('কথা 200।')).toBeInViewport();

  const read = page.getByText('কথা 150।');
  // Wheel events go to whatever is under the pointer, so it has to be over the messages first.
  await page.mouse.move(200, 400);
  await expect(async () => {
    // Scrolls up by 400 pixels per try until message 150 shows, which gives older messages time to
    // load in between.
    await page.mouse.wheel(0, -400);
    await expect(read).toBeInViewport({ timeout: 300 });
  }).toPass();
  // Older messages have to be in place above before the position is measured, as inserting them
  // later could move it.
  await expect(page.getByText('কথা 130।')).toBeAttached();
  const place = async () => Math.round((await read.boundingBox())?.y ?? 0);
  let before = 0;
  // The list scrolls on for a moment after the wheel has stopped.
  await expect(async () => {
    before = await place();
    await page.waitForTimeout(200);
    // Two measurements 200 ms apart have to agree. The loop then ends with the resting place in
    // the variable, to compare with after the new message.
    expect(await place()).toBe(before);
  }).toPass();
  write(backend, channel, peer, { message: 'একদম নতুন' });
  // The event names the channel and doesn't carry the text.
  backend.socket.emit(`private-channel.${channel.id}`, 'message.sent', { channel_id: channel.id });
  const newer = page.getByRole('button', { name: 'নতুন মেসেজ' });
  await expect(newer).toBeVisible();
  // Checked once without retrying, so a jump that is corrected later would still fail.
  expect(await place()).toBe(before);
  await expect(page.getByRole('status').getByText('একদম নতুন')).toHaveText('ঝকঝকে হোম সার্ভিস: একদম নতুন');
  await newer.click();
  await expect(page.getByText('একদম নতুন', { exact: true })).toBeInViewport();
});

test('extra work that a chat asks for waits for no answer once the job is over', async ({
  page,
  backend,
  startAs,
}) => {
  const { messages, extras, bookings } = backend.state;
  const asked = messages.first(({ extra_ids }) => extra_ids.length > 0);
  // Goes from the message to its extra work and on to the booking. A gap anywhere in that chain
  // gives no booking and stops the test below.
  const booking = bookings.get(extras.get(asked?.extra_ids[0] ?? '')?.booking_id ?? '');
  if (!booking) throw new Error('No chat asks for extra work');
  await isAtHome(page, backend);
  await startAs('customer', `/chat-screen?channelID=${asked?.channel_id}`);
  const card = page.getByRole('article').filter({ hasText: 'বাড়তি কাজ' });
  // The pattern fits the agreeing and the refusing button, so two means that the question is still
  // open.
  await expect(card.getByRole('button', { name: /^রাজি/ })).toHaveCount(2);
  // An event sent before the app listens would reach nobody, and the card would keep its buttons.
  await expect.poll(() => backend.socket.listeners(`private-user.${booking.customer_id}`)).toBeGreaterThan(0);
  // The state changes before the event goes out, so an app that asks at once gets the finished
  // booking.
  booking.booking_status = 'completed';
  bookingChanged(backend, booking);
  await expect(card).toContainText('বিলে যোগ হয়নি');
  await expect(card.getByRole('button', { name: /^রাজি/ })).toHaveCount(0);
});

test('a page or a script that somebody has sent as a file runs nothing', async ({ context, backend }) => {
  const address = '/storage/app/public/uploads/offer.html';
  backend.state.files.set(address, new File(['<title>A page</title>'], 'offer.html', { type: 'text/html' }));
  const tab = await context.newPage();
  // Playwright rejects a navigation that turns into a download, so this error shows that the page
  // was not displayed.
  await expect(tab.goto(address)).rejects.toThrow('Download is starting');

  const url = '/storage/app/public/uploads/offer.js';
  // The content is a valid script, so the rejection below comes from the browser not loading it
  // and not from a mistake in it.
  backend.state.files.set(url, new File(['let it = "run"'], 'offer.js', { type: 'text/javascript' }));
  await tab.goto('/');
  await expect(tab.addScriptTag({ url })).rejects.toThrow();
});

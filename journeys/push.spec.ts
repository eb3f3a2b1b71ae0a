import { expect, test } from './journey';

interface Shown extends EventTarget {
  title: string;
  options: { body: string; icon: string };
}

test('a push shows as a notification, and a tap on it opens what it is about', async ({
  page,
  backend,
  startAs,
}) => {
  // A browser without a window shows no notifications, so this class stores them. The test can click them.
  await page.addInitScript(() => {
    const shown: Shown[] = [];
    class KeptNotification extends EventTarget {
      /**
       * The app sees that notifications are allowed, so it needn't ask.
       */
      static readonly permission = 'granted';
      constructor(
        readonly title: string,
        readonly options: Shown['options'],
      ) {
        super();
        shown.push(this);
      }
      /**
       * Does nothing, but has to exist in case the app closes a notification.
       */
      close() {}
    }
    Object.assign(globalThis, { shown, Notification: KeptNotification });
  });
  const titles = () =>
    page.evaluate(() => (globalThis as unknown as { shown: Shown[] }).shown.map(({ title }) => title));

  await startAs('customer');
  // A push that is sent before the page listens is lost, so the whole block repeats until one
  // arrives. This can leave several equal notifications, and the test clicks the first.
  await expect(async () => {
    backend.push({ type: 'booking', booking_id: 'b1', title: 'Accepted', body: '' }, { topic: 'customer' });
    expect(await titles()).toContain('Accepted');
  }).toPass();
  await page.evaluate(() =>
    (globalThis as unknown as { shown: Shown[] }).shown[0]?.dispatchEvent(new Event('click')),
  );
  await expect(page).toHaveURL(/\/booking-details\?booking_id=b1/);

  const shows = async (image: string) => {
    // The image doubles as the title, so each notification can be found again by its own picture.
    const data = { type: 'general', title: image, body: '<p>Tea &amp; <b>cake</b></p>', image };
    backend.push(data, { topic: 'customer' });
    await expect.poll(titles).toContain(image);
    const options = await page.evaluate(
      (image) =>
        (globalThis as unknown as { shown: Shown[] }).shown.find(({ title }) => title === image)?.options,
      image,
    );
    // Tags are dropped and `&amp;` becomes '&', since a notification shows plain text.
    expect(options?.body).toBe('Tea & cake');
    return options?.icon;
  };
  const picture = new URL('/assets/sample/banner-01.png', page.url()).href;
  expect(await shows(picture)).toBe(picture);
  expect(await shows('missing.png'), 'the app’s own picture').toBe('/icon-192.png');
});

test('what a push calls for is there before one comes', async ({ page, startAs }) => {
  await startAs('provider');
  // The test sends no push, so this response shows that the app loads the code ahead of time.
  await page.waitForResponse('**/push-reactions*');
});

test('who signs out without a network hears no more for that account once there is one', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('customer', '/account-settings');
  const heard = () => [...backend.state.devices.values()].at(-1) ?? '';
  await expect.poll(heard).toContain('browser-');
  await page.getByRole('button', { name: 'সাইন আউট' }).click();
  // The network goes after the dialog has opened and before the answer, so the sign-out itself has
  // to work offline.
  await page.context().setOffline(true);
  await page.getByRole('dialog').getByRole('button', { name: 'সাইন আউট' }).click();
  await expect(page).toHaveURL(/access-location/);
  await page.context().setOffline(false);
  // Searches the whole of localStorage, so the check doesn't depend on the key.
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).not.toContain(heard());
});

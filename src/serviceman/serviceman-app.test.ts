/*
 * Runs the serviceman's app against a test backend: signing out, starting, choosing a language,
 * and opening pages from push messages or links. Most tests build on `servicemanApp`, which leaves
 * him signed in on the first page with his profile loaded. They then observe the address, the
 * session, the message on show and the pages kept in `opening`.
 */
import { expect, test } from 'vitest';

import { SmAuthController } from '#/serviceman/feature/auth/sm-auth-controller';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { startServicemanApp } from '#/serviceman/feature/splash/start';
import { pagesFor } from '#/shared/push/hear-pushes';
import { opening } from '#/shared/session/opening';
import { enterSide } from '#/shared/side/side';
import { startApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { texts } from '#/ui/texts';

import { pages } from './pages';
import { pushTable } from './push/notification-helper';
import { servicemanSide } from './side';

async function servicemanApp() {
  const app = await startApp({ as: 'serviceman' });
  enterSide(servicemanSide);
  navigator.enter({ pages: Object.values(pages), notFound: () => null });
  navigator.replaceAll('/');
  await find(SmUserController).getUserInfo();
  return app;
}

// The last column says whether he is still signed in afterwards. Refusals with 401 and 422 end the
// session here as well; only the 500 keeps him in.
test.each([
  ['the server hears of it', undefined, false],
  ['the session had ended already', 401, false],
  ['his account was switched off', 422, false],
  ['the server is in trouble', 500, true],
])('a serviceman signs out: %s', async (_, status, isStillIn) => {
  const { backend, session } = await servicemanApp();
  if (status) backend.refuseNext('/api/v1/serviceman/auth/logout', { status });
  await find(SmAuthController).logOut();
  expect(session.isLoggedIn).toBe(isStillIn);
  expect(navigator.address.startsWith('/sign-in')).toBe(!isStillIn);
  // `toBe` compares identity, so even an equal message shown anew by the late load would fail the
  // test.
  const told = snackBarPlace.shown;
  await find(SmUserController).getUserInfo();
  expect(snackBarPlace.shown, 'what was still being loaded says nothing').toBe(told);
});

test('who forgot his password at the sign-in of a link is asked for his number at once', async () => {
  const { mode } = await startApp();
  enterSide(servicemanSide);
  opening.ask(['/serviceman-app/sign-in']);
  // Has to come before the start, which reads the intent before its first `await`. Since the
  // intent names a page, the start also discards the link asked for above, and `opening` ends up
  // empty.
  mode.enterMode('provider', { asServiceman: true, page: 'forgotPassword' });
  expect(await startServicemanApp()).toBe('/forgot-password');
  expect(opening.take('serviceman')).toEqual([]);
});

// With two languages one is left over as an alternative, so the chooser opens and the texts stay
// in `bn`. With `en` alone, it is set without asking and the first page opens.
test.each([
  [['bn', 'en'], '/language?fromPage=fromOthers', 'bn'],
  [['en'], '/', 'en'],
])(
  'a new serviceman chooses his language among %j where there is a choice',
  async (codes, page, language) => {
    const { backend } = await servicemanApp();
    backend.configuration('serviceman').system_language = codes.map((code) => ({
      code,
      full_name: '',
      default: false,
      status: 1,
    }));
    expect([await startServicemanApp(), texts.language]).toEqual([page, language]);
  },
);

test('why a session has ended stays readable, whatever else was still being loaded', async () => {
  const { backend, session } = await servicemanApp();
  backend.expireTokens('serviceman');
  const users = find(SmUserController);
  await users.getUserInfo();
  // The first load ends the session and leads to the sign-in page. The second must not replace the
  // message that explains why.
  const told = snackBarPlace.shown;
  expect([session.isLoggedIn, navigator.address]).toEqual([false, '/sign-in?page=splash']);
  await users.getUserInfo();
  expect(snackBarPlace.shown).toBe(told);
});

// These are parts of addresses, so other parameters may surround them. The push table has no page
// for `chatting` or `general`; their pages come from the shared `pagesFor`.
test.each([
  [{ type: 'booking', bookingId: 'b' }, '/booking-details?booking_id=b'],
  [{ type: 'booking', bookingId: 'b', bookingType: 'repeat' }, 'sub_booking_id=b'],
  [{ type: 'chatting', channelId: 'c' }, 'channelID=c'],
  [{ type: 'chatting' }, '/chat-inbox'],
  [{ type: 'crm', jobId: 'j' }, '/crm-job?id=j'],
  [{ type: 'general' }, '/notification'],
])('a tap on %j opens %s', async (body, address) => {
  await servicemanApp();
  expect(pagesFor(body, pushTable)[0]).toContain(address);
});

// Both rows expect the same pages: a start that is already over must not lose the message that
// opened the app.
test.each([
  ['at once', false],
  ['after its tap had it begin anew', true],
])('the notification of a job opens that job, also when it starts the app: %s', async (_, isOver) => {
  const { push } = await servicemanApp();
  const data = { type: 'booking', booking_id: 'b', booking_type: 'repeat', repeat_type: 'single' };
  const message = { data, from: '/topics/provider-serviceman' };
  push.opening = message;
  await startServicemanApp(() => isOver);
  const job = '/booking-details?sub_booking_id=b&fromPage=fromNotification';
  // The first page comes before the job, and the repeated booking's id `b` has become a
  // `sub_booking_id`.
  expect(opening.take('serviceman')).toEqual(['/', job]);

  await startServicemanApp();
  push.tap(message);
  expect(navigator.address).toBe(job);
  // With the app running, the tap above went straight to the job. While this notice replaces the
  // page, the next tap is kept in `opening` instead.
  navigator.show('The first page is on its way');
  push.tap(message);
  expect(opening.take('serviceman')).toEqual(['/', job]);
});

test('a signed-in serviceman who opens a link to a new password stays in his app', async () => {
  await servicemanApp();
  // This page is for guests only, so its guard sends a signed-in serviceman to his first page.
  navigator.to(pages.sendOtp({}));
  expect(navigator.address).toBe('/');
});

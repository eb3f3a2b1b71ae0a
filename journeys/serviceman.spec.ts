/*
 * Follows a serviceman through his app: saving his profile, receiving and losing a job, starting
 * and finishing one, writing to his provider and being switched off. The tests share one pattern:
 * they find the sample serviceman and a fitting job in the backend's state, bend that state to the
 * case at hand and then open the app. What happens later comes either from a direct change on the
 * backend or from a second party acting as the provider. The results are read from the screen, and
 * in places from the backend's records too.
 */
import { day, dayOf, wall } from '../backend/clock';
import { answerExtra } from '../backend/rules/extras';
import { payAll } from '../backend/rules/pay';
import { expect, hearsPushes, loginOf, test } from './journey';

test('a serviceman saves his e-mail address, not the name that his provider has corrected meanwhile', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('serviceman', '/serviceman-app/profile');
  const account = backend.state.accountBy(loginOf('serviceman').phone);
  if (!account) throw new Error('There is no sample serviceman');
  await expect(page.getByText('রফিকুল ইসলাম')).toBeVisible();
  // The name changes on the backend after the page has shown the old one. A form that sent back
  // all its fields would overwrite the correction, which the last expectation would notice.
  account.first_name = 'শফিকুল';
  await page.getByLabel('ইমেইল ঠিকানা').fill('shafiqul@example.com');
  await page.getByRole('button', { name: 'সেভ করুন' }).click();
  await expect(page.getByText('সেভ হয়েছে')).toBeVisible();
  expect(account).toMatchObject({ first_name: 'শফিকুল', email: 'shafiqul@example.com' });
});

test('a job reaches the serviceman as soon as it is his, and leaves him as soon as it is not', async ({
  page,
  backend,
  startAs,
}) => {
  const { state } = backend;
  const idOf = (phone: string) => state.accountBy(phone)?.id;
  // The login gives a phone number, the phone number an account, and the account's id the
  // serviceman record. Bookings refer to the id of that record, not to the account's.
  const man = state.servicemen.first(({ user_id }) => user_id === idOf(loginOf('serviceman').phone));
  const colleague = state.servicemen.first((one) => one.provider_id === man?.provider_id && one !== man);
  const jobs = state.bookings.all((one) => one.serviceman_id === man?.id && !one.repeat);
  const job = jobs.find((one) => one.booking_status === 'accepted' && !one.series_id);
  if (!man || !colleague || !job) throw new Error('The sample serviceman has no job, or no colleague');
  // The serviceman loses his other bookings and the CRM jobs lose their assignee, because the
  // empty list expected below would not appear while he still had work.
  for (const one of [...jobs, ...state.crmJobs.all()]) if (one !== job) one.serviceman_id = null;
  // Assigning goes through the provider's own request with a provider's token, so the open app has
  // to learn of it from the backend. The direct write below comes before the app opens and needs
  // no such news.
  const assign = ({ id }: { id: string }) =>
    page.request.post(`/api/v1/provider/booking/assign-serviceman/${job.id}`, {
      headers: { Authorization: `Bearer ${backend.signIn('provider')}` },
      data: { booking_type: 'regular', serviceman_id: id, _method: 'put' },
    });
  job.serviceman_id = colleague.id;

  await startAs('serviceman', '/serviceman-app/');
  await expect(page.getByText('হাতে এখন কোনো কাজ নেই')).toBeVisible();
  // The job may be assigned only after the app listens on its private channel. Otherwise the news
  // could go out before anyone hears it, and the page would keep its empty list.
  await expect.poll(() => backend.socket.listeners(`private-user.${man.user_id}`)).toBe(1);
  await assign(man);
  await expect(page.getByText('এর পরের কাজ')).toBeVisible();
  await expect(page.getByText(/তলা: \d/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'কল করুন' })).toBeVisible();
  await page.getByRole('heading', { name: /^শুরু/ }).click();
  await expect(page).toHaveURL(/booking-details/);
  await expect(page.getByRole('button', { name: 'পথ দেখুন' }).first()).toBeVisible();

  // The job is open in its details at this moment, so losing it has to replace a page in use and
  // not just remove an entry from the list.
  await assign(colleague);
  await expect(page.getByText('কাজটি আপনার তালিকায় নেই')).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(page.getByText('হাতে এখন কোনো কাজ নেই')).toBeVisible();
});

test('nothing is started or finished by mistake, and what came after the cash is still to be taken', async ({
  page,
  backend,
  startAs,
}) => {
  const { state } = backend;
  // With the code and the photo switched off on both sides, starting and finishing depend on the
  // confirmation dialogs alone, which are what this test is about.
  for (const side of ['provider', 'serviceman'] as const)
    Object.assign(backend.configuration(side), {
      booking_otp_verification: 0,
      service_complete_photo_evidence: 0,
    });
  const owner = state.accountBy(loginOf('serviceman').phone)?.id;
  const man = state.servicemen.first(({ user_id }) => user_id === owner);
  const job = state.bookings.first(
    (one) =>
      one.serviceman_id === man?.id &&
      one.booking_status === 'accepted' &&
      one.payment_method === 'cash_after_service' &&
      !one.series_id &&
      !one.repeat,
  );
  if (!job) throw new Error('Nobody pays the serviceman in cash');
  // Noon in Dhaka: for times in the night, Bengali names the day before.
  const later = Math.floor(Date.now() / day) * day + 30.25 * day;
  // Rounding down to a whole day gives midnight UTC; 30.25 days later it is 06:00 UTC, which is
  // 12:00 in Dhaka at UTC+6. A job a month away makes an early start look like a mistake, so the
  // dialog names the date.
  job.service_schedule = wall(later);
  const extra = { service_addon_id: null, note: null, quantity: 1, photo: null, responded_at: null };
  // The extra is still pending and therefore not yet part of what the customer owes. The returned
  // record is kept because answerExtra needs it later.
  const asked = state.extras.add({
    ...extra,
    id: 'tap',
    booking_id: job.id,
    name: 'নতুন কল',
    unit_price: 300,
    total: 300,
    status: 'pending',
    requested_by_type: 'provider-serviceman',
    created_at: job.created_at,
  });
  await startAs('serviceman', `/serviceman-app/booking-details?booking_id=${job.id}`);
  const dialog = page.getByRole('dialog');
  await page.getByRole('button', { name: 'শুরু করুন' }).click();
  // The expected date is formatted for Dhaka, so it does not depend on the time zone of the
  // computer that runs the test.
  const date = { day: 'numeric', month: 'long', timeZone: 'Asia/Dhaka' } as const;
  await expect(dialog).toContainText(new Date(later).toLocaleDateString('bn', date));
  await dialog.getByRole('button', { name: 'শুরু করুন' }).click();
  await expect(page.getByText('কাজ শুরু হয়েছে')).toBeVisible();

  await page.getByRole('button', { name: 'শেষ করুন' }).click();
  await expect(dialog).toContainText('নতুন কল × ১');
  await dialog.getByRole('button', { name: 'অপেক্ষা করুন' }).click();
  // The closing dialog still has a button with this name.
  await expect(dialog).toHaveCount(0);
  expect(job.booking_status).toBe('ongoing');
  // The cash is paid while the extra is still unanswered, so the payment cannot cover it. Once the
  // extra is approved, exactly its 300 taka are open: one unit at 300. Approving before paying
  // would leave nothing to collect.
  payAll(backend, job, 'cash_after_service');
  await page.getByRole('button', { name: 'শেষ করুন' }).click();
  await expect(dialog).toContainText('নতুন কল × ১');
  answerExtra(backend, asked, 'approved');
  // The dialog closes by itself, since the customer has answered.
  await expect(dialog).toHaveCount(0);
  await expect(page.getByText('কাজ শেষে নগদ ৳৩০০ নেবেন।')).toBeVisible();
  await page.getByRole('button', { name: 'শেষ করুন' }).click();
  await expect(dialog).toContainText('৳৩০০');
  await dialog.getByRole('button', { name: 'পেয়েছি, কাজ শেষ' }).click();
  await expect(page.getByRole('heading', { name: 'কাজ শেষ', exact: true })).toBeVisible();
});

test('about a guest’s job a serviceman writes to his business, and a double tap does nothing more', async ({
  page,
  backend,
  startAs,
}) => {
  const { state } = backend;
  const owner = state.accountBy(loginOf('serviceman').phone)?.id;
  const man = state.servicemen.first(({ user_id }) => user_id === owner);
  const job = state.bookings.first(
    (one) => one.serviceman_id === man?.id && one.booking_status === 'accepted' && one.is_guest === 1,
  );
  await page.setViewportSize({ width: 360, height: 640 });
  await startAs('serviceman', `/serviceman-app/booking-details?booking_id=${job?.id}`);
  await page.getByRole('button', { name: 'মেসেজ লিখুন' }).click();
  // The answer is held back before the double tap, so the second tap falls into the time when the
  // first request is still under way. Without the hold, a quick answer could hide a second request
  // or a dialog.
  const answer = backend.holdNext('/api/v1/serviceman/chat/create-channel');
  await page.getByRole('menuitem', { name: /প্রোভাইডার/ }).dblclick();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  answer.release();
  await expect(page).toHaveURL(/chat-screen/);
});

test('whoever is switched off reads why, and his business that nobody goes to his jobs', async ({
  backend,
  phoneOf,
}) => {
  const { state } = backend;
  const account = state.accountBy(loginOf('serviceman').phone);
  const man = state.servicemen.first(({ user_id }) => user_id === account?.id);
  const job = state.bookings.first(
    (one) =>
      one.serviceman_id === man?.id && one.booking_status === 'accepted' && !one.series_id && !one.repeat,
  );
  const serviceman = await phoneOf('serviceman', '/serviceman-app/');
  // The serviceman's phone must be able to receive pushes before the provider switches him off, as
  // he is expected to learn of it without touching his app.
  await hearsPushes(backend, 'serviceman');
  const provider = await phoneOf('provider', '/provider-app/serviceManSetup');
  await provider.getByRole('button', { name: 'রফিকুল ইসলাম' }).click();
  await provider.getByRole('menuitem', { name: 'কাজ বন্ধ রাখুন' }).click();
  const question = provider.getByRole('dialog', { name: 'রফিকুল ইসলাম-এর কাজ বন্ধ রাখবেন?' });
  await expect(question).toContainText('অন্য কাউকে দিন');
  await question.getByRole('button', { name: 'কাজ বন্ধ রাখুন' }).click();
  await expect(serviceman.getByText('আপনার অ্যাকাউন্ট বন্ধ করা হয়েছে')).toBeVisible();
  // The job has kept its assignee, so its page in the provider's app has to warn that nobody will
  // come.
  await provider.goto(`/provider-app/booking-details?booking_id=${job?.id}`);
  await expect(provider.getByText(/কেউ যাবেন না/)).toBeVisible();
});

test.describe('on a phone from abroad whose clock is two days fast', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('a job of tomorrow is one of today in the morning, also without a line', async ({
    page,
    context,
    backend,
    startAs,
  }) => {
    const { state } = backend;
    const owner = state.accountBy(loginOf('serviceman').phone)?.id;
    const man = state.servicemen.first(({ user_id }) => user_id === owner);
    const job = state.bookings.first(
      (one) => one.serviceman_id === man?.id && one.booking_status === 'accepted' && !one.series_id,
    );
    if (!job) throw new Error('The sample serviceman has no job');
    // The last minute of tomorrow keeps the job ahead of the present time even after the clock has
    // moved on by a day.
    job.service_schedule = `${dayOf(backend.now() + day)} 23:59:00`;

    // Suppose today is the 10th: the job is on the 11th and the phone believes it is the 12th. The
    // heading must still say tomorrow, which the phone's own date could not give.
    await page.clock.install({ time: Date.now() + 2 * day });
    await startAs('serviceman', `/serviceman-app/booking-details?booking_id=${job.id}`);
    await expect(page.getByRole('heading', { name: /^শুরু আগামীকাল/ })).toBeVisible();
    await context.setOffline(true);
    // The phone now shows the 13th, and with the connection cut the app cannot ask for the time
    // again. It has to carry on from the difference it already knows, by which it is the 11th and
    // the job is today.
    await page.clock.fastForward(day);
    await expect(page.getByRole('heading', { name: /^শুরু আজ/ })).toBeVisible();
  });
});

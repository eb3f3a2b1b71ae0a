/*
 * Tests the settings controllers against a test backend, mostly by comparing the stored state or
 * the last request with what a form should have sent. The helpers failNext and loseAnswer stand
 * for two different troubles: in the first the change doesn't arrive, in the second it arrives but
 * the answer doesn't. Saves are expected to give false for the first and true for the second. The
 * information form is opened through a real draft, the others directly through their controllers.
 */
import { expect, test, vi } from 'vitest';

import type { BusinessForm } from '#/provider/feature/business/business-form';
import { ReadFailure } from '#/shared/api/ask';
import { Draft } from '#/shared/form/draft';
import { loseAnswer, providerApp } from '#/test-app';
import { navigator } from '#/ui/navigator';

import { isOn } from './notification-setup';
import { PvBusinessSettingController } from './pv-business-setting-controller';
import { PvNotificationSetupController } from './pv-notification-setup-controller';

const updating = '/api/v1/provider/update/profile';
const picture = (name: string) => new File(['x'], name, { type: 'image/png' });

/**
 * Opens the information form as the tab does and returns it with the backend's own records of the
 * owner and the business, so that a test can compare or alter the stored side directly.
 */
async function openInformation() {
  const app = await providerApp();
  const settings = app.find(PvBusinessSettingController);
  const draft = new Draft('business information', () => settings.beginInformation(), { edits: true });
  draft.open(navigator.to('/business-settings'));
  // The draft loads its form asynchronously, so the value must be there before it is cast and
  // used.
  await vi.waitFor(() => expect(draft.form.value).toBeTruthy());
  const form = draft.form.value as BusinessForm;
  const owner = app.backend.state.accountBy('01711000002');
  const business = app.backend.state.businesses.first(({ user_id }) => user_id === owner?.id);
  const save = () => draft.save((newest) => settings.saveInformation(newest));
  return { ...app, form, owner, business, save };
}

test('only what was changed about the business changes, and stays in the form until it is saved', async () => {
  const { backend, form, save, owner, business } = await openInformation();
  form.write({ person: 'রফিক' });
  const [front, back] = form.documents.images;
  if (front) form.documents.remove(front);
  if (back) form.documents.replace(back, picture('new-back.png'));
  form.documents.add(picture('licence.png'));
  // Changes the phone number on the backend after the form was read. The save must leave this
  // number alone, since the form never touched it.
  if (business) business.company_phone = '+8801711999999';
  backend.failNext(updating);
  // The first save fails and the name must still be in the form, so that the second save can send
  // it without new input.
  expect(await save()).toBe(false);
  expect(form.values.person).toBe('রফিক');
  expect(await save()).toBe(true);
  expect(business).toMatchObject({ contact_person_name: 'রফিক', company_phone: '+8801711999999' });
  // Of the two pictures taken from the form, one was removed and one replaced, and a licence was
  // added: 2 - 1 + 1 = 2.
  expect(owner?.identification_images).toHaveLength(2);
  expect(owner?.identification_images.join()).not.toContain('document');
});

test('without an answer the business itself tells whether this change has arrived', async () => {
  const { backend, form, save, owner, business } = await openInformation();
  const before = owner?.identification_images.length ?? 0;
  form.documents.add(picture('licence.png'));
  // The update takes effect but its answer is lost, so the result true has to come from reading
  // the business again and finding the picture there.
  loseAnswer(updating);
  expect(await save()).toBe(true);
  expect(owner?.identification_images).toHaveLength(before + 1);

  form.write({ company: 'নতুন নাম' });
  backend.failNext(updating);
  // Another device has changed a picture.
  if (business) business.logo = 'other.png';
  // The new logo comes from elsewhere and the company name never arrived. A difference in the
  // stored business must not be mistaken for this save.
  expect(await save()).toBe(false);
});

test('a business always works somewhere, and sends what the platform has locked as it is', async () => {
  const { find, last } = await providerApp({ settings: { serviceman_can_cancel_booking: 0 } });
  const settings = find(PvBusinessSettingController);
  const setup = await settings.getBookings();
  if (!setup) throw new Error('The settings are not here');
  setup.choosePlace('providerLocation', true);
  setup.choosePlace('customerLocation', false);
  // The customer's location is already off, so switching off the last remaining place has no
  // effect, and provider_location goes out as '1' below.
  setup.choosePlace('providerLocation', false);
  setup.toggle('provider_serviceman_can_edit_booking', false);
  expect(await settings.saveBookings(setup)).toBe(true);
  const sent = [
    { key: 'provider_serviceman_can_cancel_booking', value: '1' },
    { key: 'provider_serviceman_can_edit_booking', value: '0' },
    { key: 'customer_location', value: '0' },
    { key: 'provider_location', value: '1' },
  ];
  // The data is compared as a string, so the order of the entries and of their keys must match
  // too.
  expect(last('set-business-settings')?.body).toMatchObject({ data: JSON.stringify(sent) });
});

test('working hours go out on the clock of 24 hours, and days off in the order of the week', async () => {
  const { find } = await providerApp();
  const settings = find(PvBusinessSettingController);
  const hours = await settings.beginHours();
  if (hours instanceof ReadFailure) throw new Error('The hours are not here');
  hours.write({ start: '13:30' });
  // Friday is already a day off. Saturday is added later but comes first in the result, because
  // the days follow daysList and not the order of the clicks.
  hours.toggleDay('saturday', true);
  expect(await settings.saveHours(hours)).toBe(true);
  expect(await settings.beginHours()).toMatchObject({
    content: { start_time: '13:30', end_time: '21:00', weekends: ['saturday', 'friday'] },
  });
});

test('a search sends what it shows, and what was changed before it', async () => {
  const { find, last } = await providerApp();
  const setup = find(PvNotificationSetupController);
  const choices = await setup.begin('provider');
  if (choices instanceof ReadFailure) throw new Error('There is nothing to hear of');
  const [booking, chatting, transaction] = choices.topics;
  if (!booking || !chatting || !transaction) throw new Error('There is nothing to hear of');
  // This topic doesn't match the search used below, but its changed choice must be sent all the
  // same.
  choices.toggle(chatting, 'email');
  expect(isOn(transaction, 'sms'), 'switched off by the platform').toBe(false);
  loseAnswer('update-notification-status');
  expect(await setup.updateNotificationSetup('provider', choices, 'BOOKING')).toBe(true);
  // The transaction topic is absent because it neither matches the search nor was changed. The
  // chatting topic has no sms entry, since a channel that isn't offered is left out.
  expect(last('update-notification-status')?.body).toEqual({
    notifications: {
      [String(booking.id)]: { notification: '1', sms: '1', email: '1' },
      [String(chatting.id)]: { notification: '1', email: '0' },
    },
  });
});

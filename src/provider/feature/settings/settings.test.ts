import { expect, test } from 'vitest';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { loseAnswer, providerApp } from '#/test-app';

import { isOn } from './notification-setup';
import { PvBusinessSettingController } from './pv-business-setting-controller';
import { PvNotificationSetupController } from './pv-notification-setup-controller';

const updating = '/api/v1/provider/update/profile';
const picture = (name: string) => new File(['x'], name, { type: 'image/png' });

async function openInformation() {
  const app = await providerApp();
  const settings = app.find(PvBusinessSettingController);
  await settings.information.open();
  const form = settings.information.form.value;
  if (!form) throw new Error('The business is not here');
  return { ...app, settings, form };
}

test('what is typed about the business stays until it is saved', async () => {
  const { backend, find, settings, form } = await openInformation();
  const owner = backend.state.accountBy('01711000002');
  form.write('person', 'রফিক');
  form.write('phone', '0171');
  await find(PvUserProfileController).getProviderInfo({ reload: true });
  await settings.information.open();
  expect(settings.information.form.value).toBe(form);

  form.write('phone', '01711999999');
  form.sameContact = false;
  const [front, back] = form.documents.images;
  if (front) form.documents.remove(front);
  if (back) form.documents.replace(back, picture('new-back.png'));
  form.documents.add(picture('licence.png'));
  backend.failNext(updating);
  expect(await settings.saveInformation()).toBe(false);
  expect(settings.information.form.value).toBe(form);
  expect(await settings.saveInformation()).toBe(true);

  const business = backend.state.businesses.first(({ user_id }) => user_id === owner?.id);
  expect(business).toMatchObject({
    contact_person_name: 'রফিক',
    company_phone: '+8801711999999',
    contact_person_phone: '+8801711000002',
  });
  expect(owner?.identification_images).toHaveLength(2);
  expect(owner?.identification_images.join()).not.toContain('document');

  const fresh = settings.information.form.value;
  expect(fresh?.documents.uploaded, 'nothing is sent twice').toEqual([]);
  expect(fresh?.values.person).toBe('রফিক');
});

test('pictures that were sent are not sent again when the business can no longer be read', async () => {
  const { backend, settings, form } = await openInformation();
  form.documents.add(picture('licence.png'));
  backend.failNext('/api/v1/provider/account/overview');
  backend.failNext('/api/v1/provider/account/overview');
  backend.failNext('/api/v1/provider/account/overview');
  expect(await settings.saveInformation()).toBe(true);
  expect([settings.information.form.value, settings.information.form.failed]).toEqual([undefined, true]);
});

test('pictures that arrived are not sent again when only the answer got lost', async () => {
  const { backend, settings, form } = await openInformation();
  form.documents.add(picture('licence.png'));
  loseAnswer();
  expect(await settings.saveInformation()).toBe(true);
  expect(settings.information.form.value?.documents.uploaded).toEqual([]);
  expect(backend.requests.filter(({ path }) => path === updating)).toHaveLength(1);
});

test('a business always works somewhere, and sends what the platform has locked as it is', async () => {
  const { find, last } = await providerApp({ settings: { serviceman_can_cancel_booking: 0 } });
  const settings = find(PvBusinessSettingController);
  const setup = await settings.getBookings();
  if (!setup) throw new Error('The settings are not here');
  setup.choosePlace('providerLocation', true);
  setup.choosePlace('customerLocation', false);
  setup.choosePlace('providerLocation', false);
  setup.toggle('provider_serviceman_can_edit_booking', false);
  expect(await settings.saveBookings(setup)).toBe(true);
  const sent = [
    { key: 'provider_serviceman_can_cancel_booking', value: '1' },
    { key: 'provider_serviceman_can_edit_booking', value: '0' },
    { key: 'customer_location', value: '0' },
    { key: 'provider_location', value: '1' },
  ];
  expect(last('set-business-settings')?.body).toMatchObject({ data: JSON.stringify(sent) });
});

test('working hours go out on the clock of 24 hours, and days off in the order of the week', async () => {
  const { find } = await providerApp();
  const settings = find(PvBusinessSettingController);
  expect(await settings.saveHours(), 'nothing is saved before anything is known').toBe(false);
  await settings.hours.open();
  const hours = settings.hours.form.value;
  if (!hours) throw new Error('The hours are not here');
  hours.start = new Date(2027, 0, 1, 13, 30);
  hours.toggleDay('saturday', true);
  expect(await settings.saveHours()).toBe(true);
  expect(settings.hours.form.value?.weekends).toEqual(['saturday', 'friday']);
  expect(settings.hours.form.value?.content).toMatchObject({ start_time: '13:30', end_time: '21:00' });
});

test('a search sends what it shows, and what was changed before it', async () => {
  const { find, last } = await providerApp();
  const setup = find(PvNotificationSetupController);
  await setup.provider.open();
  const choices = setup.provider.form.value;
  const [booking, chatting, transaction] = choices?.topics ?? [];
  if (!choices || !booking || !chatting || !transaction) throw new Error('There is nothing to hear of');
  choices.toggle(chatting, 'email');
  expect(isOn(transaction, 'sms'), 'switched off by the platform').toBe(false);
  expect(await setup.updateNotificationSetup('provider', 'BOOKING')).toBe(true);
  expect(last('update-notification-status')?.body).toEqual({
    notifications: {
      [String(booking.id)]: { notification: '1', sms: '1', email: '1' },
      [String(chatting.id)]: { notification: '1', email: '0' },
    },
  });
  expect(setup.provider.form.value?.topics.map((topic) => isOn(topic, 'email'))).toContain(false);
});

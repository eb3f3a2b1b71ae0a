import { ok, refuse } from '../answer.ts';
import { at } from '../clock.ts';
import { Paths } from '../service.ts';
import { checkPassword, rememberDevice, signOut, signedIn, switchedOff } from '../shared/sign-in.ts';
import { newId } from '../state.ts';
import { say } from '../words.ts';

export const customerAuth = new Paths('/api/v1/customer');
const { get, post } = customerAuth;

post('/auth/login', (ask) => {
  const account = checkPassword(ask, ask.needed('email_or_phone'));
  return account.is_active ? signedIn(ask, account) : refuse(401, switchedOff);
});

post('/auth/logout', signOut);
post('/update/fcm-token', rememberDevice);

get('/auth/roles', ({ account, state }) => {
  const business = state.businessOf(account);
  return ok({
    is_provider: business?.status === 'approved',
    provider_status: business?.status ?? 'none',
    provider_id: business?.id ?? null,
  });
});

post('/auth/become-provider', (ask) => {
  const { account, state, now } = ask;
  if (state.businessOf(account)) refuse(400, say('আপনার আবেদন আগেই জমা আছে', 'You have already applied'));
  const latitude = ask.number('latitude');
  state.businesses.add({
    id: newId(),
    user_id: account.id,
    status: 'pending',
    company_name: ask.needed('company_name'),
    company_phone: ask.needed('company_phone'),
    company_email: ask.text('company_email') || account.email,
    company_address: ask.needed('company_address'),
    contact_person_name: ask.needed('contact_person_name'),
    contact_person_phone: ask.needed('contact_person_phone'),
    contact_person_email: ask.text('contact_person_email'),
    logo: '/assets/sample/provider-02.png',
    cover: '/assets/sample/banner-01.png',
    zone_id: ask.text('zone_id') || (state.zones.first(() => true)?.id ?? ''),
    place: latitude
      ? { latitude, longitude: ask.number('longitude') }
      : { latitude: 23.7808, longitude: 90.4168 },
    commission_status: 0,
    commission_percentage: 0,
    service_capacity_per_day: 10,
    verified_badge: 0,
    service_availability: 1,
    time_schedule: { start_time: '09:00:00', end_time: '18:00:00' },
    weekends: [],
    service_locations: ['customer'],
    level: 'new',
    account_type: 'individual',
    additional_data: [],
    created_at: at(now),
    updated_at: at(now),
  });
  account.identification_number = ask.text('identity_number') || null;
  return ok(null, 'default_store_200', say('আবেদন জমা হয়েছে', 'Your application has been received'));
});

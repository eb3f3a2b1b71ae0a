/*
 * Lets signed-in customers read and change their own account, delete it, apply for a corporate
 * account and read their notifications. The handlers change the account object in place, so there
 * is no separate step for saving.
 */
import { ok, refuse } from '../answer.ts';
import { at } from '../clock.ts';
import { meView } from '../records/me.ts';
import { Paths } from '../service.ts';
import { notificationsFor } from '../shared/notifications.ts';
import { changePassword, checkFree } from '../shared/sign-in.ts';
import { additionalValues, storedFile } from '../uploads.ts';
import { say } from '../words.ts';

export const customerAccount = new Paths('/api/v1/customer');
const { get, post, delete: remove } = customerAccount;

get('/info', (ask) => ok(meView(ask, ask.account)));

post('/update/profile', (ask) => {
  const { account } = ask;
  // Both checks come before the first assignment, so a phone or e-mail address that is refused
  // leaves the account as it was.
  const phone = checkFree(ask, 'phone', account);
  const email = checkFree(ask, 'email', account);
  if (ask.text('password') !== '') changePassword(ask);
  // A new phone or e-mail address loses its verification. An empty phone is ignored and the old
  // one stays.
  if (phone !== '' && phone !== account.phone) Object.assign(account, { phone, phone_verified_at: null });
  if (email !== account.email) Object.assign(account, { email, email_verified_at: null });
  account.first_name = ask.needed('first_name');
  account.last_name = ask.text('last_name');
  // Without a new upload, the old picture stays.
  account.picture = storedFile(ask, 'profile_image') ?? account.picture;
  const fields = ask.backend.configuration('customer').customer_additional_registration_form_fields;
  account.additional_data = additionalValues(ask, fields, account.additional_data);
  account.updated_at = at(ask.now);
  return ok(null, 'default_update_200');
});

remove('/remove-account', ({ account, state }) => {
  const open = ['pending', 'accepted', 'ongoing'];
  // This check must come first, because the deletions below would leave an open booking without
  // its customer.
  if (state.bookings.first((one) => one.customer_id === account.id && open.includes(one.booking_status))) {
    refuse(400, say('আগে চলমান বুকিং শেষ করুন', 'Please finish your open bookings first'));
  }
  // Posts without a booking are deleted, too, so that no provider makes an offer for them.
  for (const { id, customer_user_id, booking_id } of state.posts.all())
    if (customer_user_id === account.id && !booking_id) state.posts.delete(id);
  state.accounts.delete(account.id);
  return ok(null, 'default_delete_200');
});

get('/account/type', ({ account }) => ok(account.corporate));

post('/account/corporate-apply', (ask) => {
  // Empty optional fields are stored as null, and the note on an earlier application is cleared.
  // The status 'pending' puts the account on the control page's `corporate` list.
  Object.assign(ask.account.corporate, {
    corporate_status: 'pending',
    company_name: ask.needed('company_name'),
    company_address: ask.text('company_address') || null,
    trade_license_no: ask.text('trade_license_no') || null,
    bin_no: ask.text('bin_no') || null,
    corporate_note: null,
  });
  return ok(null, 'default_store_200', say('আবেদন জমা হয়েছে', 'Your application has been received'));
});

get('/notification', (ask) => notificationsFor(ask, 'customer', ask.account.id, ask.zone));

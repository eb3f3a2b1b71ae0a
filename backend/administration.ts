/*
 * Carries out the decisions an administrator takes about businesses, payments, withdrawals,
 * advertisements, corporate accounts and maintenance. Most methods find a row by its id, change it
 * in place in the backend's state, and then tell the person concerned through a notice. Booking,
 * chat and withdrawal rules are left to the imported functions, so that work is not repeated here.
 * The class keeps no data of its own besides the backend.
 */
import type { Backend } from './backend.ts';
import { at } from './clock.ts';
import { adminId } from './data/people.ts';
import { announce, bookingChanged, notify, type Notice } from './notify.ts';
import { countTransfer, tellCustomer } from './rules/bookings.ts';
import { channelOf, write } from './rules/chat.ts';
import { decideWithdrawal } from './rules/withdraw.ts';
import type { Account, Business, Table } from './state.ts';
import type { Advertisement } from './tables/catalogue.ts';
import type { Role } from './tables/chat.ts';
import { say, textIn } from './words.ts';

/** Actions of the marketplace's administration, for tests and for the page `/stand-in`. */
export class Administration {
  constructor(private readonly backend: Backend) {}

  /**
   * Stores any status, but only `approved` goes on to the owner's role and the notice; other
   * statuses change the business silently.
   */
  decideProvider(id: string, status: Business['status']) {
    const business = row(this.backend.state.businesses, id);
    business.status = status;
    const owner = row(this.backend.state.accounts, business.user_id);
    if (status !== 'approved') return;
    // Only a customer is raised to `provider-admin`; an owner with another type keeps it.
    if (owner.user_type === 'customer') owner.user_type = 'provider-admin';
    notify(this.backend, owner, 'provider-admin', {
      type: 'verified',
      title: say('আপনার ব্যবসা মঞ্জুর হয়েছে', 'Your business has been approved'),
      body: business.company_name,
    });
  }

  /** Confirms an offline payment, or denies it with a note. */
  decideOfflinePayment(bookingId: string, deniedNote = '') {
    // The note is also the switch: an empty one confirms the payment and counts the transfer, any
    // other text denies it.
    const booking = row(this.backend.state.bookings, bookingId);
    // Confirming stores null, which also clears the note of an earlier denial.
    booking.offline_payment_denied_note = deniedNote || null;
    if (deniedNote) tellCustomer(this.backend, booking, say('টাকা পাওয়া যায়নি', 'Your payment was denied'));
    else countTransfer(this.backend, booking);
    // Runs for both outcomes, after the note and the transfer are settled, so that it reports the
    // booking's new state.
    bookingChanged(this.backend, booking);
  }

  /**
   * The call inside reaches the imported function, not this method, which would need `this.`. It
   * gets the row itself and `adminId` as the one who decides.
   */
  decideWithdrawal(id: string, status: 'approved' | 'denied' | 'settled') {
    decideWithdrawal(this.backend, row(this.backend.state.withdrawals, id), status, adminId);
  }

  decideAdvertisement(id: string, status: Advertisement['status'], note = '') {
    const ad = row(this.backend.state.advertisements, id);
    Object.assign(ad, { status, additional_note: note || null, updated_at: at(this.backend.now()) });
    // An advertisement names only its business, so the person to notify is found in two steps:
    // `provider_id`, then the business's `user_id`.
    const business = row(this.backend.state.businesses, ad.provider_id);
    notify(this.backend, this.backend.state.accounts.get(business.user_id), 'provider-admin', {
      type: 'advertisement',
      title: say('বিজ্ঞাপনের অবস্থা বদলেছে', 'Your advertisement has been reviewed'),
      body: ad.titles.default ?? '',
      advertisement_id: ad.id,
    });
  }

  /** Approves or rejects the application of a customer or a business for a corporate account. */
  decideCorporate(id: string, status: 'approved' | 'rejected', note = '') {
    const { state } = this.backend;
    const business = state.businesses.get(id);
    // The id may belong to a business or to an account. Businesses are tried first; if none
    // matches, it must be an account's id, or `row` throws.
    const account = business ? row(state.accounts, business.user_id) : row(state.accounts, id);
    // For a customer `business?.crm` is undefined, so the answer goes into `account.corporate`
    // instead. A rejection also sets `customer_type` back to `normal`.
    Object.assign(business?.crm ?? account.corporate, {
      corporate_status: status,
      corporate_note: note || null,
      customer_type: status === 'approved' ? 'corporate' : 'normal',
    });
    notify(this.backend, account, business ? 'provider-admin' : 'customer', {
      type: 'crm',
      crm_type: 'corporate',
      title: say('আপনার আবেদনের উত্তর এসেছে', 'Your application has been answered'),
      body: status === 'approved' ? say('মঞ্জুর', 'Approved') : say('মঞ্জুর হয়নি', 'Not approved'),
    });
  }

  /** Sends a message from the administration to an account. */
  write(account: Account, role: Role, message: string) {
    // The message is written to the channel between the two before the notice goes out, since the
    // notice carries the channel's id for the app to open.
    const channel = channelOf(
      this.backend,
      { user_id: account.id, role },
      { user_id: adminId, role: 'super-admin' },
    );
    write(this.backend, channel, adminId, { message });
    notify(this.backend, account, role, {
      type: 'chatting',
      title: say('Morvane সাপোর্ট', 'Morvane Support'),
      body: message,
      channel_id: channel.id,
      user_name: 'Morvane Support',
      user_image: '',
      user_phone: '',
      user_type: role === 'provider-serviceman' ? 'supper-admin' : 'super-admin',
    });
  }

  announce(topic: string, notice: Notice) {
    announce(this.backend, topic, notice);
  }

  /**
   * Sends one push per device token, with the text chosen once in the account's language, and only
   * then marks the account inactive. Without devices only the mark is set.
   */
  switchOff(account: Account) {
    const why = say('আপনার অ্যাকাউন্ট বন্ধ করা হয়েছে', 'Your account has been switched off');
    const told = { type: 'logout', title: 'Morvane', body: textIn(account.language, why) };
    for (const token of this.backend.devicesOf(account)) this.backend.push(told, { token });
    account.is_active = 0;
  }

  maintain(on: boolean) {
    // The changes are made on the object that `configuration` returns and are not written back, so
    // they rely on it being the one the backend keeps.
    const { maintenance } = this.backend.configuration('customer');
    maintenance.maintenance_status = on ? 1 : 0;
    // All four apps are switched together, though the settings and the announcement both belong to
    // `customer`. The announcement goes out when maintenance ends, too.
    for (const app of ['mobile_app', 'web_app', 'provider_app', 'serviceman_app'] as const) {
      maintenance.selected_maintenance_system[app] = on ? 1 : 0;
    }
    announce(this.backend, 'customer', {
      type: 'maintenance',
      title: maintenance.maintenance_messages.maintenance_message,
      body: maintenance.maintenance_messages.message_body,
    });
  }
}

/**
 * Turns a missing id into an error at once, so callers can change the row they get without
 * checking it.
 */
function row<Row extends { id: string }>(table: Table<Row>, id: string): Row {
  const found = table.get(id);
  if (!found) throw new Error(`There is no such row: ${id}`);
  return found;
}

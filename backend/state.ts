import { randomUUID } from 'node:crypto';

import { sampleId } from './data/ids.ts';
import type * as Bookings from './tables/bookings.ts';
import type * as Catalogue from './tables/catalogue.ts';
import type * as Chat from './tables/chat.ts';
import type * as Crm from './tables/crm.ts';
import type * as Money from './tables/money.ts';
import type { Account, Business, Serviceman, Zone } from './tables/people.ts';
import type { Text } from './words.ts';

export type * from './tables/people.ts';

/** Rows by their id. */
export class Table<Row extends { id: string | number }> extends Map<Row['id'], Row> {
  add(row: Row): Row {
    this.set(row.id, row);
    return row;
  }

  all(test: (row: Row) => boolean = () => true): Row[] {
    const rows: Row[] = [];
    for (const row of this.values()) if (test(row)) rows.push(row);
    return rows;
  }

  first(test: (row: Row) => boolean): Row | undefined {
    for (const row of this.values()) if (test(row)) return row;
    return undefined;
  }
}

let sampleCount: number | undefined;

export const newId = () => (sampleCount === undefined ? randomUUID() : sampleId('row', ++sampleCount));

/** Gives the rows that `build` creates the same ids at every start, so that open pages survive a restart. */
export function withSampleIds(build: () => void) {
  sampleCount = 0;
  try {
    build();
  } finally {
    sampleCount = undefined;
  }
}

const noBenefits: Money.PlanBenefits = {
  discount: { status: 0, discount: 0, up_to_amount: 0, min_order_status: 0, min_order_amount: 0 },
  coupon: { status: 0 },
  service_fee: {
    status: 0,
    type: '',
    label: '',
    discount_percent: 0,
    min_booking_status: 0,
    min_booking_amount: 0,
  },
};

/** All data of the marketplace, in memory. */
export class State {
  readonly zones = new Table<Zone>();
  readonly accounts = new Table<Account>();
  readonly businesses = new Table<Business>();
  readonly servicemen = new Table<Serviceman>();

  readonly categories = new Table<Catalogue.Category>();
  readonly services = new Table<Catalogue.Service>();
  readonly discounts = new Table<Catalogue.Discount>();
  readonly coupons = new Table<Catalogue.Coupon>();
  readonly campaigns = new Table<Catalogue.Campaign>();
  readonly banners = new Table<Catalogue.Banner>();
  readonly reviews = new Table<Catalogue.Review>();
  readonly subscribed = new Table<Catalogue.Subscribed>();
  readonly serviceRequests = new Table<Catalogue.ServiceRequest>();
  readonly advertisements = new Table<Catalogue.Advertisement>();

  readonly addresses = new Table<Bookings.Address>();
  /** Carts by the id of their account or guest. */
  readonly carts = new Map<string, Bookings.Cart>();
  readonly bookings = new Table<Bookings.Booking>();
  readonly extras = new Table<Bookings.Extra>();
  readonly addons = new Table<Bookings.Addon>();
  readonly posts = new Table<Bookings.Post>();
  readonly bids = new Table<Bookings.Bid>();

  readonly channels = new Table<Chat.Channel>();
  readonly messages = new Table<Chat.Message>();
  readonly offers = new Table<Chat.Offer>();
  readonly notifications = new Table<Chat.Notification>();

  readonly movements = new Table<Money.Movement>();
  readonly offlineMethods = new Table<Money.OfflineMethod>();
  readonly bonuses = new Table<Money.Bonus>();
  readonly customerPlans = new Table<Money.CustomerPlan>();
  readonly customerSubscriptions = new Table<Money.CustomerSubscription>();
  readonly packages = new Table<Money.Package>();
  readonly packageSubscriptions = new Table<Money.PackageSubscription>();
  readonly packageTransactions = new Table<Money.PackageTransaction>();
  readonly withdrawMethods = new Table<Money.WithdrawMethod>();
  readonly savedAccounts = new Table<Money.SavedAccount>();
  readonly withdrawals = new Table<Money.Withdrawal>();
  readonly bankDetails = new Table<Money.BankDetails>();
  readonly splits = new Table<Money.Split>();
  readonly paymentOrders = new Table<Money.PaymentOrder>();

  readonly crmCustomers = new Table<Crm.CrmCustomer>();
  readonly crmTags = new Table<Crm.CrmTag>();
  readonly crmNotes = new Table<Crm.CrmNote>();
  readonly followUps = new Table<Crm.FollowUp>();
  readonly crmJobs = new Table<Crm.CrmJob>();
  readonly crmInvoices = new Table<Crm.CrmInvoice>();
  readonly crmServices = new Table<Crm.CrmService>();
  readonly crmPackages = new Table<Crm.CrmPackage>();

  planBenefits: Money.PlanBenefits = noBenefits;
  planFaqs: { id: string; question: Text; answer: Text; priority: number }[] = [];

  /** The provider's share of each kind of reduction, in percent. */
  promotionalCosts = { discount: 50, campaign: 40, coupon: 0 };

  /** Uploaded files by their path. */
  readonly files = new Map<string, File>();
  /** Bookings that were paid on a payment page, by transaction. */
  readonly digitalPayments = new Map<
    string,
    {
      booking_id: string;
      booking_repeat_id: string | null;
      new_user_phone: string | null;
      login_token: string | null;
    }
  >();
  readonly paidPages = new Map<string, string>();
  readonly newsletter = new Set<string>();
  /** Devices that get the pushes, by the token of their sign-in. */
  readonly devices = new Map<string, string>();
  /** Tokens that were signed out individually. */
  readonly endedTokens = new Set<string>();
  private lastNumber = 200_000;

  /** Returns the next readable number, such as that of a review or an address. */
  nextNumber() {
    return ++this.lastNumber;
  }

  accountBy(identity: string): Account | undefined {
    const phone = phoneDigits(identity);
    const isIts = (account: Account) =>
      identity.includes('@')
        ? account.email.toLowerCase() === identity.trim().toLowerCase()
        : phone !== '' && phoneDigits(account.phone) === phone;
    return this.accounts.first((account) => isIts(account) && !this.isRemoved(account));
  }

  /**
   * Checks whether an account belongs to a removed serviceman. Old bookings still show his name, but his
   * phone and e-mail address can be used again.
   */
  private isRemoved({ id }: Account) {
    return this.servicemen.first((man) => man.user_id === id && man.deleted_at !== null) !== undefined;
  }

  businessOf(account: Account): Business | undefined {
    return this.businesses.first((business) => business.user_id === account.id);
  }

  servicemanOf(account: Account): Serviceman | undefined {
    return this.servicemen.first((serviceman) => serviceman.user_id === account.id && !serviceman.deleted_at);
  }
}

/** Returns the digits of a phone number with its country code, however it was typed. */
export function phoneDigits(phone: string) {
  return phone.replace(/\D/g, '').replace(/^(00)?(880?)?0?(?=1\d{9}$)/, '880');
}

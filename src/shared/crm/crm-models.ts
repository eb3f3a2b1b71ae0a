import {
  amount,
  arranged,
  firstOf,
  flag,
  flag01,
  integer,
  isObject,
  many,
  objectIn,
  type Of,
  one,
  orElse,
  type Reader,
  record,
  text,
} from '#/shared/records/record';
import type { WordAfter } from '#/ui/texts';

import { crmDay, crmTime } from './crm-clock';

export type CrmStatusWord = WordAfter<'crm_status_'>;

/** Statuses of a job, in the order in which it goes through them. */
export const jobSteps = [
  'pending',
  'processing',
  'on_the_way',
  'ongoing',
  'completed',
] as const satisfies readonly CrmStatusWord[];
export const leadStatuses = ['new', 'contacted', 'quoted', 'won', 'lost'] as const;
export const customerStages = ['lead', 'customer', 'inactive'] as const;
export const customerSources = [
  'manual',
  'marketplace',
  'chat',
  'referral',
  'phone',
  'walk_in',
  'facebook',
  'other',
] as const;
export const noteTypes = ['note', 'instruction', 'call', 'follow_up'] as const;
export const followUpChannels = ['call', 'visit', 'message', 'other'] as const;
export const invoiceStatuses = [
  'draft',
  'unpaid',
  'partial',
  'paid',
  'void',
] as const satisfies readonly CrmStatusWord[];
export const paymentMethods = ['cash', 'bkash', 'nagad', 'rocket', 'bank', 'card', 'other'] as const;
export const sendChannels = ['whatsapp', 'sms_device', 'email'] as const;
export type SendChannel = (typeof sendChannels)[number];

/** Returns the object, or `undefined` if none of its fields has a value. */
const unlessEmpty = (json: Readonly<Record<string, unknown>>) =>
  firstOf(...Object.values(json)) === undefined ? undefined : json;

export const CrmTag = record({ id: text, name: text, color: orElse('#3B82F6', text), isDefault: flag });
export type CrmTag = Of<typeof CrmTag>;

export const CrmNote = record({
  id: text,
  body: text,
  type: orElse('note', text),
  isPinned: flag,
  createdAt: crmTime,
});
export type CrmNote = Of<typeof CrmNote>;

export const CrmFollowUp = arranged(
  record({
    id: text,
    customerId: text,
    customer: one(record({ id: text, name: text, phone: text })),
    dueAt: crmTime,
    channel: orElse('call', text),
    note: text,
    doneAt: crmTime,
  }),
  (json) => {
    const customer = objectIn(json.customer);
    return {
      customer_id: firstOf(json.customer_id, customer.id),
      customer: unlessEmpty({ ...customer, name: firstOf(customer.name, json.customer_name) }),
    };
  },
);
export type CrmFollowUp = Of<typeof CrmFollowUp>;

/** A customer, or a lead who may become one. */
export const CrmCustomer = arranged(
  record({
    id: text,
    name: text,
    phone: text,
    email: text,
    address: text,
    area: text,
    /** "normal" or "corporate". */
    customerType: orElse('normal', text),
    companyName: text,
    stage: orElse('customer', text),
    source: orElse('manual', text),
    leadStatus: text,
    stats: one(
      record({
        lastServiceAt: crmTime,
        totalJobs: integer,
        completedJobs: integer,
        totalSpent: amount,
        totalDue: amount,
      }),
    ),
    tags: many(CrmTag),
    pinnedNotes: many(CrmNote),
    upcomingFollowUps: many(CrmFollowUp),
    /** The customer's own account in the app, if there is one. */
    linkedUser: one(record({ id: text })),
  }),
  // In lists, the server sends the statistics as fields of the customer instead of in `stats`.
  (json) => {
    const stats = objectIn(json.stats);
    const names = ['last_service_at', 'total_jobs', 'total_spent', 'total_due'];
    const found = names.map((name) => [name, firstOf(stats[name], json[name])]);
    return { stats: { ...stats, ...Object.fromEntries(found) } };
  },
);
export type CrmCustomer = Of<typeof CrmCustomer>;

/**
 * An item of a job or an invoice. An item from the provider's catalogue has the id of its service or package.
 */
export const CrmLine = record({
  crmServiceId: text,
  crmPackageId: text,
  name: text,
  quantity: orElse(1, amount),
  unitPrice: amount,
});
export type CrmLine = Of<typeof CrmLine>;

/**
 * Amounts that the server has calculated. While the user edits a form, `crmTotals` calculates them in the
 * app.
 */
const figures = {
  subtotal: amount,
  /** "none", "flat" or "percent". */
  discountType: text,
  discountValue: amount,
  discountAmount: amount,
  taxPercent: amount,
  taxAmount: amount,
  total: amount,
};

const Instruction = record({ body: text });
/**
 * Reads a provider's instruction about a customer, such as "Ring twice". The server may also send it as plain
 * text.
 */
const instruction: Reader<Of<typeof Instruction>> = {
  ...Instruction,
  read: (value) => Instruction.read(typeof value === 'string' ? { body: value } : value),
};

export const CrmJob = arranged(
  record({
    ...figures,
    id: text,
    jobNo: text,
    title: text,
    /** One of `jobSteps`, or "canceled". */
    status: orElse('pending', text),
    customer: one(CrmCustomer),
    scheduledAt: crmTime,
    durationMinutes: integer,
    address: text,
    servicemanId: text,
    servicemanName: text,
    serviceman: one(record({ user: one(record({ isActive: flag01 })) })),
    /** "manual", or "offer" if the customer has accepted a price offer in a chat. */
    source: orElse('manual', text),
    /** `note` is for the provider, `customerNote` for the customer. */
    note: text,
    customerNote: text,
    items: many(CrmLine),
    statusLogs: many(record({ status: text, changedByType: text, note: text, createdAt: crmTime })),
    invoice: one(record({ id: text, invoiceNo: text, status: text, total: amount })),
    /** Instructions about the customer, which only the serviceman's app gets. */
    pinnedInstructions: many(instruction),
  }),
  (json) => {
    const customer = objectIn(json.customer);
    return {
      customer: unlessEmpty({
        ...customer,
        name: firstOf(customer.name, json.customer_name),
        phone: firstOf(customer.phone, json.customer_phone),
        address: firstOf(customer.address, json.customer_address),
      }),
      pinned_instructions: firstOf(
        json.pinned_instructions,
        json.pinned_notes,
        customer.pinned_notes,
        customer.pinned_instructions,
      ),
      serviceman_name: nameOf(json.serviceman) || json.serviceman_name,
    };
  },
);
export type CrmJob = Of<typeof CrmJob>;

/** Returns a serviceman's name, which is in the `user` object or beside it. */
function nameOf(serviceman: unknown) {
  const worker = objectIn(serviceman);
  const { first_name, last_name } = isObject(worker.user) ? worker.user : worker;
  const names = [first_name, last_name].map((name) => text.read(name) ?? '');
  return names.join(' ').trim() || text.read(worker.name);
}

export const CrmPayment = record({
  id: text,
  amount,
  method: orElse('cash', text),
  reference: text,
  paidAt: crmTime,
});
export type CrmPayment = Of<typeof CrmPayment>;

export const CrmInvoice = record({
  ...figures,
  id: text,
  invoiceNo: text,
  customer: one(CrmCustomer),
  jobId: text,
  issueDate: crmDay,
  dueDate: crmDay,
  paidAmount: amount,
  dueAmount: amount,
  status: orElse('unpaid', text),
  notes: text,
  /** Link to the invoice for the customer. */
  shareUrl: text,
  printUrl: text,
  items: many(CrmLine),
  payments: many(CrmPayment),
});
export type CrmInvoice = Of<typeof CrmInvoice>;

export const CrmService = record({
  id: text,
  name: text,
  description: text,
  unit: text,
  price: amount,
  taxPercent: amount,
  isActive: orElse(true, flag),
});
export type CrmService = Of<typeof CrmService>;

export const CrmPackage = record({
  id: text,
  name: text,
  description: text,
  price: amount,
  isActive: orElse(true, flag),
  items: many(
    record({ crmServiceId: text, quantity: orElse(1, integer), service: one(record({ name: text })) }),
  ),
});
export type CrmPackage = Of<typeof CrmPackage>;

const both = one(record({ en: text, bn: text }));
/** A message to customers, with placeholders such as {customer_name}. */
export const CrmTemplate = arranged(
  record({ key: text, name: both, subject: both, body: both }),
  ({ key, template, ...json }) => {
    const languagesOf = (name: string) =>
      isObject(json[name])
        ? json[name]
        : { en: firstOf(json[`${name}_en`], json[name]), bn: firstOf(json[`${name}_bn`], json[name]) };
    return {
      key: firstOf(key, template),
      name: languagesOf('name'),
      subject: languagesOf('subject'),
      body: languagesOf('body'),
    };
  },
);
export type CrmTemplate = Of<typeof CrmTemplate>;

/** An entry of the calendar: a CRM job, or a booking that was made through Morvane. */
export const CrmCalendarItem = record({
  id: text,
  kind: orElse('crm_job', text),
  title: text,
  customerName: text,
  scheduledAt: crmTime,
  status: text,
  servicemanName: text,
});
export type CrmCalendarItem = Of<typeof CrmCalendarItem>;

export const CrmHistoryItem = record({
  type: text,
  id: text,
  title: text,
  amount,
  status: text,
  at: crmTime,
});
export type CrmHistoryItem = Of<typeof CrmHistoryItem>;

export const CrmDashboard = record({
  revenue: one(record({ crmCollected: amount, marketplaceEarning: amount, total: amount })),
  dueTotal: amount,
  invoicesUnpaidCount: integer,
  followUpsDueToday: integer,
  jobs: one(record({ total: integer, completed: integer, pending: integer })),
  customers: one(record({ total: integer, newInPeriod: integer, leadsOpen: integer })),
  rating: one(record({ average: amount, count: integer })),
  chart: many(record({ label: text, crm: amount, marketplace: amount })),
  topCustomers: many(record({ id: text, name: text, totalSpent: amount })),
});
export type CrmDashboard = Of<typeof CrmDashboard>;

export const CrmAccount = record({
  /** "individual" or "corporate". */
  accountType: orElse('individual', text),
  /** "none", "pending", "approved" or "rejected". */
  corporateStatus: orElse('none', text),
  companyName: text,
  tradeLicenseNo: text,
  binNo: text,
  corporateNote: text,
  /** 0 for no limit. */
  servicemanLimit: integer,
  servicemanCount: integer,
});
export type CrmAccount = Of<typeof CrmAccount>;

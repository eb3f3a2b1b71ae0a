import { amount, flag, integer, many, type Of, one, record, text } from '#/shared/records/record';

import { crmDay, crmTime } from './crm-clock';

/** The steps of a job, in their order. */
export const jobSteps = ['pending', 'processing', 'on_the_way', 'ongoing', 'completed'] as const;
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
export const invoiceStatuses = ['draft', 'unpaid', 'partial', 'paid', 'void'] as const;
export const paymentMethods = ['cash', 'bkash', 'nagad', 'rocket', 'bank', 'card', 'other'] as const;
export const sendChannels = ['whatsapp', 'sms_device', 'email'] as const;
export type SendChannel = (typeof sendChannels)[number];

export const CrmTag = record({ id: text, name: text, color: text, isDefault: flag });
export type CrmTag = Of<typeof CrmTag>;

export const CrmNote = record({ id: text, body: text, type: text, isPinned: flag, createdAt: crmTime });
export type CrmNote = Of<typeof CrmNote>;

export const CrmFollowUp = record({
  id: text,
  customerId: text,
  customer: one(record({ id: text, name: text, phone: text })),
  dueAt: crmTime,
  channel: text,
  note: text,
  doneAt: crmTime,
});
export type CrmFollowUp = Of<typeof CrmFollowUp>;

/** A customer, or a lead who may become one. */
export const CrmCustomer = record({
  id: text,
  name: text,
  phone: text,
  email: text,
  address: text,
  area: text,
  /** "normal" or "corporate". */
  customerType: text,
  companyName: text,
  stage: text,
  source: text,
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
  /** There for who has an account in the app. */
  linkedUser: one(record({ id: text })),
});
export type CrmCustomer = Of<typeof CrmCustomer>;

/** What is done, and what it costs. From the catalogue, it keeps the id that it has there. */
export const CrmLine = record({
  crmServiceId: text,
  crmPackageId: text,
  name: text,
  quantity: amount,
  unitPrice: amount,
});
export type CrmLine = Of<typeof CrmLine>;

/** As the server reckons them; only forms count by themselves. */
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

export const CrmJob = record({
  ...figures,
  id: text,
  jobNo: text,
  title: text,
  /** One of the steps, or "canceled". */
  status: text,
  customer: one(CrmCustomer),
  scheduledAt: crmTime,
  durationMinutes: integer,
  address: text,
  servicemanId: text,
  servicemanName: text,
  /** "manual", or "offer" when it was agreed in a chat. */
  source: text,
  /** The provider's own, and the one meant for the customer. */
  note: text,
  customerNote: text,
  items: many(CrmLine),
  statusLogs: many(record({ status: text, changedByType: text, note: text, createdAt: crmTime })),
  invoice: one(record({ id: text, invoiceNo: text, status: text, total: amount })),
  /** Only the serviceman's side: what to know of the customer. */
  pinnedInstructions: many(record({ body: text })),
});
export type CrmJob = Of<typeof CrmJob>;

export const CrmPayment = record({ id: text, amount, method: text, reference: text, paidAt: crmTime });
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
  status: text,
  notes: text,
  /** For the customer, and for the printer. */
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
  isActive: flag,
});
export type CrmService = Of<typeof CrmService>;

export const CrmPackage = record({
  id: text,
  name: text,
  description: text,
  price: amount,
  isActive: flag,
  items: many(record({ crmServiceId: text, quantity: integer, service: one(record({ name: text })) })),
});
export type CrmPackage = Of<typeof CrmPackage>;

const both = one(record({ en: text, bn: text }));
/** A message to send, with places for names: {customer_name}. */
export const CrmTemplate = record({ key: text, name: both, subject: both, body: both });
export type CrmTemplate = Of<typeof CrmTemplate>;

/** A job of the CRM or a booking of the marketplace, in the calendar. */
export const CrmCalendarItem = record({
  id: text,
  kind: text,
  title: text,
  customerName: text,
  scheduledAt: crmTime,
  status: text,
  servicemanName: text,
});
export type CrmCalendarItem = Of<typeof CrmCalendarItem>;

/** Something that has happened with a customer. */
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
  accountType: text,
  /** "none", "pending", "approved" or "rejected". */
  corporateStatus: text,
  companyName: text,
  tradeLicenseNo: text,
  binNo: text,
  corporateNote: text,
  /** 0 for no limit. */
  servicemanLimit: integer,
  servicemanCount: integer,
});
export type CrmAccount = Of<typeof CrmAccount>;

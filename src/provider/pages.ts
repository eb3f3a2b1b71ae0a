import { begunHere } from '#/shared/auth/begun-here';
import { ForgetPasswordBody } from '#/shared/auth/code-use';
import { ServiceAddress } from '#/shared/booking/booking-model';
import { HtmlType } from '#/shared/html/html-type';
import { imagePages } from '#/shared/images/image-pages';
import { paymentResultPath } from '#/shared/payment/payment-note';
import { coordinates } from '#/shared/records/coordinates';
import { as, flag, integer, oneOf, record, text } from '#/shared/records/record';
import { carried, needed, page } from '#/ui/page';

import { forPlan } from './feature/subscription/for-plan';
import { forGuests, forProviders } from './guards';

const businessPage = (key: string) => async () => ({
  default: (await import('#/shared/html/html-viewer-screen')).htmlViewer(key),
});

const here = { guard: forProviders };
const from = { fromPage: text };

/** All pages of the provider's app. A page, called with its values, gives its address. */
export const pages = {
  // Start
  root: page('/', { pageIndex: integer }, () => import('./feature/bottom-nav/bottom-nav-screen'), here),
  language: page('/language', from, () => import('#/shared/language/language-screen')),
  preferences: page('/preferences', {}, () => import('./feature/account/preferences-screen'), here),
  maintenance: page('/maintenance', {}, () => import('#/mode/maintenance-screen'), { alone: true }),
  update: page('/update', { update: needed(text) }, () => import('#/shared/start/update-screen'), {
    alone: true,
  }),

  // Signing in
  signIn: page('/sign-in', { page: text }, () => import('./feature/auth/sign-in-screen'), {
    guard: forGuests,
  }),
  signUp: page('/sign-up', {}, () => import('./feature/join/join-screen'), { guard: forGuests }),
  pickPlace: page(
    '/pick-map',
    { start: carried(record({ ...coordinates, address: text })), of: oneOf('business', 'customer') },
    () => import('./feature/map/pick-place-screen'),
  ),
  sendOtp: page('/send-otp', {}, () => import('#/mode/forgot-password-screen')),
  verification: page(
    '/verification',
    {
      identity: needed(text),
      kind: needed(as('identity_type', oneOf('phone', 'email'))),
      session: carried(text),
    },
    () => import('#/mode/verification-screen'),
    { guard: begunHere },
  ),
  changePassword: page(
    '/change-password',
    { proof: carried(ForgetPasswordBody) },
    () => import('#/mode/new-password-screen'),
  ),

  // Texts of the business
  termsAndConditions: page('/terms-and-conditions', {}, businessPage(HtmlType.termsAndCondition)),
  aboutUs: page('/about-us', {}, businessPage(HtmlType.aboutUs)),
  privacyPolicy: page('/privacy-policy', {}, businessPage(HtmlType.privacyPolicy)),
  cancellationPolicy: page('/cancellation-policy', {}, businessPage(HtmlType.cancellationPolicy)),
  refundPolicy: page('/refund-policy', {}, businessPage(HtmlType.refundPolicy)),
  businessPages: page('/business-pages', { page: text }, () => import('#/shared/html/business-pages-screen')),
  support: page('/help-and-support', {}, () => import('#/shared/support/support-screen')),

  // Bookings
  bookingDetails: page(
    '/booking-details',
    { bookingId: as('booking_id', text), subBookingId: as('sub_booking_id', text), ...from },
    () => import('./feature/booking/booking-details-screen'),
    here,
  ),
  repeatBookingDetails: page(
    '/repeat-booking-details',
    { bookingId: needed(as('booking_id', text)), ...from },
    () => import('./feature/booking/repeat-booking-details-screen'),
    here,
  ),
  editBooking: page(
    '/edit-booking',
    { kind: needed(oneOf('regular', 'series', 'occurrence')), id: needed(text) },
    () => import('./feature/booking/edit-booking-screen'),
    here,
  ),
  servicePlace: page(
    '/service-place',
    { kind: needed(oneOf('regular', 'series', 'occurrence')), id: needed(text) },
    () => import('./feature/booking/service-place-screen'),
    here,
  ),
  customerAddress: page(
    '/customer-address',
    { address: carried(ServiceAddress) },
    () => import('./feature/booking/customer-address-screen'),
    here,
  ),
  bookingCalendar: page(
    '/booking-calendar',
    {},
    () => import('./feature/calendar/booking-calendar-screen'),
    here,
  ),

  // Posts and chat
  customerRequests: page(
    '/customer-requests',
    { fromNotification: text },
    () => import('./feature/post/customer-request-list-screen'),
    here,
  ),
  customerRequest: page(
    '/customer-request-details',
    { postId: needed(text) },
    () => import('./feature/post/customer-post-details-screen'),
    here,
  ),
  placeOffer: page(
    '/place-offer',
    { postId: needed(text) },
    forPlan('bidding', () => import('./feature/post/provider-offer-screen')),
    here,
  ),
  chats: page(
    '/chat-inbox',
    { fromNotification: text },
    () => import('#/shared/chat/conversation-list-screen'),
    here,
  ),
  chat: page(
    '/chat-screen',
    { channelId: as('channelID', text), fromNotification: text },
    () => import('#/shared/chat/conversation-details-screen'),
    here,
  ),

  // What the business offers, and who works for it
  allServices: page(
    '/all-services',
    { showTutorial: flag },
    () => import('./feature/catalogue/all-services-screen'),
    here,
  ),
  services: page(
    '/services',
    { id: needed(text), categoryId: needed(text), name: carried(text), ...from },
    () => import('./feature/catalogue/services-screen'),
    here,
  ),
  service: page(
    '/service-details',
    { id: needed(text) },
    () => import('./feature/catalogue/service-details-screen'),
    here,
  ),
  mySubscription: page('/my-subscription', {}, () => import('./feature/catalogue/my-services-screen'), here),
  suggestService: page(
    '/suggest-service',
    {},
    forPlan('service_request', () => import('#/shared/suggestion/suggest-service-screen')),
    here,
  ),
  suggestedServices: page(
    '/suggest-service-list',
    {},
    () => import('#/shared/suggestion/suggested-service-list-screen'),
    here,
  ),
  servicemen: page(
    '/serviceManSetup',
    {},
    () => import('./feature/servicemen/serviceman-setup-screen'),
    here,
  ),
  serviceman: page(
    '/serviceman-details',
    { id: needed(text), fromDashboard: flag },
    () => import('./feature/servicemen/serviceman-details-screen'),
    here,
  ),
  addServiceman: page(
    '/addNewServicemanScreen',
    { id: text },
    () => import('./feature/servicemen/add-serviceman-screen'),
    here,
  ),
  reviews: page(
    '/reviews',
    {},
    forPlan('review', () => import('./feature/review/provider-review-screen')),
    here,
  ),
  reviewReply: page(
    '/review-reply',
    { id: needed(text), serviceId: needed(text) },
    () => import('./feature/review/review-reply-screen'),
    here,
  ),

  // Account
  profile: page('/profile', {}, () => import('./feature/profile/profile-screen'), here),
  profileInformation: page(
    '/profile-information',
    {},
    () => import('./feature/profile/sign-in-and-password-screen'),
    here,
  ),
  publicProfile: page('/public-profile', {}, () => import('./feature/profile/public-profile-screen'), here),
  businessSettings: page(
    '/business-settings',
    { tab: text },
    () => import('./feature/settings/business-setting-screen'),
    here,
  ),
  notifications: page('/notification', {}, () => import('#/shared/notification/notification-screen'), here),
  notificationSettings: page(
    '/notification-screen',
    {},
    () => import('./feature/settings/notification-settings-screen'),
    here,
  ),

  // Money
  paymentResult: page(
    paymentResultPath,
    { flag: text, token: text },
    () => import('#/shared/payment/payment-result-screen'),
  ),
  earnings: page('/earnings', {}, () => import('./feature/account/earnings-screen'), here),
  accountInformation: page(
    '/account-information',
    {},
    () => import('./feature/profile/balance-screen'),
    here,
  ),
  bankInformation: page('/bank-info', {}, () => import('./feature/profile/bank-information-screen'), here),
  paymentInformation: page(
    '/payment-information',
    {},
    () => import('./feature/withdrawal/payout-accounts-screen'),
    here,
  ),
  addPaymentInformation: page(
    '/add-payment-information',
    { id: as('method_id', text) },
    () => import('./feature/withdrawal/payout-account-screen'),
    here,
  ),
  transactions: page(
    '/transactions',
    { page: text },
    () => import('./feature/withdrawal/withdrawals-screen'),
    here,
  ),
  requestWithdrawal: page(
    '/request-withdrawal',
    {},
    () => import('./feature/withdrawal/withdraw-request-screen'),
    here,
  ),
  reports: page(
    '/reporting',
    { page: text },
    forPlan('reports_&_analytics', () => import('./feature/report/report-menu-screen')),
    here,
  ),
  transactionReport: page(
    '/transaction-report',
    {},
    forPlan('reports_&_analytics', () => import('./feature/report/transaction-report-screen')),
    here,
  ),
  businessReport: page(
    '/business-report',
    {},
    forPlan('reports_&_analytics', () => import('./feature/report/business-report-screen')),
    here,
  ),
  bookingReport: page(
    '/booking-report',
    {},
    forPlan('reports_&_analytics', () => import('./feature/report/booking-report-screen')),
    here,
  ),
  reportFilter: page(
    '/report-filter',
    { report: needed(oneOf('transaction', 'business', 'booking')) },
    forPlan('reports_&_analytics', () => import('./feature/report/report-filter-screen')),
    here,
  ),

  // Plans and advertisements
  businessPlan: page('/business-plan', {}, () => import('./feature/subscription/business-plan-screen'), here),
  advertisements: page(
    '/advertisement-list',
    {},
    forPlan('advertisement', () => import('./feature/advertisement/advertisement-list-screen')),
    here,
  ),
  advertisement: page(
    '/advertisement-details',
    { advertisementId: needed(text), fromNotification: text },
    () => import('./feature/advertisement/advertisement-details-screen'),
    here,
  ),
  createAdvertisement: page(
    '/create-advertisement',
    { id: text, isCopy: flag },
    forPlan('advertisement', () => import('./feature/advertisement/create-advertisement-screen')),
    here,
  ),

  // CRM
  crm: page('/crm', {}, () => import('./feature/crm/home/crm-home-screen'), here),
  crmCalendar: page('/crm-calendar', {}, () => import('./feature/crm/home/crm-calendar-screen'), here),
  crmCustomers: page('/crm-customers', {}, () => import('./feature/crm/people/customers-screen'), here),
  crmLeads: page('/crm-leads', {}, () => import('./feature/crm/people/leads-screen'), here),
  crmCustomer: page(
    '/crm-customer',
    { id: needed(text) },
    () => import('./feature/crm/people/customer-screen'),
    here,
  ),
  crmCustomerForm: page(
    '/crm-customer-form',
    { id: text, stage: text },
    () => import('./feature/crm/people/customer-form-screen'),
    here,
  ),
  crmFollowUps: page('/crm-follow-ups', {}, () => import('./feature/crm/people/follow-ups-screen'), here),
  crmTags: page('/crm-tags', {}, () => import('./feature/crm/people/tags-screen'), here),
  crmJobs: page('/crm-jobs', { status: text }, () => import('./feature/crm/jobs/jobs-screen'), here),
  crmJob: page('/crm-job', { id: needed(text) }, () => import('./feature/crm/jobs/job-screen'), here),
  crmJobForm: page(
    '/crm-job-form',
    { id: text, customerId: text },
    () => import('./feature/crm/jobs/job-form-screen'),
    here,
  ),
  crmInvoices: page(
    '/crm-invoices',
    { status: text },
    () => import('./feature/crm/jobs/invoices-screen'),
    here,
  ),
  crmInvoice: page(
    '/crm-invoice',
    { id: needed(text) },
    () => import('./feature/crm/jobs/invoice-screen'),
    here,
  ),
  crmInvoiceForm: page(
    '/crm-invoice-form',
    { id: text, customerId: text },
    () => import('./feature/crm/jobs/invoice-form-screen'),
    here,
  ),
  crmCatalogue: page('/crm-catalogue', {}, () => import('./feature/crm/jobs/catalogue-screen'), here),
  crmAccount: page('/crm-account', {}, () => import('./feature/crm/home/crm-account-screen'), here),

  ...imagePages,
};

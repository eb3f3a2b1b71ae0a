/*
 * Builds the provider app's route table. An entry ties a path to the parameters it reads and to a
 * function that loads its screen, so building the table runs none of the import calls written
 * here. Entries made with inside or outside share a guard, while those made with page have none
 * unless they pass one, as verification does. forPlan wraps only the loader, with the name of a
 * plan feature, and leaves path, parameters and guard alone. ProviderApp passes the values to its
 * routes, and other code calls an entry to build a URL or uses its in method to read one.
 */
import { forGuests, forWorkers, sharedPages } from '#/mode/pages';
import { ForgetPasswordBody } from '#/shared/auth/code-use';
import { onlyWhereSignInBegan } from '#/shared/auth/sign-in-pages';
import { ServiceAddress } from '#/shared/booking/booking-model';
import { businessText } from '#/shared/html/business-text';
import { HtmlType } from '#/shared/html/html-type';
import { paymentResultPath } from '#/shared/payment/payment-note';
import { coordinates } from '#/shared/records/coordinates';
import { as, flag, integer, oneOf, record, text } from '#/shared/records/record';
import { carried, guarded, needed, page } from '#/ui/page';

import { forPlan } from './feature/subscription/for-plan';

/**
 * Makes pages that are guarded by forWorkers, which suits whatever shows the business's own data.
 * A guard returns undefined to let the page open, or the path to go to instead. A page that must
 * also open before sign-in can't use this: sendOtp, changePassword, pickPlace, the policy texts,
 * support and paymentResult are therefore built with page. The plan check is separate from this
 * guard and is chosen entry by entry: suggestService is wrapped in forPlan, but suggestedServices
 * is not, so a new page of a paid feature needs both inside and forPlan.
 */
const inside = guarded(forWorkers);
/**
 * Makes pages that are guarded by forGuests, here just signIn and signUp. The other steps around
 * signing in don't use it: sendOtp and changePassword have no guard in this table, and
 * verification has onlyWhereSignInBegan, which ties it to a sign-in that has begun instead of to
 * the session alone. Moving one of them to this helper would change who can open it. Both helpers
 * must stand above the table, because its entries call them while the module loads.
 */
const outside = guarded(forGuests);
/**
 * Optional parameter that tells a page where the user came from, spread into bookingDetails,
 * repeatBookingDetails and services. Push routes pass the fromNotification constant in it, and the
 * live banner passes 'realtime'. It keeps its own name in the URL, unlike bookingId, which is
 * renamed by as: bookingDetails with bookingId 'b' and fromPage 'fromNotification' gives
 * /booking-details?booking_id=b&fromPage=fromNotification, and the absent subBookingId leaves no
 * trace. The names inside as are part of the address, so changing one breaks URLs that already use
 * it, whereas renaming the property on the left only affects callers in the code.
 */
const from = { fromPage: text };

/** All pages of the provider's app. Calling a page with its parameters returns its URL. */
export const pages = {
  ...sharedPages({ chats: forWorkers, notifications: forWorkers }),

  root: inside('/', { pageIndex: integer }, () => import('./feature/bottom-nav/bottom-nav-screen')),
  preferences: inside('/preferences', {}, () => import('./feature/account/preferences-screen')),

  signIn: outside('/sign-in', { page: text }, () => import('./feature/auth/sign-in-screen')),
  signUp: outside('/sign-up', {}, () => import('./feature/join/join-screen')),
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
    { guard: onlyWhereSignInBegan },
  ),
  changePassword: page(
    '/change-password',
    { proof: carried(ForgetPasswordBody) },
    () => import('#/mode/new-password-screen'),
  ),

  aboutUs: page('/about-us', {}, businessText(HtmlType.aboutUs)),
  cancellationPolicy: page('/cancellation-policy', {}, businessText(HtmlType.cancellationPolicy)),
  refundPolicy: page('/refund-policy', {}, businessText(HtmlType.refundPolicy)),
  support: page('/help-and-support', {}, () => import('#/shared/support/support-screen')),

  bookingDetails: inside(
    '/booking-details',
    { bookingId: as('booking_id', text), subBookingId: as('sub_booking_id', text), ...from },
    () => import('./feature/booking/booking-details-screen'),
  ),
  repeatBookingDetails: inside(
    '/repeat-booking-details',
    { bookingId: needed(as('booking_id', text)), ...from },
    () => import('./feature/booking/repeat-booking-details-screen'),
  ),
  editBooking: inside(
    '/edit-booking',
    { kind: needed(oneOf('regular', 'series', 'occurrence')), id: needed(text) },
    () => import('./feature/booking/edit-booking-screen'),
  ),
  servicePlace: inside(
    '/service-place',
    { kind: needed(oneOf('regular', 'series', 'occurrence')), id: needed(text) },
    () => import('./feature/booking/service-place-screen'),
  ),
  customerAddress: inside(
    '/customer-address',
    { address: carried(ServiceAddress) },
    () => import('./feature/booking/customer-address-screen'),
  ),
  bookingCalendar: inside(
    '/booking-calendar',
    {},
    () => import('./feature/calendar/booking-calendar-screen'),
  ),

  customerRequests: inside(
    '/customer-requests',
    { fromNotification: text },
    () => import('./feature/post/customer-request-list-screen'),
  ),
  customerRequest: inside(
    '/customer-request-details',
    { postId: needed(text) },
    () => import('./feature/post/customer-post-details-screen'),
  ),
  placeOffer: inside(
    '/place-offer',
    { postId: needed(text) },
    forPlan('bidding', () => import('./feature/post/provider-offer-screen')),
  ),

  allServices: inside(
    '/all-services',
    { showTutorial: flag },
    () => import('./feature/catalogue/all-services-screen'),
  ),
  services: inside(
    '/services',
    { id: needed(text), categoryId: needed(text), name: carried(text), ...from },
    () => import('./feature/catalogue/services-screen'),
  ),
  service: inside(
    '/service-details',
    { id: needed(text) },
    () => import('./feature/catalogue/service-details-screen'),
  ),
  mySubscription: inside('/my-subscription', {}, () => import('./feature/catalogue/my-services-screen')),
  suggestService: inside(
    '/suggest-service',
    {},
    forPlan('service_request', () => import('#/shared/suggestion/suggest-service-screen')),
  ),
  suggestedServices: inside(
    '/suggest-service-list',
    {},
    () => import('#/shared/suggestion/suggested-service-list-screen'),
  ),
  servicemen: inside('/serviceManSetup', {}, () => import('./feature/servicemen/serviceman-setup-screen')),
  serviceman: inside(
    '/serviceman-details',
    { id: needed(text), fromDashboard: flag },
    () => import('./feature/servicemen/serviceman-details-screen'),
  ),
  addServiceman: inside(
    '/addNewServicemanScreen',
    { id: text },
    () => import('./feature/servicemen/add-serviceman-screen'),
  ),
  reviews: inside(
    '/reviews',
    {},
    forPlan('review', () => import('./feature/review/provider-review-screen')),
  ),
  reviewReply: inside(
    '/review-reply',
    { id: needed(text), serviceId: needed(text) },
    () => import('./feature/review/review-reply-screen'),
  ),

  profile: inside('/profile', {}, () => import('./feature/profile/profile-screen')),
  profileInformation: inside(
    '/profile-information',
    {},
    () => import('./feature/profile/sign-in-and-password-screen'),
  ),
  publicProfile: inside('/public-profile', {}, () => import('./feature/profile/public-profile-screen')),
  businessSettings: inside(
    '/business-settings',
    { tab: text },
    () => import('./feature/settings/business-setting-screen'),
  ),
  notificationSettings: inside(
    '/notification-screen',
    {},
    () => import('./feature/settings/notification-settings-screen'),
  ),

  paymentResult: page(
    paymentResultPath,
    { flag: text, token: text },
    () => import('#/shared/payment/payment-result-screen'),
  ),
  earnings: inside('/earnings', {}, () => import('./feature/account/earnings-screen')),
  accountInformation: inside('/account-information', {}, () => import('./feature/profile/balance-screen')),
  bankInformation: inside('/bank-info', {}, () => import('./feature/profile/bank-information-screen')),
  paymentInformation: inside(
    '/payment-information',
    {},
    () => import('./feature/withdrawal/payout-accounts-screen'),
  ),
  addPaymentInformation: inside(
    '/add-payment-information',
    { id: as('method_id', text) },
    () => import('./feature/withdrawal/payout-account-screen'),
  ),
  transactions: inside(
    '/transactions',
    { page: text },
    () => import('./feature/withdrawal/withdrawals-screen'),
  ),
  requestWithdrawal: inside(
    '/request-withdrawal',
    {},
    () => import('./feature/withdrawal/withdraw-request-screen'),
  ),
  reports: inside(
    '/reporting',
    { page: text },
    forPlan('reports_&_analytics', () => import('./feature/report/report-menu-screen')),
  ),
  transactionReport: inside(
    '/transaction-report',
    {},
    forPlan('reports_&_analytics', () => import('./feature/report/transaction-report-screen')),
  ),
  businessReport: inside(
    '/business-report',
    {},
    forPlan('reports_&_analytics', () => import('./feature/report/business-report-screen')),
  ),
  bookingReport: inside(
    '/booking-report',
    {},
    forPlan('reports_&_analytics', () => import('./feature/report/booking-report-screen')),
  ),
  reportFilter: inside(
    '/report-filter',
    { report: needed(oneOf('transaction', 'business', 'booking')) },
    forPlan('reports_&_analytics', () => import('./feature/report/report-filter-screen')),
  ),

  businessPlan: inside('/business-plan', {}, () => import('./feature/subscription/business-plan-screen')),
  advertisements: inside(
    '/advertisement-list',
    {},
    forPlan('advertisement', () => import('./feature/advertisement/advertisement-list-screen')),
  ),
  advertisement: inside(
    '/advertisement-details',
    { advertisementId: needed(text), fromNotification: text },
    () => import('./feature/advertisement/advertisement-details-screen'),
  ),
  createAdvertisement: inside(
    '/create-advertisement',
    { id: text, isCopy: flag },
    forPlan('advertisement', () => import('./feature/advertisement/create-advertisement-screen')),
  ),

  crm: inside('/crm', {}, () => import('./feature/crm/home/crm-home-screen')),
  crmCalendar: inside('/crm-calendar', {}, () => import('./feature/crm/home/crm-calendar-screen')),
  crmCustomers: inside('/crm-customers', {}, () => import('./feature/crm/people/customers-screen')),
  crmLeads: inside('/crm-leads', {}, () => import('./feature/crm/people/leads-screen')),
  crmCustomer: inside(
    '/crm-customer',
    { id: needed(text) },
    () => import('./feature/crm/people/customer-screen'),
  ),
  crmCustomerForm: inside(
    '/crm-customer-form',
    { id: text, stage: text },
    () => import('./feature/crm/people/customer-form-screen'),
  ),
  crmFollowUps: inside('/crm-follow-ups', {}, () => import('./feature/crm/people/follow-ups-screen')),
  crmTags: inside('/crm-tags', {}, () => import('./feature/crm/people/tags-screen')),
  crmJobs: inside('/crm-jobs', { status: text }, () => import('./feature/crm/jobs/jobs-screen')),
  crmJob: inside('/crm-job', { id: needed(text) }, () => import('./feature/crm/jobs/job-screen')),
  crmJobForm: inside(
    '/crm-job-form',
    { id: text, customerId: text },
    () => import('./feature/crm/jobs/job-form-screen'),
  ),
  crmInvoices: inside('/crm-invoices', { status: text }, () => import('./feature/crm/jobs/invoices-screen')),
  crmInvoice: inside('/crm-invoice', { id: needed(text) }, () => import('./feature/crm/jobs/invoice-screen')),
  crmInvoiceForm: inside(
    '/crm-invoice-form',
    { id: text, customerId: text },
    () => import('./feature/crm/jobs/invoice-form-screen'),
  ),
  crmCatalogue: inside('/crm-catalogue', {}, () => import('./feature/crm/jobs/catalogue-screen')),
  crmAccount: inside('/crm-account', {}, () => import('./feature/crm/home/crm-account-screen')),
};

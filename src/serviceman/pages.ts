import { begunHere } from '#/shared/auth/begun-here';
import { ForgetPasswordBody } from '#/shared/auth/code-use';
import { HtmlType } from '#/shared/html/html-type';
import { imagePages } from '#/shared/images/image-pages';
import { as, integer, oneOf, text } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';
import { carried, type Guard, needed, page } from '#/ui/page';

const businessPage = (key: string) => async () => ({
  default: (await import('#/shared/html/html-viewer-screen')).htmlViewer(key),
});

const forServicemen: Guard = () => (morvaneSession.isLoggedIn ? undefined : '/sign-in');
const forGuests: Guard = () => (morvaneSession.isLoggedIn ? '/' : undefined);

const here = { guard: forServicemen };
/** The first of these pages leads back to where the roles are chosen, which is no place for a serviceman. */
const signedOut = { guard: forGuests };

/** All pages of the serviceman's app. A page, called with its values, gives its address. */
export const pages = {
  // Start
  root: page('/', { pageIndex: integer }, () => import('./feature/bottom-nav/bottom-nav-screen'), here),
  language: page('/language', { fromPage: text }, () => import('#/shared/language/language-screen')),
  maintenance: page('/maintenance', {}, () => import('#/mode/maintenance-screen'), { alone: true }),
  update: page('/update', { update: needed(text) }, () => import('#/shared/start/update-screen'), {
    alone: true,
  }),

  // Signing in
  signIn: page('/sign-in', { page: text }, () => import('./feature/auth/sign-in-screen'), signedOut),
  sendOtp: page('/forgot-password', {}, () => import('#/mode/forgot-password-screen'), signedOut),
  verification: page(
    '/verification',
    {
      identity: needed(text),
      kind: needed(as('identity_type', oneOf('phone', 'email'))),
      session: carried(text),
    },
    () => import('#/mode/verification-screen'),
    { guard: (address) => forGuests(address) ?? begunHere(address) },
  ),
  changePassword: page(
    '/change-password',
    { proof: carried(ForgetPasswordBody) },
    () => import('#/mode/new-password-screen'),
    signedOut,
  ),

  // Texts of the business
  termsAndConditions: page('/terms-and-conditions', {}, businessPage(HtmlType.termsAndCondition)),
  privacyPolicy: page('/privacy-policy', {}, businessPage(HtmlType.privacyPolicy)),
  businessPages: page('/business-pages', { page: text }, () => import('#/shared/html/business-pages-screen')),

  // Work
  bookingDetails: page(
    '/booking-details',
    { bookingId: as('booking_id', text), subBookingId: as('sub_booking_id', text), fromPage: text },
    () => import('./feature/booking/booking-details-screen'),
    here,
  ),
  editBooking: page(
    '/edit-booking',
    { kind: needed(oneOf('regular', 'series', 'occurrence')), id: needed(text) },
    async () => ({ default: (await import('#/shared/job/edit/edit-booking-screen')).EditBookingScreen }),
    here,
  ),
  crmJobs: page('/crm-jobs', {}, () => import('./feature/crm/crm-jobs-screen'), here),
  crmJob: page('/crm-job', { id: needed(text) }, () => import('./feature/crm/crm-job-screen'), here),

  // Chat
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

  // Account
  profile: page('/profile', {}, () => import('./feature/profile/profile-screen'), here),
  notifications: page('/notification', {}, () => import('#/shared/notification/notification-screen'), here),

  ...imagePages,
};

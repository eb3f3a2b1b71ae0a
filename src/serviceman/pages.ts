import { forGuests, forWorkers, sharedPages } from '#/mode/pages';
import { ForgetPasswordBody } from '#/shared/auth/code-use';
import { onlyWhereSignInBegan } from '#/shared/auth/sign-in-pages';
import { as, integer, oneOf, text } from '#/shared/records/record';
import { carried, guarded, needed, page } from '#/ui/page';

const inside = guarded(forWorkers);
/**
 * Makes a page that signed-in servicemen can't open. Going back from these pages leads to the role chooser,
 * which is only for users who aren't signed in.
 */
const outside = guarded(forGuests);

/** All pages of the serviceman's app. Calling a page with its parameters returns its URL. */
export const pages = {
  ...sharedPages({ chats: forWorkers, notifications: forWorkers }),

  root: inside('/', { pageIndex: integer }, () => import('./feature/bottom-nav/bottom-nav-screen')),

  signIn: outside('/sign-in', { page: text }, () => import('./feature/auth/sign-in-screen')),
  sendOtp: outside('/forgot-password', {}, () => import('#/mode/forgot-password-screen')),
  verification: page(
    '/verification',
    {
      identity: needed(text),
      kind: needed(as('identity_type', oneOf('phone', 'email'))),
      session: carried(text),
    },
    () => import('#/mode/verification-screen'),
    { guard: (address) => forGuests(address) ?? onlyWhereSignInBegan(address) },
  ),
  changePassword: outside(
    '/change-password',
    { proof: carried(ForgetPasswordBody) },
    () => import('#/mode/new-password-screen'),
  ),

  bookingDetails: inside(
    '/booking-details',
    { bookingId: as('booking_id', text), subBookingId: as('sub_booking_id', text), fromPage: text },
    () => import('./feature/booking/booking-details-screen'),
  ),
  editBooking: inside(
    '/edit-booking',
    { kind: needed(oneOf('regular', 'series', 'occurrence')), id: needed(text) },
    async () => ({ default: (await import('#/shared/job/edit/edit-booking-screen')).EditBookingScreen }),
  ),
  crmJobs: inside('/crm-jobs', {}, () => import('./feature/crm/crm-jobs-screen')),
  crmJob: inside('/crm-job', { id: needed(text) }, () => import('./feature/crm/crm-job-screen')),

  profile: inside('/profile', {}, () => import('./feature/profile/profile-screen')),
};

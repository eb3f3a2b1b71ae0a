/*
 * Describes the customer's role to code shared between roles, as one object of the type Side.
 * Plain settings such as API paths stand in it as values, while whatever depends on the running
 * app is wrapped in a function and looked up at the call. Payment and extra-answer code is
 * imported only when first needed, which is why those functions are async.
 */
import { ApiClient } from '#/customer/api/api-client';
import { failures } from '#/customer/api/failures';
import { signInPage } from '#/customer/feature/auth/redirect';
import { LocalizationController } from '#/customer/feature/language/localization-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { CuRealtime } from '#/customer/push/cu-realtime';
import { savedAddress } from '#/shared/address/saved-address';
import type { Side } from '#/shared/side/side';
import { find } from '#/ui/registry';

import { pages } from './pages';

/** Settings and links of the customer's app, for the code that all roles share. */
export const customerSide: Side = {
  role: 'customer',
  api: '/api/v1/customer',
  userType: 'customer',
  prices: { gap: '', short: 'cut' },
  // Read anew at each call, so a changed address counts at once; undefined while no address is
  // saved.
  zone: () => savedAddress.read()?.zoneId,
  failures,
  pages,
  links: {
    signIn: signInPage,
    booking: (id, isOneDate) =>
      pages.bookingDetails({ [isOneDate ? 'subBookingId' : 'bookingId']: id, fromPage: 'chat' }),
    offers: () => pages.crmOffers({}),
    provider: (id) => pages.provider({ id }),
    suggestions: () => pages.suggestedServices({}),
  },
  payments: {
    // The import runs at the first call; later calls get the same loaded module.
    payer: async () => (await import('#/customer/feature/payment/payer')).payer(),
    afterPayment: async (result, note) =>
      (await import('#/customer/feature/payment/after-payment')).afterPayment(result, note),
  },
  notifications: {
    path: '/api/v1/customer/notification?limit=10',
    markSeen() {
      find(CuRealtime).unreadNotifications = 0;
    },
  },
  suggestions: {
    send: '/api/v1/customer/service/request/make',
    list: '/api/v1/customer/service/request/list?limit=30&offset=1',
  },
  // The controller is looked up inside the function, since this object is created as soon as the
  // module loads, which may be before the controller can be found.
  setLanguage: (...to) => find(LocalizationController).setLanguage(...to),
  extraAnswers: {
    approve: async (...asked) =>
      (await import('#/customer/feature/booking/ask-about-extra')).extraAnswers.approve(...asked),
    reject: async (...asked) =>
      (await import('#/customer/feature/booking/ask-about-extra')).extraAnswers.reject(...asked),
  },
  client: () => find(ApiClient),
  settings: () => find(SplashController),
};

/*
 * Defines the address, parameters, screen and guard of each page in the customer's app, on top of
 * the shared ones. An entry both builds URLs, when it is called with values, and describes a route
 * that the navigator matches. Opening an address runs the page's guard first: it returns undefined
 * to let the visitor in, or another address to go to instead. Screens are loaded by dynamic
 * imports, so naming a page here doesn't load its code. The helpers before `pages` have to stay
 * above it, because the object uses them as soon as the module runs.
 */
import { sharedPages } from '#/mode/pages';
import { AddressModel } from '#/shared/address/address-model';
import { codeUses, ForgetPasswordBody } from '#/shared/auth/code-use';
import { onlyWhereSignInBegan } from '#/shared/auth/sign-in-pages';
import { businessText } from '#/shared/html/business-text';
import { HtmlType } from '#/shared/html/html-type';
import { paymentResultPath } from '#/shared/payment/payment-note';
import { amount, as, flag, integer, oneOf, text } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';
import { carried, type Guard, guarded, needed, packed, page, readAddress, unpack } from '#/ui/page';

import { KeptFilter } from './feature/search/search-filter';
import { all, forCustomers, forGuests, forTab, needsPlace, onlyWith, onlyDoneHere } from './guards';

/**
 * Shared by `root` and `home`, so both addresses open the same screen. They differ in their guards
 * and parameters: `/` takes none and needs only a place, while `/home` can name a tab, and
 * `forTab` asks guests to sign in for the inbox and the bookings. The import stays inside a
 * function, as with the other screens; called right here, it would load the screen and all that it
 * imports together with this list of pages.
 */
const bottomNav = () => import('#/customer/feature/bottom-nav/bottom-nav-screen');
/**
 * Makes the loader of a page that shows one of the business's own texts, chosen by its key. It
 * serves the pages about the business and its policies below, and is also handed to `sharedPages`,
 * so that the shared text pages get the same chat component. That component is passed as a
 * function that imports it, which keeps the menu's code out of this module until `businessText`
 * calls for it.
 */
const textScreen = (key: string) =>
  businessText(key, async () => (await import('#/customer/feature/menu/chat-with-admin')).ChatWithAdmin);

/**
 * Two pages share one module: `/my-post` and `/create-post` differ only in the tab. The outer call
 * fixes the tab while `pages` is built, and the inner function is the loader that runs later.
 * `postScreen(tab)` returns a function too, hence the second pair of brackets: the loader has to
 * hand over that function's result, as the plain imports hand over their module. The union type
 * keeps a misspelt tab from compiling.
 */
const posts = (tab: 'my_posts' | 'create_post') => async () =>
  (await import('#/customer/feature/post/my-post-screen')).postScreen(tab)();

/**
 * Defines a page that needs a saved address and nothing else. A page with more conditions uses
 * `page` with `all(...)`, where the first guard that redirects wins, so the order matters.
 * `forCustomers` stands before `needsPlace`, so a guest joins before being asked for a place.
 * `onlyWith` stands before `forCustomers`, so nobody signs in for a feature that is turned off.
 * `onlyDoneHere` comes first, so a link that claims a finished booking goes home and not to the
 * sign-in.
 */
const here = guarded(needsPlace);
/**
 * Parameters that several pages share are spread into their lists. The key is the name in the code
 * and, unless `as` gives another, also the one in the URL: `redirect` below is `redirect_to` in
 * the address. The guards write some of these URL names by hand, such as `redirect_to` and
 * `appbarTitle` for `/not-logged-screen` or `route` for `/access-location`, so a change of name
 * here has to be made there too. Values marked `carried` stay out of the URL, so a screen has to
 * cope without them.
 */
const from = { fromPage: text };
/** URL to open after the sign-in. */
const redirect = { redirect: as('redirect_to', text) };

/**
 * Removes the code of an e-mailed link from the URL and keeps it in memory, so that the browser's history
 * doesn't contain it.
 */
const hidesResetCode: Guard = (address) => {
  // Only an address from an e-mailed link has this parameter. `changePassword` doesn't list
  // `token` among its own, so the guard has to read it from the raw address before the screen
  // opens; the screen itself only ever gets `proof`.
  const token = readAddress(address).searchParams.get('token');
  // This also ends the redirect. The address returned below leads to the same page, whose guard
  // then runs again; as that address has no token, the second pass stops here and the page opens.
  // If the new address kept the token, the guard would send the visitor round without end.
  if (!token) return undefined;
  // `proof` is a `carried` value, so the URL built here doesn't show it. `fromUrl` comes after the
  // spread, so it is true whatever the unpacked token says. `pages` is declared further down,
  // which works because a guard runs only when a page is opened, long after the module has loaded.
  // The `Guard` type on the constant is needed as well: without it, TypeScript would have to infer
  // this function from `pages` and `pages` from this function.
  return pages.changePassword({ proof: { ...ForgetPasswordBody.fromJson(unpack(token)), fromUrl: true } });
};

/** All pages of the customer's app. Calling a page with its values returns its URL. */
export const pages = {
  ...sharedPages({
    chats: forCustomers('inbox'),
    notifications: all(forCustomers('notifications'), needsPlace),
    textScreen,
  }),

  root: here('/', {}, bottomNav),
  home: page('/home', { page: text, address: carried(AddressModel), showDialog: flag }, bottomNav, {
    guard: all(forTab, needsPlace),
  }),
  onBoarding: page('/onBoardScreen', {}, () => import('#/customer/feature/onboarding/onboarding-screen'), {
    alone: true,
  }),

  signIn: page(
    '/sign-in',
    { ...redirect, page: text },
    () => import('#/customer/feature/auth/sign-in-screen'),
    { guard: forGuests },
  ),
  signUp: page(
    '/sign-up',
    { ...redirect, referralCode: as('referral_code', text) },
    () => import('#/customer/feature/auth/sign-up-screen'),
    { guard: forGuests },
  ),
  sendOtp: page('/send-otp', redirect, () => import('#/customer/feature/auth/forget-pass-screen')),
  verification: page(
    '/verification',
    {
      identity: needed(text),
      kind: needed(as('identity_type', oneOf('phone', 'email'))),
      use: needed(as('fromPage', oneOf(...codeUses))),
      session: carried(text),
      ...redirect,
    },
    () => import('#/customer/feature/auth/verification-screen'),
    { guard: onlyWhereSignInBegan },
  ),
  changePassword: page(
    '/change-password',
    { proof: carried(ForgetPasswordBody), ...redirect },
    () => import('#/customer/feature/auth/new-pass-screen'),
    { guard: hidesResetCode },
  ),
  updateProfile: page(
    '/update-profile',
    { phone: text, email: text, userName: text, ...redirect },
    () => import('#/customer/feature/auth/update-profile-screen'),
    { guard: onlyWhereSignInBegan },
  ),
  notLogged: page(
    '/not-logged-screen',
    { ...redirect, title: as('appbarTitle', text) },
    () => import('#/customer/feature/auth/join-morvane-screen'),
  ),

  accessLocation: page(
    '/access-location',
    { page: text, route: text },
    () => import('#/customer/feature/location/access-location-screen'),
  ),
  pickMap: page(
    '/pick-map',
    {
      page: text,
      route: flag,
      checkout: flag,
      zoneId: as('zone', text),
      start: carried(AddressModel),
    },
    () => import('#/customer/feature/location/pick-map-screen'),
  ),
  address: page(
    '/address',
    { fromProfileScreen: text },
    () => import('#/customer/feature/address/address-screen'),
    { guard: forCustomers('my_address') },
  ),
  addAddress: page(
    '/add-address',
    { page: text },
    () => import('#/customer/feature/address/add-address-screen'),
  ),
  editAddress: here(
    '/edit-address',
    { id: text, data: carried(AddressModel), page: text },
    () => import('#/customer/feature/address/edit-address-screen'),
  ),
  serviceArea: page('/service-area', {}, () => import('#/customer/feature/service-area/service-area-screen')),
  serviceAreaMap: page(
    '/service-area-map',
    {},
    () => import('#/customer/feature/service-area/service-area-map-screen'),
  ),

  aboutUs: page('/about-us', {}, textScreen(HtmlType.aboutUs)),
  cancellationPolicy: page('/cancellation-policy', {}, textScreen(HtmlType.cancellationPolicy)),
  refundPolicy: page('/refund-policy', {}, textScreen(HtmlType.refundPolicy)),
  support: page('/support', {}, () => import('#/shared/support/support-screen')),

  categories: here(
    '/categories',
    { ...from, campaignId: as('campaignID', text) },
    () => import('#/customer/feature/category/category-screen'),
  ),
  allCategories: page('/all-categories', {}, () => import('#/customer/feature/category/all-category-screen')),
  category: here(
    '/category/:slug',
    { slug: needed(text), index: text },
    () => import('#/customer/feature/category/category-sub-category-screen'),
  ),
  subCategory: page(
    '/subcategory-screen',
    { categoryName: carried(text), categorySlug: text, subCategoryIndex: integer },
    () => import('#/customer/feature/category/sub-category-screen'),
  ),
  services: here(
    '/services',
    { ...from, campaignId: as('campaignID', text) },
    () => import('./feature/service/all-service-view'),
  ),
  featheredServices: page(
    '/feathered-service-screen',
    { categorySlug: text },
    () => import('./feature/service/all-feathered-category-service-view'),
  ),
  service: here(
    '/service/:slug',
    { slug: needed(text), ...from, provider: text },
    () => import('./feature/service/service-details-screen'),
  ),
  search: here(
    '/search',
    { ...from, query: packed(text), filter: packed(KeptFilter) },
    () => import('#/customer/feature/search/search-result-screen'),
  ),
  offers: here('/offers', {}, () => import('#/customer/feature/service/offer-screen')),
  favorite: page('/favorite', {}, () => import('./feature/favorite/my-favorite-screen'), {
    guard: forCustomers('my_favorite'),
  }),
  suggestService: here('/suggest-service', {}, () => import('#/shared/suggestion/suggest-service-screen')),
  suggestedServices: page(
    '/suggest-service-list',
    {},
    () => import('#/shared/suggestion/suggested-service-list-screen'),
    { guard: all(forCustomers('service_request_list'), needsPlace) },
  ),

  providers: here('/all-provider', {}, () => import('#/customer/feature/provider/all-provider-view')),
  provider: here(
    '/provider/:id',
    { id: needed(text) },
    () => import('#/customer/feature/provider/provider-details-screen'),
  ),
  providerReviews: here(
    '/provider-review-screen',
    { id: needed(text) },
    () => import('#/customer/feature/provider/provider-review-screen'),
  ),
  providerAvailability: here(
    '/provider-availability-screen',
    { providerId: needed(as('provider_id', text)) },
    () => import('#/customer/feature/provider/provider-availability-screen'),
  ),
  nearbyProviders: here(
    '/nearby-provider',
    { tabIndex: integer },
    () => import('#/customer/feature/provider/near-by-provider-screen'),
  ),
  providerWebView: page(
    '/provider-web-view',
    {},
    () => import('#/customer/feature/provider/provider-web-view'),
  ),

  cart: page('/cart', {}, () => import('#/customer/feature/cart/cart-screen'), {
    guard: all(forCustomers('cart', { guestsMayCheckOut: true }), needsPlace),
    configured: true,
  }),
  checkout: page(
    '/checkout',
    {
      currentPage: oneOf('orderDetails', 'payment', 'complete'),
      bookingId: as('booking_id', text),
      readableId: as('readable_id', text),
      isRepeat: as('repeat', flag),
      saved: amount,
    },
    () => import('#/customer/feature/checkout/checkout-screen'),
    {
      guard: all(onlyDoneHere, forCustomers('checkout', { guestsMayCheckOut: true }), needsPlace),
      configured: true,
    },
  ),
  customCheckout: page(
    '/custom-checkout',
    {
      postId: needed(text),
      providerId: needed(text),
      amount: needed(amount),
      bidId: needed(as('bid_id', text)),
    },
    () => import('#/customer/feature/checkout/custom-post-checkout-screen'),
  ),
  offlinePayment: page(
    '/offline-payment',
    {
      /** Id of the booking. */
      id: needed(text),
      readableId: as('readable_id', text),
      /** Page from which this one was opened. */
      page: oneOf('checkout', 'custom-post', 'others', 'booking_details'),
      /** Whether the wallet pays a part of the price, and only the rest is paid by money transfer. */
      isPartial: as('partial', flag),
      offlineId: as('offline_id', text),
      /** Amount that the customer's pro plan has saved. */
      saved: amount,
      /** Phone number of a guest who has asked for an account while booking. */
      newUserPhone: carried(text),
    },
    () => import('#/customer/feature/payment/offline-payment-screen'),
  ),
  orderCompleted: page(
    '/order-completed',
    { flag: text },
    () => import('#/customer/feature/checkout/order-successful-screen'),
    { guard: all(onlyDoneHere, needsPlace) },
  ),
  paymentResult: page(
    paymentResultPath,
    { flag: text, token: text },
    () => import('#/shared/payment/payment-result-screen'),
  ),
  vouchers: page(
    '/vouchers',
    { fromCheckout: text },
    () => import('#/customer/feature/coupon/coupon-screen'),
    { guard: all(forCustomers('vouchers'), needsPlace) },
  ),

  bookings: page(
    '/booking-list',
    { isFromMenu: flag, initialTab: text },
    () => import('#/customer/feature/booking/booking-list-screen'),
    { guard: forCustomers('my_bookings') },
  ),
  bookingDetails: page(
    '/booking-details',
    {
      bookingId: as('booking_id', text),
      subBookingId: as('sub_booking_id', text),
      phone: text,
      /** Token of a payment, which tells which booking was paid. */
      token: text,
      ...from,
    },
    () => import('#/customer/feature/booking/booking-details-screen'),
    { configured: true },
  ),
  repeatBooking: page(
    '/repeat-booking',
    { bookingId: as('booking_id', text), ...from },
    () => import('#/customer/feature/booking/repeat-booking-details-screen'),
    { configured: true },
  ),
  trackBooking: page('/track-booking', {}, () => import('#/customer/feature/booking/booking-track-screen')),
  rateReview: page(
    '/rate-review-screen',
    { id: text },
    () => import('#/customer/feature/review/rate-review-screen'),
  ),

  createPost: page('/create-post', { serviceId: text, service: carried(Service) }, posts('create_post'), {
    guard: forCustomers('create_post'),
  }),
  postCreated: page(
    '/create-post-successfully',
    {},
    () => import('#/customer/feature/post/post-create-successfully-screen'),
    { guard: all(onlyDoneHere, needsPlace) },
  ),
  myPosts: page('/my-post', { fromNotification: text }, posts('my_posts'), {
    guard: forCustomers('my_posts'),
  }),
  providerOffers: page(
    '/provider-offer-list',
    { postId: needed(text) },
    () => import('#/customer/feature/post/provider-offers-list-screen'),
    { guard: forCustomers('provider_offers') },
  ),
  providerOffer: page(
    '/provider-offer-details',
    { postId: needed(text), providerId: needed(text) },
    () => import('#/customer/feature/post/provider-offer-details-screen'),
    { guard: forCustomers('provider_offers') },
  ),
  crmOffers: page('/my-offers', {}, () => import('#/customer/feature/crm/my-offers-screen'), {
    guard: forCustomers('crm_my_offers'),
  }),
  corporateAccount: page(
    '/corporate-account',
    {},
    () => import('#/customer/feature/crm/corporate-account-screen'),
    { guard: forCustomers('crm_corporate_account') },
  ),

  profile: page('/profile', {}, () => import('#/customer/feature/profile/profile-screen')),
  editProfile: page('/profile-edit', {}, () => import('#/customer/feature/profile/edit-profile-screen'), {
    configured: true,
    guard: all(forCustomers('edit_profile'), needsPlace),
  }),
  settings: page('/settingScreen', {}, () => import('#/customer/feature/menu/setting-screen')),
  accountSettings: page(
    '/account-settings',
    {},
    () => import('#/customer/feature/menu/account-settings-screen'),
  ),
  wallet: page(
    '/my-wallet',
    { fromNotification: text },
    () => import('#/customer/feature/wallet/wallet-screen'),
    { configured: true, guard: all(onlyWith('walletStatus'), forCustomers('my_wallet')) },
  ),
  points: page(
    '/my-point',
    { fromNotification: text },
    () => import('#/customer/feature/points/loyalty-point-screen'),
    { configured: true, guard: all(onlyWith('loyaltyPointStatus'), forCustomers('loyalty_point')) },
  ),
  referAndEarn: page('/refer-and-earn', {}, () => import('#/customer/feature/menu/refer-and-earn-screen'), {
    configured: true,
    guard: all(onlyWith('referralEarningStatus'), forCustomers('refer_and_earn')),
  }),
  subscriptions: page(
    '/subscriptions',
    {},
    () => import('#/customer/feature/subscription/subscription-screen'),
    { configured: true, guard: all(onlyWith('isProMemberFeatureEnabled'), forCustomers('subscriptions')) },
  ),
  mySubscription: page(
    '/my-subscription-details',
    {},
    () => import('#/customer/feature/subscription/subscription-details-screen'),
    { guard: forCustomers('my_subscription') },
  ),
};

/*
 * Builds the addresses of the customer app's pages and decides which page may open after a
 * sign-in. The functions of RouteHelper turn their arguments into the parameters of a page in
 * pages and return the resulting address; they don't navigate. The sign-in functions carry the
 * target along as redirect_to, and getSignInRoute also reads it from the address now shown. On the
 * way back, parseRedirectRouteToNavigate passes the kept target through validRedirect, which
 * unpacks JSON if needed and drops what can't be opened.
 */
import type { AddressModel } from '#/customer/common/address-model';
import type { ForgetPasswordBody } from '#/shared/auth/code-use';
import type { SentCode } from '#/shared/auth/one-time-codes';
import { navigator } from '#/ui/navigator';
import { matchPage, type PageOf, readAddress } from '#/ui/page';

import { pages } from './pages';

/**
 * Takes the parameter type out of a page, so that the functions below which hand their values
 * straight on follow any change to that page's parameters.
 */
type Values<P> = P extends PageOf<infer V> ? V : never;
type Pages = typeof pages;

/**
 * Bare paths, compared with the pathname alone, so '/sign-in?redirect_to=/cart' counts as
 * '/sign-in'. A sign-in page that is missing here could pass validRedirect and lead a customer who
 * has just signed in back to it.
 */
const signInPages = new Set(['/sign-in', '/sign-up', '/send-otp', '/verification', '/change-password']);

/** Pages that only make sense on the way into the account. */
export const isSignInPage = (address = '') => signInPages.has(readAddress(address).pathname);

/**
 * Where to go after a sign-in, if that is a page of this app. It may be kept as an address, or as the JSON of the sign-in
 * page's parameters with the rest of the address among them.
 */
export function validRedirect(kept: string | undefined): string | undefined {
  // A leading '{' is what tells the two kept forms apart. With nothing kept, address is undefined
  // and the next check ends the function.
  const address = kept?.startsWith('{') ? addressOf(kept) : kept;
  if (!address?.startsWith('/') || !matchPage(Object.values(pages), address)) return undefined;
  return isSignInPage(address) ? undefined : address;
}

function addressOf(json: string) {
  try {
    // Without redirect_to the remaining parameters are put on '/', so {"page":"home"} becomes
    // '/?page=home'.
    const { redirect_to: address = '/', ...rest } = JSON.parse(json) as Record<string, string>;
    const url = readAddress(address);
    // Puts back the parameters that ended up beside redirect_to:
    // {"redirect_to":"/search?query=tap","fromPage":"home"} gives
    // '/search?query=tap&fromPage=home'. Since set replaces, a name that is already in the address
    // takes the value from the JSON.
    for (const [name, value] of Object.entries(rest)) url.searchParams.set(name, value);
    return url.pathname + url.search;
  } catch {
    // Text that starts with '{' but can't be parsed counts as no redirect, so the caller falls
    // back instead of failing during a sign-in.
    return undefined;
  }
}

/**
 * A function, because the address has to be read at the moment of the call. It turns the null of a
 * missing parameter into undefined, the value for 'no redirect' in the rest of the code.
 */
const shownRedirect = () => readAddress(navigator.address).searchParams.get('redirect_to') ?? undefined;

/** The names under which the app opens its pages; each gives an address. */
export const RouteHelper = {
  getMainRoute: (
    page = 'home',
    rest: { previousAddress?: AddressModel; showServiceNotAvailableDialog?: boolean } = {},
  ) => pages.home({ page, address: rest.previousAddress, showDialog: rest.showServiceNotAvailableDialog }),

  /** A checkout is never taken up again through a sign-in; the cart is still there. */
  getSignInRoute({ redirectUrl }: { redirectUrl?: string | undefined } = {}) {
    // The target in the shown address wins over redirectUrl, so moving from one sign-in page to
    // another keeps the first target: at '/sign-up?redirect_to=/cart', a call with '/profile'
    // still leads to '/cart'. The checkout test comes before that and looks for '/checkout'
    // anywhere in redirectUrl.
    const wanted = redirectUrl?.includes('/checkout') ? '/home' : (shownRedirect() ?? redirectUrl);
    return pages.signIn({ redirect_to: wanted });
  },
  // Unlike getSignInRoute, this and the next functions don't look at the shown address: a caller
  // that leaves out redirect loses the target.
  getSignUpRoute: (redirect?: string) => pages.signUp({ redirect_to: redirect }),
  getSendOtpScreen: (redirect?: string) => pages.sendOtp({ redirect_to: redirect }),
  /** `unsent` has the page send the code itself. */
  getVerificationRoute(
    { use, identity, session }: SentCode,
    { redirect, unsent }: { redirect?: string | undefined; unsent?: boolean } = {},
  ) {
    const { kind: identity_type, value } = identity;
    return pages.verification({
      identity: value,
      identity_type,
      fromPage: use,
      session,
      unsent,
      redirect_to: redirect,
    });
  },
  getChangePasswordRoute: (proof: ForgetPasswordBody, redirect?: string) =>
    pages.changePassword({ proof, redirect_to: redirect }),
  getUpdateProfileRoute: (values: Values<Pages['updateProfile']>) => pages.updateProfile(values),
  getNotLoggedScreen: (redirect: string, title: string) =>
    pages.notLogged({ redirect_to: redirect, appbarTitle: title }),
  /** The address to open after a sign-in, from what the sign-in page kept. */
  parseRedirectRouteToNavigate: (kept?: string) => validRedirect(kept) ?? '/',

  getPickMapRoute: (values: Values<Pages['pickMap']>) => pages.pickMap(values),
  getAddAddressRoute: (fromCheckout: boolean) =>
    pages.addAddress({ page: fromCheckout ? 'checkout' : 'address' }),
  getEditAddressRoute: (address: AddressModel, fromCheckout: boolean) =>
    pages.editAddress({ data: address, page: fromCheckout ? 'checkout' : 'address' }),

  // An empty search text is left out like a missing one, so both give the same address.
  getSearchResultRoute: ({ fromPage, queryText }: { fromPage?: string; queryText?: string } = {}) =>
    pages.search({ fromPage, query: queryText || undefined }),
  getServiceRoute: (slug: string, { fromPage = 'others' } = {}) => pages.service({ slug, fromPage }),
  getCategoryRoute: (fromPage: string, campaignID: string) => pages.categories({ fromPage, campaignID }),
  /** Takes the category's own slug: names are Bengali, and make none. */
  getCategoryProductRoute: (slug: string, index: string | number) =>
    pages.category({ slug, index: String(index) }),
  subCategoryScreenRoute: (categoryName: string, categorySlug: string, subCategoryIndex: number) =>
    pages.subCategory({ categoryName, categorySlug, subCategoryIndex }),
  allServiceScreenRoute: (fromPage: string, { campaignID }: { campaignID?: string } = {}) =>
    pages.services({ fromPage, campaignID }),
  getFeatheredCategoryService: (fromPage: string, categorySlug: string) =>
    pages.featheredServices({ fromPage, categorySlug }),

  getProviderDetails: (id: string) => pages.provider({ id }),
  getProviderReviewScreen: (id: string) => pages.providerReviews({ id }),

  getCheckoutRoute: (currentPage: string, { token }: { token?: string } = {}) =>
    pages.checkout({ currentPage, token }),
  getCustomPostCheckoutRoute: (values: Values<Pages['customCheckout']>) => pages.customCheckout(values),
  getOfflinePaymentRoute: (values: Values<Pages['offlinePayment']>) => pages.offlinePayment(values),

  // The page names two of its parameters booking_id and sub_booking_id, so callers' names are
  // mapped here one by one.
  getBookingDetailsScreen: (values: {
    bookingID?: string | undefined;
    subBookingId?: string | undefined;
    phone?: string | undefined;
    fromPage?: string | undefined;
  }) =>
    pages.bookingDetails({
      booking_id: values.bookingID,
      sub_booking_id: values.subBookingId,
      phone: values.phone,
      fromPage: values.fromPage,
    }),
  getRepeatBookingDetailsScreen: ({ bookingID, fromPage }: { bookingID: string; fromPage?: string }) =>
    pages.repeatBooking({ booking_id: bookingID, fromPage }),
  getRateReviewScreen: (id: string) => pages.rateReview({ id }),

  getInboxScreenRoute: ({ fromNotification }: { fromNotification?: string } = {}) =>
    pages.chats({ fromNotification }),
  getChatScreenRoute: (values: Values<Pages['chat']>) => pages.chat(values),
  getProviderOfferListScreen: (values: Values<Pages['providerOffers']>) => pages.providerOffers(values),
  getProviderOfferDetailsScreen: (values: Values<Pages['providerOffer']>) => pages.providerOffer(values),
  getCreatePostScreen: () => pages.createPost({}),

  getMyWalletScreen: (values: Values<Pages['wallet']> = {}) => pages.wallet(values),
  getZoomImageScreen: (values: Values<Pages['zoomImage']>) => pages.zoomImage(values),
};

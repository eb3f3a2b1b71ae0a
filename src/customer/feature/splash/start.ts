import { codePage } from '#/customer/feature/auth/redirect';
import { AnalyticsHelper } from '#/customer/feature/cart/analytics-helper';
import { HomeLists } from '#/customer/feature/home/home-lists';
import { begunTransferKey } from '#/customer/feature/payment/begun-transfer';
import { UserController } from '#/customer/feature/profile/user-controller';
import { pages } from '#/customer/pages';
import { NotificationHelper } from '#/customer/push/notification-helper';
import { modeController } from '#/mode/mode-controller';
import { isNative } from '#/platform/device';
import { pause } from '#/platform/pause';
import { unfinished } from '#/platform/unfinished';
import { savedAddress } from '#/shared/address/saved-address';
import { rememberSignInPage } from '#/shared/auth/sign-in-pages';
import { paymentNote } from '#/shared/payment/payment-note';
import { updateTokenSoon } from '#/shared/session/device-token';
import { opening } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { awaitedCodeKey } from '#/shared/session/stored-session';
import { waitForConfiguration } from '#/shared/side/side';
import { matchPage } from '#/ui/page';
import { find } from '#/ui/registry';

import { checkPlace, followOtherTabs } from './check-place';
import { SplashController } from './splash-controller';

/** Longest time in ms that the app start waits for the service zone of the saved address. */
const zoneCheckTimeout = 2000;

/**
 * Prepares the customer's app and returns the URL of its first page. If a link or a reload asks for another
 * page, that one opens instead.
 */
export async function startCustomerApp(isOver: () => boolean = () => false): Promise<string> {
  // Read before the first `await`: `modeController.intent` may change during it.
  const wanted = wantedPage();
  const splash = find(SplashController);
  splash.initSharedData();
  const asked = splash.getConfigData();
  void AnalyticsHelper.init();
  followOtherTabs(isOver);
  if (morvaneSession.isLoggedIn) void find(UserController).getUserInfo();
  if (!wanted && (opening.wanted?.pages ?? []).every(isHome) && savedAddress.read())
    void find(HomeLists).loadFirst();
  await Promise.all([NotificationHelper.initialize(isOver), placeChecked()]);
  if (opening.wanted?.pages.some(asksConfiguration)) await Promise.race([waitForConfiguration(), asked]);
  updateTokenSoon();
  if (wanted) return wanted;
  if (isNative && !opening.wanted) await returnToAwaitedCode();
  if (isNative && !opening.wanted) await askForOrder();
  if (isNative) askForTransfer();
  return splash.isShowInitialLanguageScreen() ? pages.language({ fromPage: 'fromOthers' }) : pages.root({});
}

/**
 * Reopens the page to enter a code, if the phone ended the app while the customer looked for the code
 * elsewhere.
 */
async function returnToAwaitedCode() {
  if (!morvaneSession.isLoggedIn || unfinished.read(awaitedCodeKey) === undefined) return;
  const { awaitedCode } = await import('#/shared/auth/awaited-code');
  const { page = '' } = awaitedCode.read();
  if (pages.verification.in(page))
    opening.ask([pages.home({}), pages.editProfile({}), rememberSignInPage(page)]);
}

/**
 * Reopens the checkout if the phone ended the app while an order was being sent, because the checkout shows
 * what became of the order.
 */
async function askForOrder() {
  const { checkoutDraft } = await import('#/customer/feature/checkout/checkout-draft');
  const { isSent, isLeft } = checkoutDraft.read() ?? {};
  // Don't reopen the checkout after an online payment: then the stored `paymentNote` decides which page
  // opens.
  if (isSent && !isLeft && !paymentNote.role())
    opening.ask([pages.home({}), pages.checkout({ currentPage: 'payment' })]);
}

/**
 * Reopens the page for the details of a money transfer, because guests couldn't find it again. This happens
 * only once, since the customer may have left the page on purpose.
 */
function askForTransfer() {
  const page = unfinished.read(begunTransferKey);
  unfinished.forget(begunTransferKey);
  if (page && !opening.wanted) opening.ask([pages.home({}), page]);
}

const isHome = (address: string) => !!(pages.root.in(address) ?? pages.home.in(address));

const asksConfiguration = (address: string) =>
  matchPage(Object.values(pages), address)?.page.configured ?? false;

/** Returns the page that the user has opened from the sign-in, such as the registration. */
function wantedPage() {
  const { page, switched } = modeController.intent;
  // After a switch from the provider's app, open the account tab, which has the button to switch back.
  if (switched) return pages.home({ page: 'menu' });
  if (!page) return undefined;
  const redirect = opening.take('customer').at(-1);
  if (page === 'join') return pages.signUp({ redirect });
  if (page === 'forgotPassword') return pages.sendOtp({ redirect });
  return codePage({ use: 'verification', identity: page.verify }, { redirect, unsent: true });
}

/**
 * Updates the service zone of the saved address. Waits for the server only if no services are known to be
 * available there.
 */
async function placeChecked() {
  const checked = checkPlace();
  if (savedAddress.read()?.availableServiceCount) return;
  await Promise.race([checked, pause(zoneCheckTimeout)]);
}

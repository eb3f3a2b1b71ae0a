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
import { goesOn } from '#/shared/auth/begun-here';
import { paymentNote } from '#/shared/payment/payment-note';
import { updateTokenSoon } from '#/shared/session/device-token';
import { opening } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { awaitedCodeKey } from '#/shared/session/stored-session';
import { configured } from '#/shared/side/side';
import { matchPage } from '#/ui/page';
import { find } from '#/ui/registry';

import { checkPlace, followOtherTabs } from './check-place';
import { SplashController } from './splash-controller';

/** Nobody looks at the logo for longer than this because of a slow network. */
const zoneCheckTimeout = 2000;

/** Prepares the customer's app, and gives the page that it opens with when no link or reload asks for another. */
export async function startCustomerApp(isOver: () => boolean = () => false): Promise<string> {
  // Before any wait: who leaves meanwhile may come back for something else.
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
  if (opening.wanted?.pages.some(asksConfiguration)) await Promise.race([configured(), asked]);
  updateTokenSoon();
  if (wanted) return wanted;
  if (isNative && !opening.wanted) await returnToAwaitedCode();
  if (isNative && !opening.wanted) await askForOrder();
  if (isNative) askForTransfer();
  return splash.isShowInitialLanguageScreen() ? pages.language({ fromPage: 'fromOthers' }) : pages.root({});
}

/** Who looks for the code that proves his changed e-mail address may find the app ended, and goes on where it is asked for. */
async function returnToAwaitedCode() {
  if (!morvaneSession.isLoggedIn || unfinished.read(awaitedCodeKey) === undefined) return;
  const { awaitedCode } = await import('#/shared/auth/awaited-code');
  const { page = '' } = awaitedCode.read();
  if (pages.verification.in(page)) opening.ask([pages.home({}), pages.editProfile({}), goesOn(page)]);
}

/**
 * A phone may have ended the app while an order was on its way: the checkout tells what became of it. Who had left that
 * knows how it stands.
 */
async function askForOrder() {
  const { checkoutDraft } = await import('#/customer/feature/checkout/checkout-draft');
  const { isSent, isLeft } = checkoutDraft.read() ?? {};
  // After a payment page its note leads back.
  if (isSent && !isLeft && !paymentNote.role())
    opening.ask([pages.home({}), pages.checkout({ currentPage: 'payment' })]);
}

/** A guest would find no other way back to the booking that he has just paid. Just once: elsewhere he may decide otherwise. */
function askForTransfer() {
  const page = unfinished.read(begunTransferKey);
  unfinished.forget(begunTransferKey);
  if (page && !opening.wanted) opening.ask([pages.home({}), page]);
}

const isHome = (address: string) => !!(pages.root.in(address) ?? pages.home.in(address));

const asksConfiguration = (address: string) =>
  matchPage(Object.values(pages), address)?.page.configured ?? false;

/** What the one who entered the app wants to see first. A link that a newcomer came with is where the sign-in leads on to. */
function wantedPage() {
  const { page, switched } = modeController.intent;
  // After a switch of roles the way back is there.
  if (switched) return pages.home({ page: 'menu' });
  if (!page) return undefined;
  const redirect = opening.take('customer').at(-1);
  if (page === 'join') return pages.signUp({ redirect });
  if (page === 'forgotPassword') return pages.sendOtp({ redirect });
  return codePage({ use: 'verification', identity: page.verify }, { redirect, unsent: true });
}

/** Only an address of which nothing good is known has to wait for the server. */
async function placeChecked() {
  const checked = checkPlace();
  if (savedAddress.read()?.availableServiceCount) return;
  await Promise.race([checked, pause(zoneCheckTimeout)]);
}

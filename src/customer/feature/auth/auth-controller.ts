import { observable } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { codePage, validRedirect } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { pages } from '#/customer/pages';
import { modeController } from '#/mode/mode-controller';
import { preferences } from '#/platform/preferences';
import type { SocialMedium } from '#/platform/social-sign-in';
import { unfinished } from '#/platform/unfinished';
import { savedAddress } from '#/shared/address/saved-address';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { change, type Outcome, whenDone } from '#/shared/api/change';
import type { CodeUse } from '#/shared/auth/code-use';
import { provedBy, type SentCode } from '#/shared/auth/one-time-codes';
import { isUnverified, type PasswordLogin, tokenOf } from '#/shared/auth/password-sign-in';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { rememberSignInPage } from '#/shared/auth/sign-in-pages';
import { refusalsIn } from '#/shared/form/refusals';
import type { Identity } from '#/shared/phone/phone';
import { one, record, text } from '#/shared/records/record';
import { signedIn } from '#/shared/session/account';
import { clearSharedData, endSession, updateToken } from '#/shared/session/device-token';
import { morvaneSession } from '#/shared/session/session';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AuthRepo, type MoreFields, type NewCustomer } from './auth-repo';
import type { SignUpBody } from './sign-up-body';
import type { SocialQuestions } from './social-questions';

const soundKey = 'corben_notification';
const referralKey = 'referred_bottom_sheet';
/** Storage key for the phone number of a registration that hasn't got a response yet. */
const unansweredKey = 'registration_unanswered';

/**
 * Response to a sign-in: `token` for an existing account, `temporaryToken` for a new customer who must
 * register.
 */
const SignInAnswer = record({ token: text, temporaryToken: text, email: text, user: one(UserInfoModel) });

/** Options of a sign-in: `redirect` is the URL to open after it. */
interface Way {
  redirect?: string | undefined;
}

/** Options of a registration. `draft` stores what the customer has typed until the registration succeeds. */
interface DraftWay extends Way {
  draft?: {
    save(
      send: (form?: unknown, earlier?: unknown) => Promise<Outcome>,
      next: () => unknown,
    ): Promise<Outcome>;
  };
}

/** All ways to register, sign in and sign out. The methods show their error messages themselves. */
export class AuthController {
  /** Whether "Remember me" is ticked; undefined on pages without this checkbox. */
  rememberMe: boolean | undefined;
  @observable private accessor hasSound = preferences.flag(soundKey) ?? true;

  private readonly repo = find(AuthRepo);

  get isLoggedIn() {
    return morvaneSession.isLoggedIn;
  }

  async login(login: PasswordLogin, { redirect }: Way = {}) {
    const { here } = navigator;
    const answer = await this.repo.login(login);
    if (here.isLeft) return undefined;
    const token = tokenOf(answer);
    const { identity, password } = login;
    if (token) return this.completeSignIn(token, { redirect, identity, password });
    if (isUnverified(answer)) this.sendVerificationCode('verification', identity, { redirect });
    else ApiChecker.checkApi(answer);
  }

  /** Registers with a password. Returns the errors of the fields that the server refused. */
  async registration(body: SignUpBody, more: MoreFields, { redirect, draft }: DraftWay = {}) {
    const { here } = navigator;
    const phone: Identity = { kind: 'phone', value: body.phone ?? '' };
    let refusals: ReturnType<typeof refusalsIn> | undefined;
    let request: Promise<Answer> | undefined;
    let signIn: Answer | undefined;
    /**
     * Signs in to find out whether the account exists: a registration may have created it although no
     * response came.
     */
    const canSignIn = async () => {
      signIn = await this.repo.login({ identity: phone, password: body.password ?? '' });
      return signIn.isOutage ? undefined : tokenOf(signIn) !== undefined || isUnverified(signIn);
    };
    const send = (_?: unknown, earlier?: unknown) => {
      const sent = this.repo.registration(body, more);
      request = sent;
      return change(sent, {
        codes: ['registration_200'],
        // Sign in only after a lost response: a refused phone number may be another customer's.
        isDone: async () => (earlier || (await sent).isOutage ? canSignIn() : false),
        doneText: t('registration_200'),
        refused(answer) {
          refusals = refusalsIn(answer);
          // The form itself shows errors about phone and e-mail. Only a wrong referral code needs a message.
          if (answer.code !== 'referral_code_400') return refusals.phone ?? refusals.email;
          showMessage(t('invalid_refer_code'));
          return true;
        },
      });
    };
    const goOn = async () => {
      if (here.isLeft) return;
      const { phoneVerification, emailVerification } = configuration();
      if (!request) await canSignIn();
      const token = signIn ? tokenOf(signIn) : SignInAnswer.fromJson((await request)?.content).token;
      if (signIn ? !token : phoneVerification || emailVerification) {
        const email: Identity = { kind: 'email', value: body.email ?? '' };
        // The account exists now, so replace the form with the page to enter the code.
        const way = { redirect, inPlace: true };
        this.sendVerificationCode('verification', phoneVerification ? phone : email, way);
      } else if (token) this.completeSignIn(token, { redirect });
      else navigator.replace(pages.signIn({ redirect }));
    };
    await (draft ? draft.save(send, goOn) : whenDone(send(), goOn));
    return refusals;
  }

  /**
   * Opens the page that sends a code to a phone number or e-mail address, and asks the customer for this
   * code.
   */
  sendVerificationCode(
    use: CodeUse,
    identity: Identity,
    { redirect, inPlace }: Way & { inPlace?: boolean } = {},
  ) {
    const address = codePage({ use, identity }, { redirect, unsent: true });
    if (inPlace) navigator.replace(address);
    else navigator.to(address);
  }

  /**
   * Signs in after the server has accepted a one-time code, or opens the next page, such as the one for a new
   * password.
   */
  async codeProved(answer: Answer, sent: SentCode, code: string, { redirect }: Way = {}) {
    const { use, identity } = sent;
    if (use === 'forget-password')
      return navigator.replace(pages.changePassword({ proof: provedBy(sent, code), redirect }));
    if (use === 'profile') return this.profileProved();
    if (use === 'verification') showMessage(t('successfully_verified'), { type: 'success' });
    const { token, temporaryToken } = SignInAnswer.fromJson(answer.content);
    if (token) this.completeSignIn(token, { redirect, identity });
    else if (temporaryToken)
      navigator.replace(rememberSignInPage(pages.updateProfile({ phone: identity.value, redirect })));
    else showMessage(t('verification_failed'));
  }

  /**
   * Reloads the profile and closes the page for the code, after the customer has verified the profile's phone
   * number or e-mail address.
   */
  private profileProved() {
    void find(UserController).getUserInfo();
    showMessage(t('successfully_verified'), { type: 'success' });
    if (navigator.canGoBack) navigator.back();
    else navigator.replaceAll('/profile-edit');
  }

  async loginWithSocialMedia(medium: SocialMedium, ask: SocialQuestions, { redirect }: Way = {}) {
    const { here } = navigator;
    const account = await ask.whichAccount(medium);
    if (!account || here.isLeft) return;
    let answer = await this.repo.loginWithSocialMedia(medium, account);
    if (here.isLeft) return;
    const found = SignInAnswer.fromJson(answer.content);
    const email = found.user?.email ?? found.email ?? account.email;
    if (succeeded(answer) && found.user && !found.token) {
      const isTheirs = await ask.whetherTheirs(found.user);
      if (isTheirs === undefined || here.isLeft) return;
      answer = await this.repo.existingAccountCheck(email ?? '', isTheirs, medium);
      if (here.isLeft) return;
    }
    const { token, temporaryToken } = SignInAnswer.fromJson(answer.content);
    if (!succeeded(answer) || !(token || temporaryToken)) return ApiChecker.checkApi(answer);
    if (token) return this.completeSignIn(token, { redirect });
    const known = { email, userName: account.name, redirect };
    navigator.to(rememberSignInPage(pages.updateProfile(known)));
  }

  /** Registers a new customer after a sign-in with Google or Facebook. */
  async registerWithSocialMedia(customer: NewCustomer, more: MoreFields, way: DraftWay = {}) {
    const { phone } = customer;
    const isTriedAgain = unfinished.read(unansweredKey) === phone;
    unfinished.keep(unansweredKey, phone);
    const request = this.repo.registerWithSocialMedia(customer, more);
    const refused = await this.join(request, phone, { ...way, asked: 'phone', isTheirs: isTriedAgain });
    if (!(await request).isOutage) unfinished.forget(unansweredKey);
    return refused;
  }

  /**
   * Registers a new customer after a sign-in with a one-time code. If the phone number already has an
   * account, an earlier request without a response has created it, and the customer can sign in to it.
   */
  updateNewUserProfileAndLogin(customer: NewCustomer, more: MoreFields, way: DraftWay = {}) {
    const request = this.repo.updateNewUserProfileAndLogin(customer, more);
    return this.join(request, customer.phone, { ...way, asked: 'email', isTheirs: true });
  }

  /**
   * Finishes a registration. `isTheirs` means that an existing account with this phone number is the
   * customer's own.
   */
  private async join(
    request: Promise<Answer>,
    phone: string,
    { redirect, draft, asked, isTheirs }: DraftWay & { asked: 'phone' | 'email'; isTheirs: boolean },
  ) {
    const { here } = navigator;
    const identity: Identity = { kind: 'phone', value: phone };
    let refusals: ReturnType<typeof refusalsIn> | undefined;
    const send = async () => {
      const answer = await request;
      const { token, temporaryToken } = SignInAnswer.fromJson(answer.content);
      const isIn = succeeded(answer) && Boolean(token || temporaryToken);
      if (isIn || (isTheirs && refusalsIn(answer).phone)) return true;
      if (!here.isLeft) refusals = refuse(answer, asked);
      return false;
    };
    const goOn = async () => {
      const { token } = SignInAnswer.fromJson((await request).content);
      if (here.isLeft) return;
      if (token) this.completeSignIn(token, { redirect, identity });
      else this.sendVerificationCode('otp-login', identity, { redirect, inPlace: true });
    };
    await (draft ? draft.save(send, goOn) : whenDone(send(), goOn));
    return refusals;
  }

  /**
   * Finishes every kind of sign-in: stores the login if "Remember me" is ticked, saves the token, and opens
   * the next page.
   */
  private completeSignIn(token: string, { redirect, identity, password = '' }: Way & Partial<PasswordLogin>) {
    const remembered = rememberedSignIn('customer');
    if (this.rememberMe && identity) void remembered.save({ number: identity.value, password });
    else if (this.rememberMe !== undefined) void remembered.forget();
    void this.saveUserToken(token);
    openAfterSignIn(redirect);
  }

  /** Signs in with a token, and stays on the current page. */
  async saveUserToken(token: string) {
    const done = signedIn(token);
    void find(SplashController).updateLanguage({ silent: true });
    void updateToken();
    void find(UserController).getUserInfo();
    await done;
  }

  readonly clearSharedData = clearSharedData;
  readonly updateToken = updateToken;

  signOut() {
    endSession();
    navigator.replaceAll('/');
  }

  isNotificationActive() {
    return this.hasSound;
  }

  toggleNotificationSound() {
    this.hasSound = !this.hasSound;
    preferences.set(soundKey, this.hasSound);
  }

  /** Whether to show the welcome for invited customers, which appears only once. */
  getIsShowReferralBottomSheet() {
    return preferences.flag(referralKey) ?? true;
  }

  toggleReferralBottomSheetShow() {
    preferences.set(referralKey, false);
  }
}

/** Shows the server's error as a message, unless the form shows it below `field`. */
function refuse(answer: Answer, field: 'phone' | 'email') {
  const refusals = refusalsIn(answer);
  if (!refusals[field]) ApiChecker.checkApi(answer);
  return refusals;
}

/**
 * Opens the page that the customer wanted, with the home page below it. Without a saved address, only the
 * wanted page opens, because the home page would ask for an address first.
 */
function openAfterSignIn(redirect: string | undefined) {
  // A user who came to work as a provider continues in the provider's app.
  if (!redirect && modeController.intent.forProvider) return modeController.enterMode('provider');
  const wanted = validRedirect(redirect) ?? '/';
  const home = pages.home({});
  const opened = wanted === '/' ? [home] : pages.home.in(wanted) ? [wanted] : [home, wanted];
  navigator.openStack(savedAddress.read() ? opened : opened.slice(-1));
}

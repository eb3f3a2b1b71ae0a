import { observable } from 'mobx';

import { ApiChecker } from '#/customer/api/api-checker';
import { savedAddress } from '#/customer/common/saved-address';
import { UserController } from '#/customer/feature/profile/user-controller';
import { UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { configuration } from '#/customer/helper/configuration';
import { RouteHelper, validRedirect } from '#/customer/route-helper';
import { signedIn } from '#/mode/account';
import { morvaneSession } from '#/mode/session';
import { preferences } from '#/platform/preferences';
import { push } from '#/platform/push';
import { signInWithSocialMedium, type SocialMedium } from '#/platform/social-sign-in';
import { type Answer, succeeded } from '#/shared/api/answer';
import type { CodeUse } from '#/shared/auth/code-use';
import { problemOf, provedBy, type SentCode } from '#/shared/auth/one-time-codes';
import { isUnverified, type PasswordLogin, tokenOf } from '#/shared/auth/password-sign-in';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import type { Identity } from '#/shared/phone/phone';
import { one, record, text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find, forgetAccount, register } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AuthRepo, type MoreFields, type NewCustomer } from './auth-repo';
import { clearSharedData, signOut } from './sign-out';
import type { SignUpBody } from './sign-up-body';

const soundKey = 'corben_notification';
const referralKey = 'referred_bottom_sheet';

/** A token for a customer who is known, or one with which a new customer goes on to register. */
const SignInAnswer = record({ token: text, temporaryToken: text, email: text, user: one(UserInfoModel) });

/** `redirect` is the page that the customer was on the way to. */
interface Way {
  redirect?: string | undefined;
}

/** All ways into the customer's account and out of it. They tell the customer themselves what went wrong. */
export class AuthController {
  /** Whether to remember who signs in. Undefined where nobody was asked. */
  rememberMe: boolean | undefined;
  @observable private accessor hasSound = preferences.flag(soundKey) ?? true;

  constructor(private readonly repo: AuthRepo) {}

  get isLoggedIn() {
    return morvaneSession.isLoggedIn;
  }

  async login(login: PasswordLogin, { redirect }: Way = {}) {
    const answer = await this.repo.login(login);
    const token = tokenOf(answer);
    const { identity, password } = login;
    if (token) return this.completeSignIn(token, { redirect, identity, password });
    if (isUnverified(answer)) this.sendVerificationCode('verification', identity, { redirect });
    else showMessage(problemOf(answer));
  }

  async registration(body: SignUpBody, more: MoreFields, { redirect }: Way = {}) {
    const answer = await this.repo.registration(body, more);
    if (answer.code === 'referral_code_400') return showMessage(t('invalid_refer_code'));
    if (!succeeded(answer, 'registration_200')) return ApiChecker.checkApi(answer);
    const { phoneVerification, emailVerification } = configuration();
    const { token } = SignInAnswer.fromJson(answer.content);
    if (phoneVerification || emailVerification) {
      const identity: Identity = phoneVerification
        ? { kind: 'phone', value: body.phone ?? '' }
        : { kind: 'email', value: body.email ?? '' };
      // The account is there already: there is nothing to come back to.
      this.sendVerificationCode('verification', identity, { redirect, inPlace: true });
    } else if (token) this.completeSignIn(token, { redirect });
    showMessage(t('registration_200'), { type: 'success' });
  }

  /** Opens the page that sends a code to a phone number or e-mail address and asks for it. */
  sendVerificationCode(
    use: CodeUse,
    identity: Identity,
    { redirect, inPlace }: Way & { inPlace?: boolean } = {},
  ) {
    const address = RouteHelper.getVerificationRoute({ use, identity }, { redirect, unsent: true });
    if (inPlace) navigator.replace(address);
    else navigator.to(address);
  }

  /** Goes on after a code was right. */
  async codeProved(answer: Answer, sent: SentCode, code: string, { redirect }: Way = {}) {
    const { use, identity } = sent;
    if (use === 'forget-password')
      return navigator.replace(RouteHelper.getChangePasswordRoute(provedBy(sent, code), redirect));
    if (use === 'profile') return this.profileProved();
    const { token, temporaryToken } = SignInAnswer.fromJson(answer.content);
    if (token) this.completeSignIn(token, { redirect, identity });
    else if (temporaryToken)
      navigator.replace(RouteHelper.getUpdateProfileRoute({ phone: identity.value, redirect_to: redirect }));
    else showMessage(t('verification_failed'));
  }

  /** The customer has shown that a changed phone number or e-mail address is theirs. No session begins. */
  private async profileProved() {
    await find(UserController).getUserInfo();
    showMessage(t('successfully_verified'), { type: 'success' });
    if (navigator.canGoBack) navigator.back();
    else navigator.replaceAll('/profile-edit');
  }

  async loginWithSocialMedia(medium: SocialMedium, { redirect }: Way = {}) {
    const { askWhichAccount, askWhetherTheirs } = await import('./social-questions');
    const account = await signInWithSocialMedium(medium, (accounts) =>
      askWhichAccount(medium, accounts),
    ).catch((error: unknown) => {
      console.debug(`${medium}_login: `, error);
      showMessage(t('social_sign_in_failed', { name: t(medium) }));
      return undefined;
    });
    if (!account) return;
    const answer = await this.repo.loginWithSocialMedia(medium, account);
    if (!succeeded(answer, 'auth_login_200')) return showMessage(problemOf(answer));
    const { token, temporaryToken, user, email = account.email } = SignInAnswer.fromJson(answer.content);
    if (token) return this.completeSignIn(token, { redirect });
    if (user) {
      const isTheirs = await askWhetherTheirs(user);
      if (isTheirs !== undefined)
        await this.existingAccountCheck(user.email ?? email ?? '', isTheirs, medium, { redirect });
    } else if (temporaryToken) this.completeProfile({ email, userName: account.name, redirect });
    else showMessage(problemOf(answer));
  }

  /** Joins the social account with the one that has its e-mail address, or leaves that one to somebody else. */
  private async existingAccountCheck(
    email: string,
    isTheirs: boolean,
    medium: SocialMedium,
    { redirect }: Way,
  ) {
    const answer = await this.repo.existingAccountCheck(email, isTheirs, medium);
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    const { token, temporaryToken } = SignInAnswer.fromJson(answer.content);
    if (token) this.completeSignIn(token, { redirect });
    else if (temporaryToken) this.completeProfile({ email, redirect });
  }

  private completeProfile({
    redirect,
    ...known
  }: Way & { email?: string | undefined; userName?: string | undefined }) {
    navigator.to(RouteHelper.getUpdateProfileRoute({ ...known, redirect_to: redirect }));
  }

  /** Registers a new customer after a sign-in with Google or Facebook. */
  async registerWithSocialMedia(customer: NewCustomer, more: MoreFields, { redirect }: Way = {}) {
    const answer = await this.repo.registerWithSocialMedia(customer, more);
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    const { token, temporaryToken } = SignInAnswer.fromJson(answer.content);
    if (token) return this.completeSignIn(token, { redirect });
    const identity = { kind: 'phone', value: customer.phone } as const;
    if (temporaryToken) this.sendVerificationCode('otp-login', identity, { redirect, inPlace: true });
  }

  /** Registers a new customer after a sign-in with a code. */
  async updateNewUserProfileAndLogin(customer: NewCustomer, more: MoreFields, { redirect }: Way = {}) {
    const answer = await this.repo.updateNewUserProfileAndLogin(customer, more);
    const { token } = SignInAnswer.fromJson(answer.content);
    const identity = { kind: 'phone', value: customer.phone } as const;
    if (succeeded(answer) && token) this.completeSignIn(token, { redirect, identity });
    else ApiChecker.checkApi(answer);
  }

  /** Every sign-in ends here, whatever road led to it. */
  private completeSignIn(token: string, { redirect, identity, password = '' }: Way & Partial<PasswordLogin>) {
    const remembered = rememberedSignIn('customer');
    if (this.rememberMe && identity) void remembered.save({ number: identity.value, password });
    else if (this.rememberMe !== undefined) void remembered.forget();
    // What was loaded for a guest isn't the customer's.
    forgetAccount();
    void this.saveUserToken(token);
    openAfterSignIn(redirect);
  }

  /** Makes the token's account the one that is signed in, and stays on the page. */
  async saveUserToken(token: string) {
    const done = signedIn(token);
    void find(SplashController).updateLanguage({ silent: true });
    void this.updateToken();
    void find(UserController).getUserInfo();
    await done;
  }

  /** Tells the server where this customer's push messages go. */
  async updateToken() {
    const { token } = morvaneSession;
    const device = await push()
      .then((road) => road.token())
      .catch(() => undefined);
    if (token && morvaneSession.token === token) await this.repo.updateToken(device ?? '@');
  }

  readonly signOut = signOut;
  readonly clearSharedData = clearSharedData;

  isNotificationActive() {
    return this.hasSound;
  }

  toggleNotificationSound() {
    this.hasSound = !this.hasSound;
    preferences.set(soundKey, this.hasSound);
  }

  /** Whether the newcomer who was invited may still be welcomed. */
  getIsShowReferralBottomSheet() {
    return preferences.flag(referralKey) ?? true;
  }

  toggleReferralBottomSheetShow() {
    preferences.set(referralKey, false);
  }
}

register(AuthController, () => new AuthController(find(AuthRepo)));

/** On to the page that the customer was on the way to, with home below it; else home, which needs a place first. */
function openAfterSignIn(redirect: string | undefined) {
  const wanted = validRedirect(redirect);
  const isHome = !wanted || /^\/(home)?([?]|$)/.test(wanted);
  const home = RouteHelper.getMainRoute();
  if (!savedAddress.read()) navigator.replaceAll(isHome ? '/access-location' : wanted);
  else navigator.reopen(isHome ? [home] : [home, wanted]);
}

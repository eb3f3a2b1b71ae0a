import { observable, reaction, when } from 'mobx';

import { ApiChecker } from '#/customer/api/api-checker';
import { guestIdKey } from '#/customer/api/api-client';
import { ConfigModel } from '#/customer/api/config-model';
import { DataSyncHelper } from '#/customer/api/data-sync-helper';
import { makeGuestId } from '#/customer/common/guest-id';
import { AppConstants } from '#/customer/util/app-constants';
import { languageKey } from '#/mode/mode-strings';
import { morvaneRealtime } from '#/mode/realtime';
import { preferences } from '#/platform/preferences';
import { succeeded } from '#/shared/api/answer';
import { Load } from '#/shared/api/load';
import type { ResponseModel } from '#/shared/api/response-model';
import { MaintenanceWatch } from '#/shared/configuration/maintenance-watch';
import { find, register } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SplashRepo } from './splash-repo';

const initialLanguageKey = 'initial-language';
const cookiesKey = 'corben_accept_cookies';

/** What the device knows before the customer has chosen anything. */
const defaults = () => ({
  corben_theme: false,
  corben_country_code: AppConstants.languages[0]?.countryCode ?? 'BD',
  [languageKey]: AppConstants.languages[0]?.languageCode ?? 'bn',
  corben_search_history: [],
  corben_notification: true,
  corben_notification_count: 0,
  [cookiesKey]: false,
  [guestIdKey]: makeGuestId(),
  referred_bottom_sheet: true,
  [initialLanguageKey]: true,
  onboarding_screen: true,
});

const readConfiguration = (body: unknown) => {
  const model = ConfigModel.fromJson(body);
  return model.content && model;
};

/** Holds the business's configuration, and what the customer's app needs from its first start on. */
export class SplashController {
  readonly configuration = new Load<ConfigModel>();
  @observable accessor cookiesAccepted = false;
  @observable accessor isNewsletterLoading = false;
  private readonly maintenance = new MaintenanceWatch('mobileApp', '/');
  private readonly stopFollowing = reaction(
    () => this.configModel.content?.realtime,
    (settings) => morvaneRealtime.configure(settings),
  );

  constructor(private readonly repo: SplashRepo) {}

  /** Without content until the first configuration is here: every reader has a default of its own. */
  get configModel(): ConfigModel {
    return this.configuration.value ?? {};
  }

  /** Loads the configuration anew, the stored one first. True when a fresh one came. */
  async getConfigData() {
    const fresh = await this.configuration.from(
      DataSyncHelper.ask((source) => this.repo.getConfigData(source), readConfiguration),
    );
    if (fresh) this.maintenance.follow(fresh.content?.maintenance);
    return fresh !== undefined;
  }

  /** Resolves once there is a configuration, stored or fresh. Without either it never does. */
  untilConfigured() {
    return when(() => this.configModel.content !== undefined);
  }

  getGuestId() {
    return preferences.text(guestIdKey) ?? '';
  }

  setGuestId(id: string) {
    preferences.set(guestIdKey, id);
  }

  initSharedData() {
    for (const [key, value] of Object.entries(defaults())) {
      if (!preferences.has(key)) preferences.set(key, value);
    }
  }

  getCookiesData() {
    this.cookiesAccepted = preferences.flag(cookiesKey) ?? false;
  }

  getAcceptCookiesStatus(text: string) {
    return preferences.text('cookies_management') === text;
  }

  isShowInitialLanguageScreen() {
    return preferences.flag(initialLanguageKey) === true && AppConstants.languages.length > 1;
  }

  disableShowInitialLanguageScreen() {
    preferences.set(initialLanguageKey, false);
  }

  disableShowOnboardingScreen() {
    preferences.set('onboarding_screen', false);
  }

  async newsLetterSubscription(email: string): Promise<ResponseModel> {
    this.isNewsletterLoading = true;
    const answer = await this.repo.newsLetterSubscription(email);
    this.isNewsletterLoading = false;
    if (succeeded(answer)) return { isSuccess: true, message: t('successfully_subscribed') };
    return { isSuccess: false, message: answer.errors[0]?.message ?? answer.message ?? answer.statusText };
  }

  /** Reports an address without a page. Its parameters may be private and stay here. */
  async addError404UrlToServer(url: string) {
    await this.repo.addError404UrlToServer(url.replace(/[?#].*$/, ''));
  }

  /** Tells the server which language its messages to this customer should have. */
  async updateLanguage({ silent = false } = {}) {
    const answer = await this.repo.updateLanguage(this.getGuestId());
    if (!silent && !succeeded(answer, 'default_200')) ApiChecker.checkApi(answer);
  }

  dispose() {
    this.maintenance.dispose();
    this.stopFollowing();
  }
}

register(SplashController, () => new SplashController(find(SplashRepo)), { keepAtSignOut: true });

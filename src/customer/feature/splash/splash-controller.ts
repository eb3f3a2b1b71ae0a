import { observable } from 'mobx';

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
import type { ResponseModel } from '#/shared/api/response-model';
import { ConfigurationHolder } from '#/shared/start/configuration-holder';
import { find, register } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SplashRepo } from './splash-repo';

const initialLanguageKey = 'initial-language';

/** What the device knows before the customer has chosen anything. */
const defaults = () => ({
  corben_theme: false,
  corben_country_code: AppConstants.languages[0]?.countryCode ?? 'BD',
  [languageKey]: AppConstants.languages[0]?.languageCode ?? 'bn',
  corben_search_history: [],
  corben_notification: true,
  corben_notification_count: 0,
  corben_accept_cookies: false,
  [guestIdKey]: makeGuestId(),
  referred_bottom_sheet: true,
  [initialLanguageKey]: true,
  onboarding_screen: true,
});

/** One without any setting is none. */
const readConfiguration = (content: unknown) => {
  const model = ConfigModel.fromJson({ content });
  return Object.keys(model.content ?? {}).length > 0 ? model : undefined;
};

/** Holds the business's configuration, and what the customer's app needs from its first start on. */
export class SplashController extends ConfigurationHolder<ConfigModel> {
  @observable accessor isNewsletterLoading = false;

  constructor(private readonly repo: SplashRepo) {
    super({
      app: 'mobileApp',
      ask: DataSyncHelper.ask((source) => repo.getConfigData(source), readConfiguration),
      onRealtime: (settings) => morvaneRealtime.configure(settings),
    });
  }

  getGuestId() {
    return preferences.text(guestIdKey) ?? '';
  }

  initSharedData() {
    for (const [key, value] of Object.entries(defaults())) {
      if (!preferences.has(key)) preferences.set(key, value);
    }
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

  /** Reports an address without a page. */
  async addError404UrlToServer(url: string) {
    await this.repo.addError404UrlToServer(url);
  }

  /** Tells the server which language its messages to this customer should have. */
  async updateLanguage({ silent = false } = {}) {
    const answer = await this.repo.updateLanguage(this.getGuestId());
    if (!silent && !succeeded(answer, 'default_200')) ApiChecker.checkApi(answer);
  }
}

register(SplashController, () => new SplashController(find(SplashRepo)), { keepAtSignOut: true });

/*
 * Holds the customer app's configuration and the first-start choices kept in `preferences`. The
 * inherited ConfigurationHolder gets its data through `ask`, which combines SplashRepo's request
 * with `readConfiguration`. At app start, `initSharedData` runs before `getConfigData`, so that
 * the defaults and the guest id are stored by then.
 */
import { ConfigModel } from '#/customer/api/config-model';
import { preferences } from '#/platform/preferences';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { change } from '#/shared/api/change';
import { languages } from '#/shared/language/languages';
import { initialLanguageKey, languageKey } from '#/shared/language/stored-language';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { guestId, guestIdKey, makeGuestId } from '#/shared/session/guest-id';
import { ConfigurationHolder } from '#/shared/start/configuration-holder';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find, register } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SplashRepo } from './splash-repo';

/** Returns the values that a new device stores at its first start. */
const defaults = () => ({
  corben_theme: false,
  corben_country_code: languages[0].countryCode,
  [languageKey]: languages[0].languageCode,
  corben_search_history: [],
  corben_notification: true,
  corben_notification_count: 0,
  corben_accept_cookies: false,
  [guestIdKey]: makeGuestId(),
  referred_bottom_sheet: true,
  [initialLanguageKey]: true,
  onboarding_screen: true,
});

/** Reads the configuration. Returns undefined if it has no settings. */
const readConfiguration = (content: unknown) => {
  const model = ConfigModel.fromJson({ content });
  // An answer without settings counts as unreadable, so that it can't replace a good configuration
  // with an empty one.
  return Object.keys(model.content ?? {}).length > 0 ? model : undefined;
};

/** Morvane's settings, and what the user has chosen at the first start of the app. */
export class SplashController extends ConfigurationHolder<ConfigModel> {
  private readonly repo: SplashRepo;

  constructor() {
    // A local variable, because `this` can't be used before `super()` returns, and `ask` needs the
    // repo already.
    const repo = find(SplashRepo);
    super({
      app: 'mobileApp',
      ask: DataSyncHelper.ask((source) => repo.getConfigData(source), readConfiguration),
      onRealtime: (settings) => morvaneRealtime.configure(settings),
    });
    this.repo = repo;
  }

  initSharedData() {
    // `defaults()` makes a new guest id on every call, but it is discarded if one is stored.
    for (const [key, value] of Object.entries(defaults())) {
      // Checks for the key, not for a truthy value, so a stored false or 0 also survives.
      if (!preferences.has(key)) preferences.set(key, value);
    }
  }

  isShowInitialLanguageScreen() {
    // With a single language there is nothing to choose, so the screen is skipped even if the flag
    // is still set.
    return preferences.flag(initialLanguageKey) === true && languages.length > 1;
  }

  disableShowInitialLanguageScreen() {
    preferences.set(initialLanguageKey, false);
  }

  disableShowOnboardingScreen() {
    preferences.set('onboarding_screen', false);
  }

  newsLetterSubscription(email: string) {
    return change(this.repo.newsLetterSubscription(email), { doneText: t('successfully_subscribed') });
  }

  async addError404UrlToServer(url: string) {
    // The answer is neither checked nor returned, so callers can't tell whether the report was
    // accepted.
    await this.repo.addError404UrlToServer(url);
  }

  /** Tells the server which language its messages to this customer should have. */
  async updateLanguage({ silent = false } = {}) {
    const answer = await this.repo.updateLanguage(guestId());
    if (!silent && !succeeded(answer, 'default_200')) ApiChecker.checkApi(answer);
  }
}

// The configuration is fetched for everyone and belongs to no account, so signing out is no reason
// to drop it.
register(SplashController, { keepAtSignOut: true });

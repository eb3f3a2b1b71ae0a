/*
 * Draws the provider's own profile page from two sources that load separately. The business and
 * its plan come from PvUserProfileController, whose overview passes through Loaded into the header
 * and the list of links. Two of the three figures in the header come from the dashboard controller
 * instead, so they can arrive later than the rest. Some rows depend on the plan's status or on the
 * configuration, and the switch in the title bar changes the theme without touching either
 * controller.
 */
import {
  Building2,
  KeyRound,
  Landmark,
  Lightbulb,
  Moon,
  Percent,
  Scale,
  Star,
  Sun,
  TicketPercent,
  Trash2,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { configuration } from '#/provider/api/configuration';
import { openCommission } from '#/provider/feature/account/commission-bottom-sheet';
import { openPromotion } from '#/provider/feature/account/promotion-bottom-sheet';
import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { ifPlanIncludes } from '#/provider/feature/subscription/planned';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { appVersion } from '#/shared/configuration/version';
import { useFresh } from '#/shared/news/use-fresh';
import { phoneText } from '#/shared/phone/phone-text';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { toggleTheme } from '#/shared/start/dark-theme';
import { readInstant } from '#/shared/time/read';
import { wholeDaysSince } from '#/shared/time/whole-days-since';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';
import { theme } from '#/ui/theme';

import { askToDeleteAccount } from './ask-to-delete-account';
import { BusinessLogo } from './business-logo';
import type { ProviderInfo } from './overview-model';
import { PvUserProfileController } from './pv-user-profile-controller';
import { VerificationBanner } from './verification-banner';

/** Profile of the business, with links to its settings, reviews, balance and bank account. */
export default observer(function ProfileScreen() {
  const profile = find(PvUserProfileController);
  const dashboard = find(PvDashboardController);
  // Without reload, getProviderInfo would reuse the request it has already made, unless that one
  // had failed, and the page would go on showing the earlier profile.
  useFresh(() => profile.getProviderInfo({ reload: true }), ['profile', 'plan']);
  // The dashboard data is requested only when there are no top cards yet, so opening this page
  // after the dashboard has loaded makes no second request. The figures may therefore be older
  // than the profile beside them, which is reloaded through useFresh.
  useEffect(() => {
    if (!dashboard.topCards) void dashboard.getDashboardData();
  }, [dashboard]);
  // An overview without a business still draws the page, because providerInfo falls back to an
  // empty object. The commission row needs the exact status "commission_base", so a provider on
  // "subscription_base", or with no subscription info, doesn't get it. The rows for reviews and
  // for suggesting a service carry both a page and a handler made for the plan feature that they
  // need.
  return (
    <Screen
      title={t('my_profile')}
      cards
      width={720}
      actions={
        <button
          type="button"
          role="switch"
          aria-checked={theme.dark}
          aria-label={t('dark_mode')}
          className="icon-button size-11"
          onClick={toggleTheme}
        >
          {theme.dark ? <Sun size={21} /> : <Moon size={21} />}
        </button>
      }
      onRefresh={() => profile.getProviderInfo({ reload: true })}
    >
      <Loaded load={profile.overview}>
        {({ providerInfo = {}, subscriptionInfo }) => (
          <div className="flex flex-col gap-3">
            <Head info={providerInfo} />
            <VerificationBanner />
            <Rows>
              <Row icon={KeyRound} title={t('sign_in_and_password')} to={pages.profileInformation({})} />
              <Row icon={Scale} title={t('balance_with_platform')} to={pages.accountInformation({})} />
              <Row icon={Building2} title={t('business_settings')} to={pages.businessSettings({})} />
              <Row
                icon={Star}
                title={t('what_customers_say')}
                to={pages.reviews({})}
                onClick={ifPlanIncludes('review')}
              />
              <Row icon={Landmark} title={t('bank_information')} to={pages.bankInformation({})} />
              {subscriptionInfo?.status === 'commission_base' && (
                <Row icon={Percent} title={t('commission')} onClick={openCommission} />
              )}
              <Row icon={TicketPercent} title={t('promotional_cost')} onClick={openPromotion} />
              <Row
                icon={Lightbulb}
                title={t('suggest_new_service')}
                to={pages.suggestService({})}
                onClick={ifPlanIncludes('service_request')}
              />
              {configuration().providerSelfDelete && (
                <Row icon={Trash2} title={t('delete_account')} danger onClick={askToDeleteAccount} />
              )}
            </Rows>
            <p className="text-hint text-small py-6 text-center">
              {t('app_version')} {digits(appVersion)}
            </p>
          </div>
        )}
      </Loaded>
    </Screen>
  );
});

const Head = observer(function Head({ info }: { info: ProviderInfo }) {
  const { companyName, companyPhone, companyEmail, verifiedBadge, createdAt } = info;
  // Before the dashboard has answered, topCards is missing and both totals are undefined, which
  // ColumnText draws as blank instead of as a misleading 0.
  const { totalSubscribedServices, totalBookingServed } = find(PvDashboardController).topCards ?? {};
  // The phone number takes precedence, and the e-mail address appears only when companyPhone is
  // missing or empty. Both lines of text may break anywhere, so a long name or address without
  // spaces can't widen the card.
  return (
    <section className="card flex flex-col items-center p-5 text-center">
      <BusinessLogo info={info} className="size-20" />
      <h2 className="text-over-large mt-3 line-clamp-2 leading-snug font-bold wrap-anywhere">
        {companyName} {verifiedBadge && <VerifiedMark size={20} className="inline-block" />}
      </h2>
      <p className="text-hint wrap-anywhere">{companyPhone ? phoneText(companyPhone) : companyEmail}</p>
      <dl className="mt-5 grid w-full grid-cols-3 gap-2">
        <ColumnText value={totalSubscribedServices} title={t('total_subscribed_services')} />
        <ColumnText value={totalBookingServed} title={t('total_booking_served')} />
        <ColumnText value={wholeDaysSince(readInstant(createdAt))} title={t('days_since_joined')} />
      </dl>
    </section>
  );
});

/**
 * The title comes first in the markup, as a description list requires, and the reversed column
 * puts the figure above it. In a reversed column justify-end packs towards the top, so the figures
 * stay level when one title wraps to two lines. The minimum height of one line keeps the space
 * while the value is undefined, so nothing shifts when it arrives. A value of 0 is a real figure
 * and goes through digits.
 */
const ColumnText = ({ value, title }: { value: number | undefined; title: string }) => (
  <div className="flex flex-col-reverse justify-end">
    <dt className="text-hint text-small">{title}</dt>
    <dd className="text-extra-large min-h-[1lh] font-bold">{value === undefined ? '' : digits(value)}</dd>
  </div>
);

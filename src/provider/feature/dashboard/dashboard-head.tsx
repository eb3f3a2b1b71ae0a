/*
 * Fills the account header from two shared controllers: the profile controller supplies the name,
 * the picture and the load state, and the splash controller tells whether there is a new job post.
 * The link to the job posts appears only if the configuration has bidding switched on, and its
 * opening goes through the plan check for bidding. Being an observer, the header follows changes
 * in both controllers.
 */
import { Newspaper } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { ProviderBell } from '#/provider/feature/account/provider-bell';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { ifPlanIncludes } from '#/provider/feature/subscription/planned';
import { pages } from '#/provider/pages';
import { AccountHead } from '#/ui/account-head';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Header with the name of the business, and links to customers' job posts and to notifications. */
export const DashboardHead = observer(function DashboardHead() {
  const { overview, providerInfo } = find(PvUserProfileController);
  // Until the profile has arrived, the empty object leaves both fields undefined, so the name
  // falls back to a general text. The header counts as loading only while the profile is missing
  // and its request hasn't failed.
  const { companyName, logoFullPath } = providerInfo ?? {};
  const { hasNewPost } = find(PvSplashController);
  return (
    <AccountHead
      title={t('dashboard')}
      name={companyName || t('profile')}
      initials={companyName}
      picture={logoFullPath}
      loading={!providerInfo && !overview.failed}
      to={pages.publicProfile({})}
    >
      {configuration().biddingStatus && (
        <PageLink
          to={pages.customerRequests({})}
          label={t(hasNewPost ? 'new_customer_post' : 'customer_requests')}
          onOpen={ifPlanIncludes('bidding')}
          className="relative grid size-11 shrink-0 place-items-center rounded-full outline-white"
        >
          <Newspaper size={23} strokeWidth={1.8} aria-hidden />
          {hasNewPost && (
            <span className="bg-danger-ground ring-primary absolute end-2 top-2 size-2.5 rounded-full ring-2" />
          )}
        </PageLink>
      )}
      <ProviderBell />
    </AccountHead>
  );
});

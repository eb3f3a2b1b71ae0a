import { Newspaper } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { ifPlanIncludes } from '#/provider/feature/subscription/planned';
import { pages } from '#/provider/pages';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/**
 * Link to the posts in which customers ask for offers. It shows for a few seconds after a new post has
 * arrived.
 */
export const PostButton = observer(function PostButton() {
  const splash = find(PvSplashController);
  if (!splash.isPostFresh || !splash.content.biddingStatus) return null;
  return (
    <PageLink
      to={pages.customerRequests({})}
      onOpen={ifPlanIncludes('bidding')}
      className="bg-filled text-on-primary shadow-panel message-from-bottom desktop:fixed desktop:bottom-4 absolute end-4 bottom-20 z-6 flex min-h-12 items-center gap-2 rounded-full px-5 font-medium"
    >
      <Newspaper size={20} aria-hidden />
      {t('new_customer_post')}
    </PageLink>
  );
});

/*
 * Shows the provider's tabs in a `TabPage`, with the button for new posts and, outside desktop
 * layout, the trial banner.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { pages } from '#/provider/pages';
import { TabPage } from '#/shared/side/tab-page';
import { find } from '#/ui/registry';
import { layout } from '#/ui/width';

import { PostButton } from './post-button';
import { tabs } from './tabs';
import { TrialBanner } from './trial-banner';

/** The provider's home page with its five tabs. */
export default observer(function BottomNavScreen() {
  // Runs once when the page mounts. `void` discards the promise, because React accepts only a
  // cleanup function as an effect's result.
  useEffect(() => void find(PvDashboardController).getDashboardData(), []);
  return (
    <TabPage root={pages.root} tabs={tabs} besideWide>
      <PostButton />
      {!layout.isDesktop && <TrialBanner />}
    </TabPage>
  );
});

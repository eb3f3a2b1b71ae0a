/*
 * Draws the home page and decides when its data is loaded. Whether the area has services is kept
 * as state, because it selects both the lists to load and the content below the chips. Mounting,
 * returning to the app, going online and pulling to refresh all pass through the same user and
 * area checks, and a changed result makes the loading effect run again.
 */
import './home.css';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { checkPlace } from '#/customer/feature/splash/check-place';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
import { morvaneSession } from '#/shared/session/session';
import { Fetched } from '#/ui/fetched';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { MvAnimatedHeader } from './animated-header';
import { HomeFeed } from './home-feed';
import { HomeLists, hasServices } from './home-lists';
import { MvQuickChipsRow } from './quick-chips-row';
import { useStill } from './use-still';

const withoutServices = () => import('./home-without-services');
const webHome = () => import('./web-home-screen');

export const HomeScreen = observer(function HomeScreen() {
  // React calls hasServices once for the initial value. Later changes to the saved address reach
  // this state only through check().
  const [isServed, setServed] = useState(hasServices);
  const { directProviderBooking, isRebookingFeatureEnabled } = configuration();
  const { isDesktop } = layout;

  // Load the lists again when the services, the settings or the window's width change, because the home page
  // then shows other lists.
  useEffect(() => {
    void find(HomeLists).load();
  }, [isServed, directProviderBooking, isRebookingFeatureEnabled, isDesktop]);

  useStill();
  // Returns undefined, so React has no cleanup to run.
  useEffect(getUserInfo, []);
  const check = async () => {
    getUserInfo();
    await checkPlace();
    // Read after checkPlace() has finished, so that its outcome counts. An unchanged value causes
    // no second load.
    setServed(hasServices());
  };
  const refresh = async () => {
    void find(SplashController).getConfigData();
    void find(CartController).getCartListFromServer();
    // With reload, lists that are already here are requested too. If check() changes isServed
    // meanwhile, the effect's own load skips lists still loading.
    await Promise.all([check(), find(HomeLists).load({ reload: true })]);
  };
  useEffect(
    () =>
      onConnectivity((online) => {
        // Without reload, this requests lists that are missing, including failed ones, and those
        // marked as changing.
        if (online) void check().then(() => find(HomeLists).load());
      }),
    [],
  );
  // While the app was in the background, the area may have lost or gained services.
  useEffect(() => onResumed(() => void check()), []);

  // Must stay below the hooks, because the width can change between renders and React needs the
  // same hooks each time.
  if (isDesktop) {
    return (
      <Screen name={t('home')} back={false} bar={<h1 className="sr-only">{t('home')}</h1>} cards bare>
        <Fetched load={webHome} values={{ isServed }} />
      </Screen>
    );
  }
  return (
    <Screen name={t('home')} back={false} bar={<MvAnimatedHeader />} bare width={1200} onRefresh={refresh}>
      <div className="pt-3.5 pb-28">
        <MvQuickChipsRow />
        {isServed ? <HomeFeed /> : <Fetched load={withoutServices} values={{}} waiting={null} />}
      </div>
    </Screen>
  );
});

function getUserInfo() {
  const user = find(UserController);
  // Several triggers can fire close together, so a request under way is not repeated.
  if (morvaneSession.isLoggedIn && !user.userInfo.loading) void user.getUserInfo();
}

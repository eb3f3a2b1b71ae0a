import './home.css';
import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { BannerView } from '#/customer/feature/banner/banner-view';
import { BookingDetailsController } from '#/customer/feature/booking/booking-details-controller';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { ServiceNotAvailableScreen } from '#/customer/feature/service/service-not-available-screen';
import { checkPlace } from '#/customer/feature/splash/check-place';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { onConnectivity } from '#/platform/connectivity';
import { savedAddress } from '#/shared/address/saved-address';
import { morvaneSession } from '#/shared/session/session';
import { Fetched } from '#/ui/fetched';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { MvAnimatedHeader } from './animated-header';
import { HomeFeed } from './home-feed';
import { homeLists } from './home-lists';
import { MvQuickChipsRow } from './quick-chips-row';

const webHome = () => import('./web-home-screen');

/** What there is where the customer is. */
export const HomeScreen = observer(function HomeScreen() {
  // As long as nobody knows how many services there are, there are some.
  const [isServed, setServed] = useState(hasServices);
  const { directProviderBooking, isRebookingFeatureEnabled } = configuration();

  useEffect(() => {
    void homeLists.load();
  }, [isServed, directProviderBooking, isRebookingFeatureEnabled]);

  useEffect(
    () =>
      when(
        () => !!find(UserController).userInfoModel && !!find(ServiceController).allServiceList.items?.length,
        () => void find(BookingDetailsController).manageDialog(),
      ),
    [],
  );

  const check = async () => {
    if (morvaneSession.isLoggedIn) void find(UserController).getUserInfo();
    await checkPlace();
    setServed(hasServices());
  };
  const refresh = async () => {
    void find(SplashController).getConfigData();
    void find(CartController).getCartListFromServer();
    await check();
    await homeLists.load({ reload: true });
  };
  useEffect(
    () =>
      onConnectivity((online) => {
        if (online) void check().then(() => homeLists.load());
      }),
    [],
  );

  if (layout.isDesktop) {
    return (
      <Screen back={false} bar={<h1 className="sr-only">{t('home')}</h1>} bare width={1200}>
        <Fetched load={webHome} values={{ isServed }} />
      </Screen>
    );
  }
  return (
    <Screen back={false} bar={<MvAnimatedHeader />} bare width={1200} onRefresh={refresh}>
      <div className="pt-3.5 pb-28">
        <MvQuickChipsRow />
        {isServed ? (
          <HomeFeed />
        ) : (
          <>
            <BannerView />
            <div className="flex min-h-[50vh]">
              <ServiceNotAvailableScreen />
            </div>
          </>
        )}
      </div>
    </Screen>
  );
});

const hasServices = () => savedAddress.read()?.availableServiceCount !== 0;

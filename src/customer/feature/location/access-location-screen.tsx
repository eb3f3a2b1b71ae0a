import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { AddressList } from '#/customer/feature/address/address-list';
import { AddressWidget } from '#/customer/feature/address/address-widget';
import { Images } from '#/customer/images';
import { repeatEarlyTap } from '#/mode/early-tap';
import { modeController } from '#/mode/mode-controller';
import { NoDataScreen } from '#/shared/images/no-data';
import { morvaneSession } from '#/shared/session/session';
import { endStill } from '#/shared/start/home-snapshot';
import { Fetched } from '#/ui/fetched';
import { navigator } from '#/ui/navigator';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { LocationButtons } from './location-buttons';
import { LocationController } from './location-controller';

interface AccessLocationScreenProps {
  /** The page that opened this one: "/sign-up" or "home". */
  page?: string;
  /** The page that opens once the customer has chosen a place. */
  route?: string;
}

const landingPage = () => import('#/customer/feature/landing/web-landing-page');

/** Asks where the customer wants services. Opens before any page that has to know the place. */
export default observer(function AccessLocationScreen({ page, route }: AccessLocationScreenProps) {
  const locations = find(LocationController);
  const { isLoggedIn } = morvaneSession;
  // When the back button is pressed a second time, return to the page where the user chooses between the
  // customer's and the provider's app.
  usePressAgain({ leave: () => modeController.backToChooser() });
  useEffect(() => {
    const still = document.querySelector<HTMLElement>('#still');
    endStill();
    const shown = document.querySelector<HTMLElement>('[data-page]:not([inert])');
    if (still && shown) repeatEarlyTap(shown, still);
  }, []);
  // On wide windows the landing page asks for the place, except when the customer comes from the home page to
  // change it.
  if (layout.isDesktop && page !== 'home')
    return (
      <Fetched
        load={landingPage}
        values={{ route, fromSignUp: page === '/sign-up' }}
        waiting={<div className="bg-primary h-[492px]" />}
      />
    );

  const buttons = <LocationButtons route={route} fromSignUp={page === '/sign-up'} />;
  return (
    <Screen
      title={t('set_location')}
      back={navigator.canGoBack}
      cards={isLoggedIn}
      width={720}
      footer={!layout.isDesktop && buttons}
    >
      {isLoggedIn ? (
        <>
          {locations.addressList.value?.length !== 0 && (
            <h2 className="text-large mb-3 font-bold">{t('mv_loc_saved')}</h2>
          )}
          <AddressList empty={<NoDataScreen type="address" text="no_saved_address_found" />}>
            {(address) => (
              <AddressWidget
                address={address}
                onSelect={() => void locations.saveAddressAndNavigate(address, { route })}
              />
            )}
          </AddressList>
          {layout.isDesktop && <div className="mt-8">{buttons}</div>}
        </>
      ) : (
        <EmptyView
          picture={Images.mapLocation}
          title={t('find_services_near_you')}
          text={t('please_select_you_location_to_start_exploring_available_services_near_you')}
        >
          {layout.isDesktop && buttons}
        </EmptyView>
      )}
    </Screen>
  );
});

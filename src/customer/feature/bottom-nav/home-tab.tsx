/*
 * Shows the customer's home tab: a greeting above a message and one button, both chosen by how
 * many services the saved address has. The address lives in `savedAddress`, and the tab keeps a
 * copy of it in its state. So `load` first runs the place check and then copies the address again.
 * Loading starts when connectivity is reported as online and when the customer refreshes. The
 * header receives only the address text and takes the customer's name from the session and the
 * user controller itself.
 */
import { ChevronDown, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { MvLocationSheet } from '#/customer/feature/location/location-sheet';
import { NotificationBell } from '#/customer/feature/menu/notification-bell';
import { UserController } from '#/customer/feature/profile/user-controller';
import { fullName } from '#/customer/feature/profile/user-info-model';
import { checkPlace } from '#/customer/feature/splash/check-place';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { onConnectivity } from '#/platform/connectivity';
import { savedAddress } from '#/shared/address/saved-address';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { useDarkHead } from '#/ui/dark-head';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';
import { layout } from '#/ui/width';

/** Greets the customer, and says what there is at their place. */
export const HomeTab = observer(function HomeTab() {
  // The function form reads the saved address on the first render only. Later changes reach the
  // tab through `load`.
  const [place, setPlace] = useState(() => savedAddress.read());
  const load = async () => {
    // Not awaited, so the place check doesn't have to wait for the profile. Guests have no profile
    // to ask for.
    if (morvaneSession.isLoggedIn) void find(UserController).getUserInfo();
    await checkPlace();
    // Must come after `checkPlace`, so that the tab renders the address as it is after the check.
    setPlace(savedAddress.read());
  };
  // Both parts run at the same time, and the returned promise resolves once both are done.
  const refresh = () => Promise.all([load(), find(SplashController).getConfigData()]);
  // What `onConnectivity` returns becomes the cleanup of the effect. The empty list is enough
  // because `load` uses nothing from a particular render except the stable `setPlace`.
  useEffect(() => onConnectivity((online) => online && void load()), []);

  // Undefined and 0 differ. With 5, the title names the number; with undefined, it speaks of
  // services nearby; both lead to the services. Only 0 says that there are none and leads to the
  // service areas.
  const count = place?.availableServiceCount;
  // As long as nobody knows, there is something.
  const isServed = count !== 0;
  return (
    <Screen back={false} bar={<Greeting place={place?.address} />} onRefresh={refresh}>
      <section className="desktop:my-12 mx-auto my-6 flex w-full max-w-md flex-col items-center text-center">
        <img src={Images.onboardingOne} alt="" width={300} height={244} />
        <h2 className="text-extra-large mt-6 font-bold text-balance">
          {count
            ? t('services_in_your_area', { count: digits(count) })
            : t(isServed ? 'services_near_you' : 'services_are_not_available')}
        </h2>
        <p className="text-hint mt-1.5 text-pretty">{t('on_boarding_data_1')}</p>
        {isServed ? (
          <Button
            className="mt-6 min-w-52"
            onClick={() => navigator.to(pages.services({ fromPage: 'all_service' }))}
          >
            {t('available_service')}
          </Button>
        ) : (
          <Button className="mt-6 min-w-52" onClick={() => navigator.to(pages.serviceArea({}))}>
            {t('view_available_areas')}
          </Button>
        )}
      </section>
    </Screen>
  );
});

const Greeting = observer(function Greeting({ place }: { place: string | undefined }) {
  // Called on every render with the condition as its argument, because React hooks must not be
  // called conditionally.
  useDarkHead(!layout.isDesktop);
  const { isLoggedIn } = morvaneSession;
  // For guests, and as long as the name is missing or empty, the title falls back to the general
  // welcome.
  const user = isLoggedIn ? find(UserController).userInfoModel : undefined;
  const name = user && fullName(user);
  return (
    <header className="desktop:rounded-none rounded-b-3xl bg-linear-to-bl from-[#0e3b22] to-[#0b1f13] pt-(--safe-top) text-white">
      <div className="desktop:px-0 desktop:py-10 mx-auto max-w-[1200px] px-5 pt-1 pb-7">
        {/* A wide window has both in its menu bar. */}
        <div className="desktop:hidden -mx-2 mb-4 flex items-center gap-2">
          <button
            type="button"
            aria-haspopup="dialog"
            onClick={MvLocationSheet.show}
            className="flex min-h-12 min-w-0 flex-1 items-center gap-2 rounded-xl px-2 text-start outline-white"
          >
            <MapPin size={18} className="shrink-0" aria-hidden />
            <span className="truncate">{place}</span>
            <ChevronDown size={18} className="shrink-0 opacity-70" aria-hidden />
          </button>
          <NotificationBell />
        </div>
        <h1 className="text-over-large line-clamp-2 min-h-[1.5em] leading-normal font-bold text-balance">
          {name ? t('welcome_name', { name }) : t('welcome_to', { name: 'Morvane' })}
        </h1>
      </div>
    </header>
  );
});

import { LocateFixed, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { LocationController } from './location-controller';

interface LocationButtonsProps {
  /** The page to go on to. */
  route?: string | undefined;
  fromSignUp?: boolean;
  /** Shows the map elsewhere than on its own page. */
  onMap?: () => void;
}

/** Opens the map for a new place, which then leads on to the page that waits for one. */
export const pickOnMap = ({ route, fromSignUp }: Pick<LocationButtonsProps, 'route' | 'fromSignUp'>) =>
  navigator.to(
    pages.pickMap({
      page: route ?? (fromSignUp ? '/sign-up' : '/access-location'),
      route: route !== undefined,
    }),
  );

/** The two ways to a new place: where the device is, or a point on the map. */
export const LocationButtons = observer(function LocationButtons({
  route,
  fromSignUp = false,
  onMap,
}: LocationButtonsProps) {
  const locations = find(LocationController);
  return (
    <div className="mx-auto flex w-full max-w-[700px] flex-col gap-1">
      <Button
        wide
        icon={<LocateFixed size={20} />}
        onClick={() => void locations.useCurrentLocation({ route })}
      >
        {t('use_current_location')}
      </Button>
      <Button
        wide
        look="plain"
        icon={<MapPin size={20} />}
        onClick={onMap ?? (() => pickOnMap({ route, fromSignUp }))}
      >
        {t('set_from_map')}
      </Button>
    </div>
  );
});

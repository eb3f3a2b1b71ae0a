import { LocateFixed, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { LocationController } from './location-controller';

interface LocationButtonsProps {
  /** The page to open once the place is chosen. */
  route?: string | undefined;
  fromSignUp?: boolean;
  /** Opens the map. By default, the map opens on its own page. */
  onMap?: () => void;
}

/** Opens the page with the map. Once the customer has chosen a place there, the page `route` opens. */
export const pickOnMap = ({ route, fromSignUp }: Pick<LocationButtonsProps, 'route' | 'fromSignUp'>) =>
  navigator.to(
    pages.pickMap({
      page: route ?? (fromSignUp ? '/sign-up' : '/access-location'),
      route: route !== undefined,
    }),
  );

/** Buttons for two ways to choose a place: the device's position, or a point on the map. */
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

import { observer } from 'mobx-react-lite';

import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { LocationController } from './location-controller';
import { PickMap } from './pick-map';

/** Opens a dialog with the map, for wide windows. On phones, the map has its own page. */
export const openPickMapDialog = () =>
  navigator.dialog(<PickMapDialog />, { title: t('set_location'), width: 960 });

const PickMapDialog = observer(function PickMapDialog() {
  const locations = find(LocationController);
  return (
    <div className="mt-4 flex h-[calc(85dvh-80px)] flex-col overflow-hidden rounded-b-2xl">
      <PickMap
        pickLabel="pick_location"
        onPick={(place) => void locations.saveAddressAndNavigate(locations.addressOf(place))}
      />
    </div>
  );
});

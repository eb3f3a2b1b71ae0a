import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import type { Position } from '#/platform/position';
import { PvApiClient } from '#/provider/api/api-client';
import { configuration } from '#/provider/api/configuration';
import { PointMap } from '#/shared/map/point-map';
import { PointPicker } from '#/shared/map/point-picker';
import { PointSummary } from '#/shared/map/point-summary';
import { MapPoint, type PlaceInZone } from '#/shared/place/map-point';
import { Places } from '#/shared/place/places';
import type { Coordinates } from '#/shared/records/coordinates';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

const dhaka = { latitude: 23.8103, longitude: 90.4125 };

/** What the map shows before anybody's place is known. */
function ground() {
  const { lat: latitude, lon: longitude } = configuration().defaultLocation?.default ?? {};
  return asPosition({ latitude, longitude }) ?? dhaka;
}

const asPosition = ({ latitude, longitude }: Coordinates = {}): Position | undefined =>
  latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };

/** Lets the provider show on a map where the business is, and closes with that place. */
export default observer(function PickPlaceScreen({ start }: { start?: Coordinates | undefined }) {
  const layer = useLayer<PlaceInZone>();
  const [places] = useState(() => new Places(find(PvApiClient)));
  const [picker] = useState(
    () => new PointPicker(new MapPoint({ places }), { known: asPosition(start), ground: ground() }),
  );
  const { point } = picker;

  useEffect(() => {
    if (!picker.begin()) void picker.locate({ quietly: true });
  }, [picker]);

  return (
    <Screen title={t('where_is_your_business')} width={1200} bare>
      <PointMap picker={picker} places={places} label={t('map_to_pick_from')} className="min-h-40 flex-1" />
      <div className="bg-card border-line tablet:flex-row tablet:items-center flex flex-col gap-3 border-t p-4 pb-[calc(var(--safe-bottom)+16px)]">
        <div className="min-w-0 flex-1">
          <PointSummary point={point} />
        </div>
        <Button
          className="tablet:min-w-72"
          disabled={point.status !== 'ready'}
          onClick={() => point.place && layer.close(point.place)}
        >
          {t('pick_address')}
        </Button>
      </div>
    </Screen>
  );
});

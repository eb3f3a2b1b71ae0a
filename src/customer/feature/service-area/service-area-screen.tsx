import { Map, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { savedAddress } from '#/shared/address/saved-address';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { EmptyView } from '#/ui/empty-view';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton, Skeletons } from '#/ui/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { AreaMap } from './area-map';
import { ServiceAreaController } from './service-area-controller';
import type { ZoneModel } from './zone-model';

const grid = 'tablet:grid-cols-3 grid w-full grid-cols-2 content-start gap-3';

/** Where the business works: its zones as tiles, and on a wide window on a map beside them. */
export default observer(function ServiceAreaScreen() {
  const areas = find(ServiceAreaController);
  useEffect(() => void areas.getZoneList(), [areas]);

  return (
    <Screen
      title={t('our_services_areas')}
      cards
      onRefresh={() => areas.getZoneList()}
      footer={
        !layout.isDesktop && (
          <Button wide icon={<Map size={20} />} onClick={() => navigator.to(pages.serviceAreaMap({}))}>
            {t('view_on_map')}
          </Button>
        )
      }
    >
      <div className="mx-auto mb-6 flex max-w-md flex-col items-center gap-1 text-center">
        <img src={Images.areaTopIcon} alt="" className="mb-2 h-16" />
        <h2 className="text-large font-medium">{t('we_are_available_in_these_areas')}</h2>
        <p className="text-hint">{t('get_you_desired_service')}</p>
      </div>
      <div className="flex flex-1 items-start gap-6">
        <Loaded
          load={areas.zoneList}
          placeholder={
            <Skeletons className={`flex-1 ${grid}`} count={layout.isPhone ? 10 : 15}>
              <Skeleton className="h-24 w-full rounded-xl" />
            </Skeletons>
          }
        >
          {(zones) =>
            zones.length > 0 ? <Zones zones={zones} /> : <EmptyView title={t('no_service_area')} />
          }
        </Loaded>
        {layout.isDesktop && <AreaMap className="h-[60vh] w-[560px] shrink-0 rounded-2xl" />}
      </div>
    </Screen>
  );
});

const Zones = observer(function Zones({ zones }: { zones: readonly ZoneModel[] }) {
  const saved = savedAddress.read();
  const ownZone = saved?.zoneId || undefined;
  return (
    <ul className={`flex-1 ${grid}`}>
      {zones.map((zone) => {
        const isOwn = ownZone !== undefined && zone.id === ownZone;
        return (
          <li key={zone.id}>
            <button
              type="button"
              onClick={() => navigator.to(pages.pickMap({ zone: mark(zone), route: true, address: saved }))}
              className={`flex h-full min-h-24 w-full flex-col items-center justify-center gap-1.5 rounded-xl border p-3 text-center font-medium transition-colors ${isOwn ? 'border-accent bg-accent/15' : 'border-line bg-accent/5 hover:bg-accent/10'}`}
            >
              {isOwn && (
                <span className="text-small text-brand flex items-center gap-1">
                  <MapPin size={14} aria-hidden />
                  {t('your_area')}
                </span>
              )}
              <span className="line-clamp-3 wrap-anywhere">{zone.name}</span>
            </button>
          </li>
        );
      })}
    </ul>
  );
});

/** An outline of hundreds of corners doesn't fit into an address; the map finds it by the zone's id. */
const mark = ({ id, name }: ZoneModel): ZoneModel => ({ id, name });

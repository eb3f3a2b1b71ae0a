/*
 * Lists the zones as tiles and lets the customer open the location map for one of them. The tiles
 * and the map read the same list from the shared controller, so one request, or one refresh,
 * updates both. Windows that aren't wide get a button to the separate map page instead of the map
 * beside the tiles.
 */
import { Map } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type CSSProperties, useEffect } from 'react';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { savedAddress } from '#/shared/address/saved-address';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { AreaMap } from './area-map';
import { ServiceAreaController } from './service-area-controller';
import type { ZoneModel } from './zone-model';

/** Page with all zones as tiles, and on wide windows also on a map. */
export default observer(function ServiceAreaScreen() {
  const areas = find(ServiceAreaController);
  // Asks on each visit, even if the zones are already loaded.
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
        <div className="min-w-0 flex-1">
          <Loaded load={areas.zoneList} placeholder={<Waiting />}>
            {(zones) =>
              zones.length > 0 ? <Zones zones={zones} /> : <EmptyView title={t('no_service_area')} />
            }
          </Loaded>
        </div>
        {layout.isDesktop && <AreaMap className="h-[60vh] w-[560px] shrink-0 rounded-2xl" />}
      </div>
    </Screen>
  );
});

/**
 * Shared by the tiles and their placeholders, so that the columns don't change when the zones
 * arrive.
 */
const grid = 'tablet:grid-cols-3 grid grid-cols-2 gap-2';

/**
 * The placeholders have the same proportions as the tiles, 1.7 times as wide as high, to keep the
 * layout steady.
 */
const Waiting = () => (
  <Skeletons count={layout.isPhone ? 10 : 15} className={grid}>
    <Skeleton className="aspect-[1.7] rounded-xl" />
  </Skeletons>
);

const Zones = observer(function Zones({ zones }: { zones: readonly ZoneModel[] }) {
  // A missing address and an empty zone id both become undefined, meaning that no tile is marked.
  const ownZone = savedAddress.read()?.zoneId || undefined;
  return (
    <ul className={grid}>
      {zones.map((zone) => {
        // Without the first test, a customer with no saved zone would match a zone that has no id,
        // as undefined equals undefined.
        const isOwn = ownZone !== undefined && zone.id === ownZone;
        // The line above the button is there for every zone, with the height of one line of text,
        // so that the customer's own tile lines up with the others. Only that tile refers to the
        // line as its description, since it is empty elsewhere.
        return (
          <li key={zone.id} className="flex aspect-[1.7] flex-col">
            <p id={`zone-${zone.id}`} className="text-small text-brand min-h-[1lh] text-center">
              {isOwn && t('your_area')}
            </p>
            <button
              type="button"
              aria-describedby={isOwn ? `zone-${zone.id}` : undefined}
              onClick={() => navigator.to(pages.pickMap({ zoneId: zone.id, route: true }))}
              className={`flex-1 rounded-xl border p-2 ${isOwn ? 'border-accent tinted' : 'border-line bg-card'}`}
              style={{ '--tint': 'var(--accent)' } as CSSProperties}
            >
              <span className="large-letters:line-clamp-none line-clamp-3 font-medium wrap-anywhere">
                {zone.name}
              </span>
            </button>
          </li>
        );
      })}
    </ul>
  );
});

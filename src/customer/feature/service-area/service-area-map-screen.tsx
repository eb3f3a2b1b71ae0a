/*
 * Shows the map of zones on a page of its own. The zones are requested only if they are neither
 * loaded nor loading, so arriving from the page of tiles reuses its list, which AreaMap reads from
 * the same controller.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { AreaMap } from './area-map';
import { ServiceAreaController } from './service-area-controller';

export default observer(function ServiceAreaMapScreen() {
  const areas = find(ServiceAreaController);
  useEffect(() => areas.needZoneList(), [areas]);
  return (
    <Screen title={t('our_services_areas')} width={1200} bare>
      <Loaded load={areas.zoneList}>
        {() => <AreaMap className="desktop:min-h-150 desktop:rounded-2xl min-h-80 flex-1" />}
      </Loaded>
    </Screen>
  );
});

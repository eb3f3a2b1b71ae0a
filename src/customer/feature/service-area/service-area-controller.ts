import { computed } from 'mobx';

import { Load } from '#/shared/api/load';
import type { MapCamera } from '#/shared/map/map-camera';
import { MapHelper } from '#/shared/map/map-helper';
import type { MapArea } from '#/shared/map/map-view';
import { many, under } from '#/shared/records/record';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find } from '#/ui/registry';

import { ServiceAreaRepo } from './service-area-repo';
import { outlineOf, ZoneModel } from './zone-model';

const readZones = under('data', many(ZoneModel));

export class ServiceAreaController {
  readonly zoneList = new Load<readonly ZoneModel[]>();

  private readonly serviceAreaRepo = find(ServiceAreaRepo);

  /** Loads the zones: first the stored response, then the server's. */
  getZoneList() {
    return this.zoneList.from(
      DataSyncHelper.ask((source) => this.serviceAreaRepo.getZoneList(source), readZones),
    );
  }

  /** Loads the zones unless another page has done so. */
  needZoneList() {
    if (!this.zoneList.value && !this.zoneList.loading) void this.getZoneList();
  }

  /** The outlines of all zones that have one. */
  @computed get polygons(): readonly MapArea[] {
    return (this.zoneList.value ?? []).flatMap((zone, index) => {
      const outline = outlineOf(zone);
      return outline.length > 2 ? [{ key: `zone${index}`, outline }] : [];
    });
  }

  /** Moves the map so that it shows all zones. */
  mapBound(camera: MapCamera) {
    const corners = this.polygons.flatMap(({ outline }) => outline);
    if (corners.length > 0) camera.fit(MapHelper.boundsFromLatLngList(corners));
  }
}

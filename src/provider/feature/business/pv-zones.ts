/*
 * Loads the list of zones and keeps it in `zones`, so that later calls can return it without
 * another request.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { many, type Of, record, text } from '#/shared/records/record';
import { find } from '#/ui/registry';

export const ZoneData = record({ id: text, name: text });
export type ZoneData = Of<typeof ZoneData>;

/** The service areas in which Morvane works. */
export class PvZones {
  readonly zones = new Load<readonly ZoneData[]>();
  private readonly apiClient = find(PvApiClient);

  /**
   * An empty list counts as loaded, too, because an empty array is truthy.
   */
  async getZoneList() {
    if (!this.zones.value)
      await this.zones.from(() => ask(this.apiClient.getData('/api/v1/zones'), many(ZoneData).read));
    return this.zones.value;
  }
}

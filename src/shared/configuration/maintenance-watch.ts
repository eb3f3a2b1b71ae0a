import { readWallClock } from '#/shared/time/read';
import { navigator } from '#/ui/navigator';

import type { MaintenanceMode } from './base-configuration';

export type App = 'mobileApp' | 'providerApp' | 'servicemanApp';

export const maintenancePage = '/maintenance';
/** In minutes; what begins later is met by a later configuration. */
const longestWait = 60;

/** Leads a side's app to its maintenance page and out of it again, as the configuration says. */
export class MaintenanceWatch {
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly app: App,
    private readonly start: string,
  ) {}

  /** To be called with each fresh configuration; a stored one says nothing about now. */
  follow(maintenance: MaintenanceMode | undefined) {
    this.dispose();
    const { maintenanceStatus: running, maintenanceTypeAndDuration: period } = maintenance ?? {};
    const concerned = maintenance?.selectedMaintenanceSystem?.[this.app];
    const there = navigator.address.startsWith(maintenancePage);
    if (running && concerned) {
      if (!there) navigator.replaceAll(maintenancePage);
    } else if (there && (running === false || concerned === false)) {
      navigator.replaceAll(this.start);
    } else if (running === false && concerned && period?.maintenanceDuration === 'customize') {
      this.waitFor(readWallClock(period.startDate));
    }
  }

  dispose() {
    clearTimeout(this.timer);
  }

  private waitFor(start: Date | undefined) {
    const wait = (start?.getTime() ?? 0) - Date.now();
    if (wait <= 0 || Math.trunc(wait / 60_000) > longestWait) return;
    this.timer = setTimeout(() => navigator.replaceAll(maintenancePage), wait);
  }
}

import { observable } from 'mobx';

import { readWallClock } from '#/shared/time/read';

import type { MaintenanceMode } from './base-configuration';

export type App = 'mobileApp' | 'providerApp' | 'servicemanApp';

/** In minutes; what begins later is met by a later configuration. */
const longestWait = 60;

/** Knows whether a side's app is closed for maintenance. */
export class MaintenanceWatch {
  @observable accessor running = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly app: App) {}

  /** To be called with each fresh configuration; a stored one says nothing about now. */
  follow(maintenance: MaintenanceMode | undefined) {
    this.dispose();
    const { maintenanceStatus: status, maintenanceTypeAndDuration: period } = maintenance ?? {};
    const concerned = maintenance?.selectedMaintenanceSystem?.[this.app];
    if (status && concerned) this.running = true;
    else if (status === false || concerned === false) this.running = false;
    const isAnnounced = status === false && concerned && period?.maintenanceDuration === 'customize';
    if (isAnnounced) this.waitFor(readWallClock(period.startDate));
  }

  dispose() {
    clearTimeout(this.timer);
  }

  private waitFor(start: Date | undefined) {
    const wait = (start?.getTime() ?? 0) - Date.now();
    if (wait <= 0 || Math.trunc(wait / 60_000) > longestWait) return;
    this.timer = setTimeout(() => {
      this.running = true;
    }, wait);
  }
}

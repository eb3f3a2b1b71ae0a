import { observable } from 'mobx';

import { clock } from '#/platform/clock';
import { readWallClock } from '#/shared/time/read';

import type { MaintenanceMode } from './base-configuration';

export type App = 'mobileApp' | 'providerApp' | 'servicemanApp';

/** In minutes; what begins later is met by a later configuration. */
const longestWait = 60;
/** Phones' clocks may be fast by this much, in ms: the server is still to begin then. */
const slack = 120_000;

/** Knows whether a side's app is closed for maintenance. */
export class MaintenanceWatch {
  @observable accessor running = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly app: App,
    /** Asks for a fresh configuration. */
    private readonly ask: () => void,
  ) {}

  /** To be called with each fresh configuration; a stored one says nothing about now. */
  follow(maintenance: MaintenanceMode | undefined) {
    this.dispose();
    const { maintenanceStatus: status, maintenanceTypeAndDuration: period } = maintenance ?? {};
    const concerned = maintenance?.selectedMaintenanceSystem?.[this.app];
    const isAnnounced = status === false && concerned && period?.maintenanceDuration === 'customize';
    const start = isAnnounced ? readWallClock(period.startDate) : undefined;
    const wait = (start?.getTime() ?? 0) - clock.now.getTime();
    // It may begin at any moment: the page stays where it shows already.
    if (wait <= 0 && wait > -slack) this.timer = setTimeout(this.ask, 10_000);
    else if (status && concerned) this.running = true;
    else if (status === false || concerned === false) this.running = false;
    if (wait > 0 && Math.trunc(wait / 60_000) <= longestWait) {
      this.timer = setTimeout(() => {
        this.running = true;
      }, wait);
    }
  }

  dispose() {
    clearTimeout(this.timer);
  }
}

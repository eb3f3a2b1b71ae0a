import { observable } from 'mobx';

import { clock } from '#/platform/clock';
import { readWallClock } from '#/shared/time/read';

import type { MaintenanceMode } from './base-configuration';

export type App = 'mobileApp' | 'providerApp' | 'servicemanApp';

/**
 * Longest timer for an announced maintenance, in minutes. If the maintenance begins later, no timer starts
 * until the app loads its configuration again.
 */
const longestWait = 60;
/** Time by which a phone's clock may be ahead of the server's clock, in ms. */
const clockTolerance = 120_000;

/** Holds whether a role's app is closed for maintenance. */
export class MaintenanceWatch {
  @observable accessor running = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly app: App,
    /** Loads a new configuration. */
    private readonly ask: () => void,
  ) {}

  /** Updates whether the app is closed for maintenance. Call it only with new settings from the server. */
  follow(maintenance: MaintenanceMode | undefined) {
    this.dispose();
    const { maintenanceStatus: status, maintenanceTypeAndDuration: period } = maintenance ?? {};
    const concerned = maintenance?.selectedMaintenanceSystem?.[this.app];
    const isAnnounced = status === false && concerned && period?.maintenanceDuration === 'customize';
    const start = isAnnounced ? readWallClock(period.startDate) : undefined;
    const wait = (start?.getTime() ?? 0) - clock.now.getTime();
    // If the maintenance should have begun just now, ask again in 10 seconds, because this phone's clock may
    // be fast.
    if (wait <= 0 && wait > -clockTolerance) this.timer = setTimeout(this.ask, 10_000);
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

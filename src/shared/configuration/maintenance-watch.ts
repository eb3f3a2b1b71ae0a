import { observable } from 'mobx';

import { clock } from '#/platform/clock';
import { readWallClock } from '#/shared/time/read';

import type { MaintenanceMode } from './base-configuration';

export type App = 'mobileApp' | 'providerApp' | 'servicemanApp';

/** Longest wait for an announced maintenance, in minutes. A later configuration tells of all others. */
const longestWait = 60;
/** Time by which a phone's clock may be fast, in ms. The server then begins its maintenance later. */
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

  /** Takes over the state from each new configuration. A stored one may be out of date. */
  follow(maintenance: MaintenanceMode | undefined) {
    this.dispose();
    const { maintenanceStatus: status, maintenanceTypeAndDuration: period } = maintenance ?? {};
    const concerned = maintenance?.selectedMaintenanceSystem?.[this.app];
    const isAnnounced = status === false && concerned && period?.maintenanceDuration === 'customize';
    const start = isAnnounced ? readWallClock(period.startDate) : undefined;
    const wait = (start?.getTime() ?? 0) - clock.now.getTime();
    // The maintenance may begin at any moment, so `running` stays as it is until the next configuration.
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

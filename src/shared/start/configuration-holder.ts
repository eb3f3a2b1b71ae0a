import { reaction, when } from 'mobx';

import { onConnectivity } from '#/platform/connectivity';
import { type Ask, Load } from '#/shared/api/load';
import type { BaseConfiguration } from '#/shared/configuration/base-configuration';
import { type App, MaintenanceWatch } from '#/shared/configuration/maintenance-watch';
import { isOutdated } from '#/shared/configuration/version';
import { navigator } from '#/ui/navigator';
import { readAddress } from '#/ui/page';

import { forgetStill } from './home-snapshot';

interface Model {
  readonly content?: BaseConfiguration | undefined;
}

interface Side<M> {
  app: App;
  ask: Ask<M>;
  onRealtime: (settings: unknown) => void;
}

const updatePage = '/update?update=update';
const maintenancePage = '/maintenance';
const barrierPaths = [updatePage, maintenancePage].map((address) => readAddress(address).pathname);
/** Whether a URL is the update or the maintenance page, which only show while the configuration asks for them. */
export const isBarrier = (address: string) => barrierPaths.includes(readAddress(address).pathname);

/**
 * Holds the configuration of a role's app. Shows the update page in an outdated version, and the maintenance
 * page during maintenance.
 */
export class ConfigurationHolder<M extends Model> {
  readonly configuration = new Load<M>();
  private readonly maintenance: MaintenanceWatch;
  private readonly endings: (() => void)[];
  private disposed = false;
  private nextTry: ReturnType<typeof setTimeout> | undefined;
  private tries = 0;

  constructor(private readonly side: Side<M>) {
    this.maintenance = new MaintenanceWatch(side.app, () => void this.getConfigData());
    this.endings = [
      reaction(() => this.content.realtime, side.onRealtime),
      reaction(
        () => this.detour,
        (address) => {
          // After the user has left the role's app, `navigator` can't open its pages.
          if (address && navigator.knows(navigator.prefix + address)) navigator.replaceAll(address);
          if (this.barrier) forgetStill();
        },
      ),
      onConnectivity((online) => {
        if (online) void this.getConfigData();
      }),
    ];
  }

  /** The configuration, empty until it is loaded. Code that reads it has its own default values. */
  get configModel(): M {
    return this.configuration.value ?? ({} as M);
  }

  get content(): BaseConfiguration {
    return this.configModel.content ?? {};
  }

  /** Loads the configuration. Returns whether the server has sent one. */
  async getConfigData(): Promise<boolean> {
    let fresh: M | undefined;
    try {
      fresh = await this.configuration.from(this.side.ask);
    } catch (error) {
      if (this.disposed) throw error;
      // A sign-out cancels running requests, but the app still needs the configuration.
      return this.getConfigData();
    }
    if (this.disposed) return fresh !== undefined;
    if (fresh) {
      this.maintenance.follow(fresh.content?.maintenance);
      navigator.recheck();
    } else if (!this.configuration.value) this.tryAgainSoon();
    return fresh !== undefined;
  }

  /** Tries again after 3, 6, 12 … 60 seconds. Without a configuration there are no prices or payment methods. */
  private tryAgainSoon() {
    clearTimeout(this.nextTry);
    const pause = Math.min(60_000, 3000 * 2 ** this.tries++);
    this.nextTry = setTimeout(() => void this.getConfigData(), pause);
  }

  /**
   * Resolves once there is a configuration, stored or from the server. If none can be loaded, it never
   * resolves.
   */
  untilConfigured() {
    if (this.configuration.failed) void this.getConfigData();
    return when(() => this.configModel.content !== undefined);
  }

  dispose() {
    this.disposed = true;
    clearTimeout(this.nextTry);
    this.maintenance.dispose();
    for (const end of this.endings) end();
  }

  /**
   * URL that has to replace the current page: the update or maintenance page, or home once that is over. It
   * is computed again whenever another page opens, so no link leads past the update or maintenance page.
   */
  private get detour() {
    const { address } = navigator;
    const barrier = this.barrier;
    if (barrier) return address === barrier ? undefined : barrier;
    return isBarrier(address) ? '/' : undefined;
  }

  private get barrier() {
    if (isOutdated(this.content.minVersions?.minVersionForAndroid)) return updatePage;
    return this.maintenance.running ? maintenancePage : undefined;
  }
}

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
  /** Takes the settings of the realtime connection. */
  onRealtime: (settings: unknown) => void;
}

const updatePage = '/update?update=update';
const maintenancePage = '/maintenance';
const barrierPaths = [updatePage, maintenancePage].map((address) => readAddress(address).pathname);
/** Pages that show only while the configuration asks for them, whatever a link says. */
export const isBarrier = (address: string) => barrierPaths.includes(readAddress(address).pathname);

/**
 * Holds a side's configuration, and keeps the app from running while it mustn't: an outdated version is asked to
 * update, and maintenance has a page of its own.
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
          // Whoever goes back to the choice of roles has left these pages.
          if (address && navigator.knows(navigator.prefix + address)) navigator.replaceAll(address);
          if (this.barrier) forgetStill();
        },
      ),
      onConnectivity((online) => {
        if (online) void this.getConfigData();
      }),
    ];
  }

  /** Without content until the first configuration is here: every reader has a default of its own. */
  get configModel(): M {
    return this.configuration.value ?? ({} as M);
  }

  get content(): BaseConfiguration {
    return this.configModel.content ?? {};
  }

  /** Loads the configuration anew, the stored one first. True when a fresh one came. */
  async getConfigData(): Promise<boolean> {
    let fresh: M | undefined;
    try {
      fresh = await this.configuration.from(this.side.ask);
    } catch (error) {
      if (this.disposed) throw error;
      // Who has asked signed out meanwhile, but the app goes on.
      return this.getConfigData();
    }
    // A late answer says nothing to an app that was left.
    if (this.disposed) return fresh !== undefined;
    if (fresh) {
      this.maintenance.follow(fresh.content?.maintenance);
      navigator.recheck();
    } else if (!this.configuration.value) this.tryAgainSoon();
    return fresh !== undefined;
  }

  /** Without any there are no prices, and no ways to pay. */
  private tryAgainSoon() {
    clearTimeout(this.nextTry);
    const pause = Math.min(60_000, 3000 * 2 ** this.tries++);
    this.nextTry = setTimeout(() => void this.getConfigData(), pause);
  }

  /** Resolves once there is a configuration, stored or fresh. Without either it never does. */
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
   * Where the app must go from the page that shows: to the page that stands in its way, or out of there. Whatever else
   * leads past that page, such as a session that ends, leads back to it.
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

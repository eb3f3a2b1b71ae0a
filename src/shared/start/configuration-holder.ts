import { reaction, when } from 'mobx';

import { onConnectivity } from '#/platform/connectivity';
import { type Ask, Load } from '#/shared/api/load';
import type { BaseConfiguration } from '#/shared/configuration/base-configuration';
import { type App, MaintenanceWatch } from '#/shared/configuration/maintenance-watch';
import { isOutdated } from '#/shared/configuration/version';
import { navigator } from '#/ui/navigator';

interface Model {
  readonly content?: BaseConfiguration | undefined;
}

interface Side<M> {
  app: App;
  ask: Ask<M>;
  /** Takes the settings of the realtime connection. */
  onRealtime: (settings: unknown) => void;
}

const firstPage = '/';
const updatePage = '/update';

/**
 * Holds a side's configuration, and keeps the app from running while it mustn't: an outdated version is asked to
 * update, and maintenance has a page of its own.
 */
export class ConfigurationHolder<M extends Model> {
  readonly configuration = new Load<M>();
  private readonly maintenance: MaintenanceWatch;
  private readonly endings: (() => void)[];
  private disposed = false;

  constructor(private readonly side: Side<M>) {
    this.maintenance = new MaintenanceWatch(side.app, firstPage);
    this.endings = [
      reaction(() => this.content.realtime, side.onRealtime),
      reaction(
        () => this.configuration.value,
        () => this.checkVersion(),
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
  async getConfigData() {
    const fresh = await this.configuration.from(this.side.ask);
    // A late answer says nothing to an app that was left.
    if (fresh && !this.disposed && !this.isOutdated) this.maintenance.follow(fresh.content?.maintenance);
    return fresh !== undefined;
  }

  /** Resolves once there is a configuration, stored or fresh. Without either it never does. */
  untilConfigured() {
    return when(() => this.configModel.content !== undefined);
  }

  dispose() {
    this.disposed = true;
    this.maintenance.dispose();
    for (const end of this.endings) end();
  }

  private get isOutdated() {
    return isOutdated(this.content.minVersions?.minVersionForAndroid);
  }

  private checkVersion() {
    const there = navigator.address.split('?')[0] === updatePage;
    if (this.isOutdated && !there) navigator.replaceAll(`${updatePage}?update=update`);
    if (!this.isOutdated && there) navigator.replaceAll(firstPage);
  }
}

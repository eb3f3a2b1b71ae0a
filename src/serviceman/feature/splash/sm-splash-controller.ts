/*
 * Loads the configuration for servicemen and passes its realtime settings on to the live
 * connection. The repo fetches, `readConfiguration` checks, and the inherited holder keeps the
 * result.
 */
import { ConfigModel } from '#/serviceman/api/config-model';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { ConfigurationHolder } from '#/shared/start/configuration-holder';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find, register } from '#/ui/registry';

class SmSplashRepo extends DataSyncRepo {
  getConfigData(source: DataSourceEnum) {
    return this.fetchData('/api/v1/serviceman/config', source, {
      forEveryone: true,
      name: 'serviceman_configuration',
    });
  }
}

/**
 * Content without a single key counts as no configuration: `{}` gives undefined instead of an
 * empty model.
 */
const readConfiguration = (content: unknown) => {
  const model = ConfigModel.fromJson({ content });
  return Object.keys(model.content ?? {}).length > 0 ? model : undefined;
};

/** Holds Morvane's configuration for servicemen. */
export class SmSplashController extends ConfigurationHolder<ConfigModel> {
  constructor() {
    // Kept in a local constant because `this` can't be used before `super()` has run.
    const repo = find(SmSplashRepo);
    super({
      app: 'servicemanApp',
      ask: DataSyncHelper.ask((source) => repo.getConfigData(source), readConfiguration),
      onRealtime: (settings) => morvaneRealtime.configure(settings),
    });
  }
}

// Takes effect as soon as this module is imported.
register(SmSplashController, { keepAtSignOut: true });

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

  /** The language itself travels in the headers. */
  updateLanguage() {
    return this.apiClient.postData('/api/v1/serviceman/change-language', {});
  }
}

const readConfiguration = (content: unknown) => {
  const model = ConfigModel.fromJson({ content });
  return Object.keys(model.content ?? {}).length > 0 ? model : undefined;
};

/** Holds the business's configuration for servicemen. */
export class SmSplashController extends ConfigurationHolder<ConfigModel> {
  private readonly repo: SmSplashRepo;

  constructor() {
    const repo = find(SmSplashRepo);
    super({
      app: 'servicemanApp',
      ask: DataSyncHelper.ask((source) => repo.getConfigData(source), readConfiguration),
      onRealtime: (settings) => morvaneRealtime.configure(settings),
    });
    this.repo = repo;
  }

  /** Tells the server which language its messages should have. */
  updateLanguage() {
    return this.repo.updateLanguage();
  }
}

register(SmSplashController, { keepAtSignOut: true });

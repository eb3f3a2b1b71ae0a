/*
 * Loads the provider configuration and keeps the marks for new job posts. The repo fetches the
 * content for a given source, and readConfiguration turns it into a model that the base class
 * holds. An arriving post sets both marks: the first stays until it is cleared, the second ends by
 * itself after ten seconds.
 */
import { observable } from 'mobx';

import { ConfigModel } from '#/provider/api/config-model';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { ConfigurationHolder } from '#/shared/start/configuration-holder';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find, register } from '#/ui/registry';

class PvSplashRepo extends DataSyncRepo {
  getConfigData(source: DataSourceEnum) {
    return this.fetchData('/api/v1/provider/config', source, {
      forEveryone: true,
      name: 'provider_configuration',
    });
  }
}

const readConfiguration = (content: unknown) => {
  const model = ConfigModel.fromJson({ content });
  // A model without content counts as no configuration, so an empty answer isn't taken for real
  // settings.
  return Object.keys(model.content ?? {}).length > 0 ? model : undefined;
};

/** Holds Morvane's settings for providers. */
export class PvSplashController extends ConfigurationHolder<ConfigModel> {
  /** Whether there is a new job post that the provider hasn't looked at. */
  @observable accessor hasNewPost = false;
  /** Whether a new job post has arrived in the last 10 seconds. */
  @observable accessor isPostFresh = false;
  private freshness: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    const repo = find(PvSplashRepo);
    super({
      app: 'providerApp',
      ask: DataSyncHelper.ask((source) => repo.getConfigData(source), readConfiguration),
      onRealtime: (settings) => morvaneRealtime.configure(settings),
    });
  }

  updateCustomBookingRedDotButtonStatus(hasNewPost: boolean) {
    this.hasNewPost = hasNewPost;
    if (!hasNewPost) this.isPostFresh = false;
  }

  postArrived() {
    this.updateCustomBookingRedDotButtonStatus(true);
    this.isPostFresh = true;
    // Restarts the ten seconds for each post. With posts at 0 and 6 seconds the mark ends at 16;
    // without this line the first timer would end it at 10.
    clearTimeout(this.freshness);
    this.freshness = setTimeout(() => {
      this.isPostFresh = false;
    }, 10_000);
  }
}

register(PvSplashController, { keepAtSignOut: true });

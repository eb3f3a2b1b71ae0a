import { path } from '#/shared/api/path';
import { side } from '#/shared/side/side';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find } from '#/ui/registry';

import { BusinessPages, PageDetailsModel } from './page-details';

/** Requests Morvane's published texts, such as the privacy policy. */
class HtmlRepository extends DataSyncRepo {
  getPagesContent(key: string, source: DataSourceEnum) {
    const reader = side().role === 'serviceman' ? 'serviceman' : 'customer';
    return this.fetchData(path`/api/v1/${reader}/config/page-details/${key}`, source, { forEveryone: true });
  }
}

/**
 * Morvane's published texts, such as the privacy policy. They are stored on the device, to show them offline
 * too.
 */
export class HtmlViewController extends BusinessPages {
  constructor() {
    const repo = find(HtmlRepository);
    // `fromJson` accepts a response without content, so that the page is shown as empty instead of as failed.
    super((key) =>
      DataSyncHelper.ask((source) => repo.getPagesContent(key, source), PageDetailsModel.fromJson),
    );
  }
}

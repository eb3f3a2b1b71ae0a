import { path } from '#/shared/api/path';
import { side } from '#/shared/side/side';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find } from '#/ui/registry';

import { BusinessPages, PageDetailsModel } from './page-details';

/** Only servicemen have an address of their own for them. */
class HtmlRepository extends DataSyncRepo {
  getPagesContent(key: string, source: DataSourceEnum) {
    const reader = side().role === 'serviceman' ? 'serviceman' : 'customer';
    return this.fetchData(path`/api/v1/${reader}/config/page-details/${key}`, source, { forEveryone: true });
  }
}

/** The business's pages, without network too. */
export class HtmlViewController extends BusinessPages {
  constructor() {
    const repo = find(HtmlRepository);
    // An answer without content is an empty page.
    super((key) =>
      DataSyncHelper.ask((source) => repo.getPagesContent(key, source), PageDetailsModel.fromJson),
    );
  }
}

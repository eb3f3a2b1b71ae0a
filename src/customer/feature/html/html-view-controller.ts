/*
 * Supplies the shared `BusinessPages` with a way to load a page by its key from the customer API.
 * The key goes through `DataSyncHelper.ask` to the repository, and `PageDetailsModel.fromJson`
 * reads the answer.
 */
import { ApiClient } from '#/customer/api/api-client';
import { DataSyncHelper } from '#/customer/api/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/customer/api/data-sync-repo';
import { path } from '#/shared/api/path';
import { BusinessPages, PageDetailsModel } from '#/shared/html/page-details';
import { find, register } from '#/ui/registry';

class HtmlRepository extends DataSyncRepo {
  getPagesContent(key: string, source: DataSourceEnum) {
    return this.fetchData(path`/api/v1/customer/config/page-details/${key}`, source, { forEveryone: true });
  }
}

/** The business's pages as customers read them, without network too. */
export class HtmlViewController extends BusinessPages {
  /**
   * `ask` gets a function of the source instead of a finished request, so the helper decides which
   * source the repository uses.
   */
  constructor(repo: HtmlRepository) {
    // An answer without content is an empty page.
    super((key) =>
      DataSyncHelper.ask((source) => repo.getPagesContent(key, source), PageDetailsModel.fromJson),
    );
  }
}

register(HtmlViewController, () => new HtmlViewController(new HtmlRepository(find(ApiClient))));

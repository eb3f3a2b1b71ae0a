import { observable } from 'mobx';

import { pageLength } from '#/provider/api/configuration';
import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { news } from '#/shared/news/news';
import { find } from '#/ui/registry';

import { SubscriptionModelData } from './catalogue-models';
import { CatalogueRepo } from './catalogue-repo';

/** Reads a page of offered sub-categories. Deleted ones are left out: the server only sends their id. */
const readSubscriptions = pageOf({
  read(json) {
    const row = SubscriptionModelData.read(json);
    return row?.subCategory && row;
  },
  write: SubscriptionModelData.write,
}).read;

/** The sub-categories that the provider offers: all of them, and those of the selected category. */
export class PvSubcategorySubscriptionController {
  /**
   * All offered sub-categories. Their number, `total`, is needed even while the page shows a single category.
   */
  readonly all = new PagedList<SubscriptionModelData>();
  /** Id of the selected category; empty for all. */
  @observable accessor categoryId = '';
  private readonly ofCategory = new PagedList<SubscriptionModelData>();
  private readonly repo = find(CatalogueRepo);
  private readonly stopHearing = news.on('offer', ({ subCategoryId, isSubscribed }) => {
    for (const list of [this.all, this.ofCategory]) {
      if (!list.items) continue;
      const row = list.items.find((one) => one.subCategoryId === subCategoryId);
      if (row?.id && isSubscribed === false) void list.remove(row.id);
      void list.refresh();
    }
  });

  get subscriptionList() {
    return this.categoryId ? this.ofCategory : this.all;
  }

  getMySubscriptionData(categoryId = '') {
    if (categoryId !== this.categoryId) this.ofCategory.clear();
    this.categoryId = categoryId;
    const limit = pageLength();
    return this.subscriptionList.from((page) =>
      ask(
        this.repo.getSubcategorySubscriptionList(page, limit, categoryId),
        readSubscriptions,
        'default_200',
      ),
    );
  }

  dispose() {
    this.stopHearing();
  }
}

import { observable } from 'mobx';

import { ask, askForOne, orSayWhy } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { news } from '#/shared/news/news';
import { many, under } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find } from '#/ui/registry';

import { ServiceSubCategoryModel } from './catalogue-models';
import { CatalogueRepo } from './catalogue-repo';

const readSubCategories = pageOf(ServiceSubCategoryModel).read;

/** A sub-category, and the category in which the server finds it. */
export interface InCategory {
  subCategoryId: string;
  categoryId: string;
}

/** All kinds of services that the platform has, and which of them the provider offers. */
export class PvServiceCategoryController {
  readonly categoryList = new Load<readonly CategoryModel[]>();
  @observable private accessor selectedId: string | undefined;
  private readonly lists = new Map<string, PagedList<ServiceSubCategoryModel>>();
  private readonly repo = find(CatalogueRepo);
  private readonly stopHearing = news.on('offer', ({ subCategoryId, isSubscribed }) => {
    for (const list of this.lists.values()) {
      const row = list.items?.find(({ id }) => id === subCategoryId);
      if (!row) continue;
      if (isSubscribed !== undefined) list.put({ ...row, isSubscribed });
      void list.refresh();
    }
  });

  /** The one that was looked at last, else the first one. */
  get selectedCategory() {
    const { value } = this.categoryList;
    return value?.find(({ id }) => id === this.selectedId) ?? value?.[0];
  }

  getCategoryList() {
    return this.categoryList.from(
      DataSyncHelper.ask((source) => this.repo.getCategoryList(source), under('data', many(CategoryModel))),
    );
  }

  /** Without an id the first one is selected. */
  changeCategory(id?: string) {
    this.selectedId = id;
  }

  subCategoryList(categoryId: string) {
    const list = this.lists.get(categoryId) ?? new PagedList<ServiceSubCategoryModel>();
    this.lists.set(categoryId, list);
    return list;
  }

  getSubCategoryList(categoryId: string) {
    return this.subCategoryList(categoryId).from((page) =>
      ask(this.repo.getSubCategoryList(categoryId, page), readSubCategories),
    );
  }

  /** Null when there is no such sub-category, or none any more. */
  getSubCategory({ subCategoryId, categoryId }: InCategory) {
    return askForOne(this.repo.getSubCategoryList(categoryId, 1, 100), (content) =>
      readSubCategories(content)?.data.find(({ id }) => id === subCategoryId),
    );
  }

  /** Begins or ceases to offer a sub-category. The provider is told how it went. */
  async changeSubscriptionStatus(place: InCategory, isSubscribed: boolean) {
    const { subCategoryId } = place;
    // The server only turns it over. Another device has perhaps done so already, or a try whose answer got lost.
    const known = await orSayWhy(this.getSubCategory(place));
    if (known === undefined) return false;
    const outcome =
      known?.isSubscribed === isSubscribed ||
      change(this.repo.changeSubscriptionStatus(subCategoryId), {
        about: { offer: { subCategoryId } },
        isToggle: true,
        isDone: () => whether(this.getSubCategory(place), (now) => now?.isSubscribed === isSubscribed),
      });
    return whenDone(outcome, () => news.tell('offer', { subCategoryId, isSubscribed }));
  }

  dispose() {
    this.stopHearing();
  }
}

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

/**
 * Ids of a sub-category and its category. Both are needed, because the server only lists sub-categories by
 * category.
 */
export interface InCategory {
  subCategoryId: string;
  categoryId: string;
}

/** Morvane's categories and sub-categories, and which of them the provider offers. */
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

  /** The category that was opened last, or else the first one. */
  get selectedCategory() {
    const { value } = this.categoryList;
    return value?.find(({ id }) => id === this.selectedId) ?? value?.[0];
  }

  getCategoryList() {
    return this.categoryList.from(
      DataSyncHelper.ask((source) => this.repo.getCategoryList(source), under('data', many(CategoryModel))),
    );
  }

  /** Selects the category with this id, or without an id the first category. */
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

  /** Loads a sub-category. Returns `null` when it doesn't exist. */
  getSubCategory({ subCategoryId, categoryId }: InCategory) {
    return askForOne(this.repo.getSubCategoryList(categoryId, 1, 100), (content) =>
      readSubCategories(content)?.data.find(({ id }) => id === subCategoryId),
    );
  }

  /** Starts or stops offering a sub-category, and shows the result. */
  async changeSubscriptionStatus(place: InCategory, isSubscribed: boolean) {
    const { subCategoryId } = place;
    // The request switches between "offered" and "not offered", so load the current state first: another
    // device or an earlier attempt may have changed it already.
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

import { observable } from 'mobx';

import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { many, under } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';
import { searchText } from '#/ui/fields/search-text';
import { find } from '#/ui/registry';

import type { ServiceSubCategoryModel } from './catalogue-models';
import { CatalogueRepo } from './catalogue-repo';
import { type InCategory, PvServiceCategoryController } from './pv-service-category-controller';

const readServices = under('data', many(Service));

/** A sub-category with its services, and a search in them. Each page has its own instance. */
export class ServicesOfSubCategory {
  /** The sub-category, or `null` when it no longer exists. */
  readonly subCategory = new Load<ServiceSubCategoryModel | null>();
  readonly serviceList = new Load<readonly Service[]>();
  @observable accessor typed = '';
  private readonly found = new Load<readonly Service[]>();
  @observable private accessor searched = '';
  private readonly catalogue = find(PvServiceCategoryController);
  private readonly repo = find(CatalogueRepo);

  constructor(private readonly place: InCategory) {}

  get isSearching() {
    return this.searched !== '';
  }

  get shown() {
    return this.isSearching ? this.found : this.serviceList;
  }

  load() {
    return Promise.all([
      this.serviceList.from(() => {
        // A retry after a failure only runs this function again, so load the sub-category in here too.
        void this.getSubCategory();
        return this.ask();
      }),
      this.isSearching && this.found.retry(),
    ]);
  }

  private getSubCategory() {
    return this.subCategory.from(() => this.catalogue.getSubCategory(this.place));
  }

  search() {
    const text = searchText(this.typed);
    if (!text) return this.clearSearch();
    if (text !== this.searched) this.found.set(undefined);
    this.searched = text;
    return this.found.from(() => this.ask(text));
  }

  clearSearch() {
    this.typed = this.searched = '';
    this.found.set(undefined);
  }

  private ask(text?: string) {
    return ask(this.repo.getServiceListBasedOnSubcategory(this.place.subCategoryId, text), readServices);
  }
}

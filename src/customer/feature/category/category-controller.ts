/*
 * Fetches categories, their sub-categories and the categories of a campaign, and keeps each result
 * in a `Load` that the screens watch. The repo only builds requests, while the controller picks
 * the records out of the answers. Screens read a `Load` and call the matching `get` method
 * separately, in either order, because both reach the same object. The main list is a single
 * `Load`; the other two kinds have one for each slug or campaign.
 */
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { path } from '#/shared/api/path';
import { many, under } from '#/shared/records/record';
import { CategoryModel, CategoryTypesModel } from '#/shared/service/category-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find, register } from '#/ui/registry';

export class CategoryRepo extends DataSyncRepo {
  getCategoryList(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/category?limit=20&limit=100&offset=1', source, {
      name: 'first_categories',
    });
  }

  getSubCategoryList(slug: string) {
    return this.apiClient.getData(path`/api/v1/customer/category/childes?limit=20&offset=1&slug=${slug}`);
  }

  getItemsBasedOnCampaignId(campaignId: string) {
    return this.apiClient.getData(
      path`/api/v1/customer/campaign/data/items?campaign_id=${campaignId}&limit=100&offset=1`,
    );
  }
}

/**
 * The callers chain with `?.` on the result, since content that can't be read may give undefined
 * rather than an empty list.
 */
const readCategories = under('data', many(CategoryModel));

export class CategoryController {
  readonly categoryList = new Load<readonly CategoryModel[]>();
  private readonly subCategories = new Map<string, Load<readonly CategoryModel[]>>();
  private readonly campaigns = new Map<string, Load<readonly CategoryModel[]>>();
  private readonly repo = find(CategoryRepo);

  /** Loads the categories if they are missing. With `reload`, loads them in any case. */
  async getCategoryList(reload = false) {
    // Several screens ask for this list on opening, so a call joins neither a finished nor a
    // running load. After a failure there is no value and nothing is loading, so the next call
    // tries again.
    if (!reload && (this.categoryList.value || this.categoryList.loading)) return;
    await this.categoryList.from(
      DataSyncHelper.ask((source) => this.repo.getCategoryList(source), readCategories),
    );
  }

  /**
   * Returns the list of a category's sub-categories. Each category has its own list, so that a late response
   * can't show up under another category.
   */
  subCategoryList = (slug: string) => loadIn(this.subCategories, slug);

  async getSubCategoryList(slug: string) {
    // Sub-categories not marked active are dropped here, so the views can show the list as it is.
    await this.subCategoryList(slug).from(() =>
      ask(
        this.repo.getSubCategoryList(slug),
        (content) => readCategories(content)?.filter(({ isActive }) => isActive),
        'default_200',
      ),
    );
  }

  campaignBasedCategoryList = (campaignId: string) => loadIn(this.campaigns, campaignId);

  /**
   * Each item of the answer wraps its category in a `category` field. Items without one are left
   * out, so the result has the same type as the other lists.
   */
  async getCampaignBasedCategoryList(campaignId: string) {
    await this.campaignBasedCategoryList(campaignId).from(() =>
      ask(this.repo.getItemsBasedOnCampaignId(campaignId), (content) =>
        under(
          'data',
          many(CategoryTypesModel),
        )(content)
          ?.map(({ category }) => category)
          .filter((category) => category !== undefined),
      ),
    );
  }
}

register(CategoryController, { ofZone: true });

/**
 * Returns the `Load` stored under the key, creating and storing it on first use. A view that reads
 * the "cleaning" list before its request starts therefore watches the very object that the request
 * later fills.
 */
function loadIn<T>(loads: Map<string, Load<T>>, key: string) {
  const load = loads.get(key) ?? new Load<T>();
  loads.set(key, load);
  return load;
}

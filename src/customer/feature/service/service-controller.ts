/*
 * Holds the lists of services that the customer's pages share, and fills them through the repo. A
 * page reads a list and calls the method that loads it; if the list already has items, the page
 * may skip the call. Lists for one sub-category or campaign are passed in by the caller instead.
 * Some requests go through DataSyncHelper, which chooses the source for the repo, and the others
 * ask the repo directly.
 */
import { CategoryRepo } from '#/customer/feature/category/category-controller';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { flag01, integer, many, type Of, record, text, under } from '#/shared/records/record';
import { Service, ServiceTypesModel } from '#/shared/service/service-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find, register } from '#/ui/registry';

import { type ServiceList, ServiceRepo } from './service-repo';

export const RecommendedSearch = record({ id: text, name: text });
export type RecommendedSearch = Of<typeof RecommendedSearch>;

/** Featured category with some of its services. */
export const CategoryData = record({
  id: text,
  slug: text,
  parentId: text,
  name: text,
  image: text,
  imageFullPath: text,
  position: integer,
  description: text,
  isActive: flag01,
  isFeatured: flag01,
  createdAt: text,
  updatedAt: text,
  servicesByCategory: many(Service),
});
export type CategoryData = Of<typeof CategoryData>;

/**
 * Drops categories without services: of three with 4, 0 and missing services, only the first
 * remains. If the content has no list, the result stays undefined rather than empty.
 */
const readFeatured = (content: unknown) =>
  under('data', many(CategoryData))(content)?.filter(({ servicesByCategory }) => servicesByCategory?.length);

export class ServiceController {
  readonly recommendedSearchList = new Load<readonly RecommendedSearch[]>();
  readonly allServiceList = new PagedList<Service>();
  readonly popularServiceList = new PagedList<Service>();
  readonly trendingServiceList = new PagedList<Service>();
  readonly recommendedServiceList = new PagedList<Service>();
  readonly recentlyViewedServiceList = new PagedList<Service>();
  readonly offerList = new PagedList<Service>();
  /** Featured categories that have services in the customer's zone. */
  readonly featheredCategoryList = new Load<readonly CategoryData[]>();

  private readonly repo = find(ServiceRepo);

  getRecommendedSearchList() {
    return this.recommendedSearchList.from(() =>
      ask(this.repo.getRecommendedSearchList(), many(RecommendedSearch).read),
    );
  }

  getAllServiceList() {
    // The list supplies the page number and the preview. DataSyncHelper.ask returns a function,
    // which is then called with that preview.
    return this.allServiceList.from((page, preview) =>
      DataSyncHelper.ask(
        (source) => this.repo.getAllServiceList(source, page),
        pageOf(Service).read,
      )(preview),
    );
  }

  getPopularServiceList() {
    return this.load(this.popularServiceList, 'popular');
  }

  getTrendingServiceList() {
    return this.load(this.trendingServiceList, 'trending');
  }

  getRecommendedServiceList() {
    return this.load(this.recommendedServiceList, 'recommended');
  }

  getRecentlyViewedServiceList() {
    return this.load(this.recentlyViewedServiceList, 'recently-viewed');
  }

  getOffersList() {
    // This request has no source to choose, so the preview is left unused.
    return this.offerList.from((page) => ask(this.repo.getOffersList(page), pageOf(Service).read));
  }

  getFeatherCategoryList() {
    return this.featheredCategoryList.from(
      DataSyncHelper.ask((source) => this.repo.getFeatheredCategoryServiceList(source), readFeatured),
    );
  }

  /**
   * Shared by the named lists. The name selects what the repo asks for and the list receives it,
   * so the two must belong together; nothing here checks that they do.
   */
  load(list: PagedList<Service>, name: ServiceList) {
    return list.from((page, preview) =>
      DataSyncHelper.ask(
        (source) => this.repo.getServiceList(name, source, page),
        pageOf(Service).read,
      )(preview),
    );
  }

  /**
   * The caller brings the list, so that the services of different sub-categories don't end up in
   * one shared list.
   */
  getSubCategoryBasedServiceList(list: PagedList<Service>, slug: string) {
    return list.from((page) =>
      ask(this.repo.getServiceListBasedOnSubCategory(page, slug), pageOf(Service).read),
    );
  }

  /** Loads the services of a campaign, which come as a single page. */
  getCampaignBasedServiceList(list: PagedList<Service>, campaignId: string) {
    return list.from(() =>
      ask(find(CategoryRepo).getItemsBasedOnCampaignId(campaignId), (content) => {
        const items = under('data', many(ServiceTypesModel))(content) ?? [];
        // Each item wraps a service, and items without one are left out: three items of which one
        // is empty give two services.
        const data = items.flatMap(({ service }) => service ?? []);
        // Describes the answer as the first and last page, so that the list has no further page to
        // ask for. The total counts the services that are left, not the items received.
        return { data, currentPage: 1, lastPage: 1, total: data.length };
      }),
    );
  }
}

register(ServiceController, { ofZone: true });

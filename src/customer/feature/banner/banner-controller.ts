/*
 * Loads the banners and opens what a tapped one points to. BannerController lets DataSyncHelper
 * request the list through BannerRepo, reads the records under "data" and puts them into
 * `bannerList` for the view. A tap comes back to navigateFromBanner, which chooses the target by
 * the banner's resourceType.
 */
import { pages } from '#/customer/pages';
import { openOutside } from '#/platform/links';
import { Load } from '#/shared/api/load';
import { many, type Of, one, record, text, under } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';
import { Service } from '#/shared/service/service-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { navigator } from '#/ui/navigator';
import { find, register } from '#/ui/registry';

/** Banner on the home page, which opens a category, a service or a link. */
export const BannerModel = record({
  id: text,
  bannerTitle: text,
  /** What a tap on the banner opens: "category", "service" or "link". */
  resourceType: text,
  resourceId: text,
  redirectLink: text,
  bannerImage: text,
  bannerImageFullPath: text,
  createdAt: text,
  updatedAt: text,
  service: one(Service),
  category: one(CategoryModel),
});
export type BannerModel = Of<typeof BannerModel>;

export class BannerRepo extends DataSyncRepo {
  /**
   * Asks for ten banners at most; the controller requests no further ones.
   */
  getBannerList(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/banner?limit=10&offset=1', source);
  }
}

export class BannerController {
  readonly bannerList = new Load<readonly BannerModel[]>();
  private readonly repo = find(BannerRepo);

  getBannerList() {
    return this.bannerList.from(
      DataSyncHelper.ask((source) => this.repo.getBannerList(source), under('data', many(BannerModel))),
    );
  }

  /**
   * A resourceType other than these three, or a missing one, matches no branch, so the tap does
   * nothing.
   */
  navigateFromBanner({ resourceType, resourceId = '', redirectLink, category, service }: BannerModel) {
    if (resourceType === 'link') openOutside(redirectLink);
    // The slug of the service wins. Without one, a resourceId of "17" is passed as the slug
    // instead.
    if (resourceType === 'service')
      navigator.to(pages.service({ slug: service?.slug ?? resourceId, fromPage: 'others' }));
    if (resourceType === 'category') {
      // A category with the id "5" and no slug gets the slug "5". `id` must stand before `slug` in
      // this pattern, because the default reads it.
      const { id, name, slug = id } = category ?? {};
      navigator.to(pages.subCategory({ categoryName: name, categorySlug: slug, subCategoryIndex: 0 }));
    }
  }
}

register(BannerController, { ofZone: true });

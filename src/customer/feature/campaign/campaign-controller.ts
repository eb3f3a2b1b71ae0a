/*
 * Loads the list of campaigns and opens what a chosen campaign makes cheaper. For the list,
 * `DataSyncHelper` calls the repository with a data source, and the parsed result goes into
 * `campaignList`, which views can share. Opening a campaign takes another path: it asks for the
 * campaign's items first and navigates only if there are some to show.
 */
import { CategoryRepo } from '#/customer/feature/category/category-controller';
import { pages } from '#/customer/pages';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { Load } from '#/shared/api/load';
import { flag01, many, type Of, one, record, text, under } from '#/shared/records/record';
import { Discount } from '#/shared/service/discount-model';
import { ServiceTypesModel } from '#/shared/service/service-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { find, register } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Campaign that makes some services or whole categories cheaper for a while. */
export const CampaignData = record({
  id: text,
  campaignName: text,
  coverImage: text,
  coverImageFullPath: text,
  thumbnail: text,
  discountId: text,
  isActive: flag01,
  createdAt: text,
  updatedAt: text,
  /**
   * Discount of the campaign. Its `discountType` says what becomes cheaper: "category", "mixed" for
   * categories and services, or otherwise only services.
   */
  discount: one(Discount),
});
export type CampaignData = Of<typeof CampaignData>;

export class CampaignRepo extends DataSyncRepo {
  getCampaignList(source: DataSourceEnum) {
    // Asks for one page of ten campaigns. Nothing here requests a further page.
    return this.fetchData('/api/v1/customer/campaign?limit=10&offset=1', source);
  }
}

export class CampaignController {
  readonly campaignList = new Load<readonly CampaignData[]>();
  private readonly repo = find(CampaignRepo);

  getCampaignList() {
    return this.campaignList.from(
      DataSyncHelper.ask((source) => this.repo.getCampaignList(source), under('data', many(CampaignData))),
    );
  }

  /** Opens the campaign's services or categories, or says that there are none in the customer's zone. */
  async navigateFromCampaign({ id: campaignId = '', discount }: CampaignData) {
    const type = discount?.discountType;
    if (!campaignId || !type) return;
    // Remembered before the request, so that a customer who has left this page in the meantime
    // gets neither a message nor another page.
    const { here } = navigator;
    const answer = await behindLoader(find(CategoryRepo).getItemsBasedOnCampaignId(campaignId));
    if (here.isLeft) return;
    // A success with any code other than `default_200` means that the campaign has nothing here,
    // which gets its own message. Real failures go to `ApiChecker`.
    if (!succeeded(answer, 'default_200')) {
      if (succeeded(answer)) showMessage(t('campaign_is_not_available_for_this_service'));
      else ApiChecker.checkApi(answer);
      return;
    }
    const items = under('data', many(ServiceTypesModel))(answer.content);
    // A "mixed" campaign opens the categories only if none of its items has a service. One service
    // among five items is enough to open the services instead.
    const isOfCategories =
      type === 'category' || (type === 'mixed' && !items?.some(({ service }) => service));
    const what = { fromPage: 'fromCampaign', campaignId };
    navigator.to(isOfCategories ? pages.categories(what) : pages.services(what));
  }
}

register(CampaignController, { ofZone: true });

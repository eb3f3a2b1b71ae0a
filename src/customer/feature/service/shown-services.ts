import { PagedList } from '#/shared/api/paged-list';
import type { Service } from '#/shared/service/service-model';
import { find } from '#/ui/registry';
import type { TextKey } from '#/ui/texts';

import { ServiceController } from './service-controller';
import type { ServiceList } from './service-repo';

/** List of services on a page, and the function that loads it. */
interface ShownServices {
  title: TextKey;
  list: PagedList<Service>;
  load: () => Promise<unknown>;
  isCampaign?: boolean;
}

const lists: Readonly<Record<string, readonly [name: ServiceList, title: TextKey]>> = {
  popular_services: ['popular', 'popular_services'],
  trending_services: ['trending', 'trending_services'],
  recently_view_services: ['recently-viewed', 'recently_view_services'],
  fromRecommendedScreen: ['recommended', 'recommended_for_you'],
};

/**
 * Returns the list that a URL asks for. `fromPage` is the name of a list, "fromCampaign", or the slug of a
 * sub-category.
 */
export function shownServices(fromPage = 'all_service', campaignId = ''): ShownServices {
  const services = find(ServiceController);
  const list = new PagedList<Service>();
  const [name, title = 'available_service'] = lists[fromPage] ?? [];
  if (name) return { title, list, load: () => services.load(list, name) };
  if (fromPage === 'all_service' || fromPage === '')
    return { title, list: services.allServiceList, load: () => services.getAllServiceList() };
  if (fromPage === 'fromCampaign')
    return {
      title,
      list,
      load: () => services.getCampaignBasedServiceList(list, campaignId),
      isCampaign: true,
    };
  return { title, list, load: () => services.getSubCategoryBasedServiceList(list, fromPage) };
}

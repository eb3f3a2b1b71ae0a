/*
 * Puts a list that loads page by page into a home section, which handles the placeholder, the
 * failure and the empty list.
 */
import { observer } from 'mobx-react-lite';

import { PostPrompt } from '#/customer/feature/post/post-prompt';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { pages } from '#/customer/pages';
import { MoreList } from '#/ui/lists/more-list';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { useWidthFrom } from '#/ui/width';

import { HomeSection } from './home-section';
import { MvServiceCard, ServiceCardShimmer } from './service-card';

/** All services in the customer's zone, at the end of the home page. They load page by page. */
export const AllServices = observer(function AllServices() {
  // The section's children ignore the rows passed to them, because MoreList takes the whole list.
  // The link to all services needs more than 7 loaded items: 7 show none, 8 show it.
  const { allServiceList: list } = find(ServiceController);
  // These widths must match the placeholder's breakpoints, or the columns would jump when the rows
  // arrive. At 700px only the first is true, which gives 3 columns.
  const [isWide, isWider] = [useWidthFrom(600), useWidthFrom(900)];
  return (
    <HomeSection
      title={t('all_service')}
      seeAll={(list.items?.length ?? 0) > 7 && pages.search({})}
      list={list}
      placeholder={
        <div className="grid grid-cols-2 gap-x-3 gap-y-4 px-4 min-[600px]:grid-cols-3 min-[900px]:grid-cols-4">
          {[1, 2, 3, 4].map((each) => (
            <ServiceCardShimmer key={each} />
          ))}
        </div>
      }
    >
      {() => (
        <div className="px-4">
          <MoreList
            list={list}
            columns={isWider ? 4 : isWide ? 3 : 2}
            gap={16}
            keyOf={({ id = '' }) => id}
            row={(service) => <MvServiceCard service={service} />}
            empty={null}
          />
          <PostPrompt list={list} />
        </div>
      )}
    </HomeSection>
  );
});

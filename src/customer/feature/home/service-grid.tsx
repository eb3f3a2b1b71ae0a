import { observer } from 'mobx-react-lite';

import { PostPrompt } from '#/customer/feature/post/post-prompt';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { pages } from '#/customer/pages';
import { MoreList } from '#/ui/more-list';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';
import { useWidthFrom } from '#/ui/width';

import { MvServiceCard } from './service-card';

/** All services where the customer is, page after page: the end of home. */
export const AllServices = observer(function AllServices() {
  const { allServiceList: list } = find(ServiceController);
  const { items } = list;
  const [isWide, isWider] = [useWidthFrom(600), useWidthFrom(900)];
  if (!items?.length) return null;
  return (
    <section className="mt-7 px-4">
      <TitleWidget seeAll={items.length > 7 && pages.search({})} className="mb-2">
        {t('all_service')}
      </TitleWidget>
      <MoreList
        list={list}
        columns={isWider ? 4 : isWide ? 3 : 2}
        gap={16}
        keyOf={({ id = '' }) => id}
        row={(service) => <MvServiceCard service={service} />}
        empty={null}
      />
      <PostPrompt list={list} />
    </section>
  );
});

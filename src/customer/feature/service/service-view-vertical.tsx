import { observer } from 'mobx-react-lite';

import { hasServices } from '#/customer/feature/home/home-lists';
import { NoDataScreen } from '#/shared/images/no-data';
import type { Service } from '#/shared/service/service-model';
import { HorizontalShimmer, VerticalShimmer } from '#/shared/service/service-shimmer';
import { Button } from '#/ui/button';
import { type GrowingList, MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { ServiceNotAvailableScreen } from './service-not-available-screen';
import { ServiceWidgetHorizontal } from './service-widget-horizontal';
import { ServiceWidgetVertical } from './service-widget-vertical';

const grid = { phone: 2, tablet: 3, desktop: 5 };
const rows = { phone: 1, tablet: 2, desktop: 3 };

const noData = { offers: 'no_offer_found', service: 'no_services_found' } as const;

interface ServiceViewProps {
  list: GrowingList<Service>;
  fromPage?: string;
  /** Kind of message for an empty list. By default, it says that there are no services in this area. */
  noDataType?: keyof typeof noData;
  /** Whether to show a campaign's prices. */
  fromCampaign?: boolean;
  /** Whether to show rows instead of tiles. */
  horizontalCards?: boolean;
  /** Number of placeholders while the list loads. */
  shimmerLength?: number;
}

/** List of services as tiles or rows, with placeholders and a message if it is empty. */
export const ServiceViewVertical = observer(function ServiceViewVertical({
  list,
  fromPage,
  noDataType,
  fromCampaign = false,
  horizontalCards = false,
  shimmerLength = 20,
}: ServiceViewProps) {
  if (!hasServices()) return <ServiceNotAvailableScreen />;
  const columns = (horizontalCards ? rows : grid)[layout.widthClass];
  const placeholders = horizontalCards
    ? 'tablet:grid-cols-2 desktop:grid-cols-3'
    : 'tablet:grid-cols-3 desktop:grid-cols-5 grid-cols-2';
  return (
    <MoreList
      list={list}
      columns={columns}
      gap={layout.isPhone ? 12 : 16}
      keyOf={({ id = '' }) => id}
      row={(service) =>
        horizontalCards ? (
          <ServiceWidgetHorizontal service={service} fromPage={fromPage} />
        ) : (
          <ServiceWidgetVertical service={service} fromPage={fromPage} fromCampaign={fromCampaign} />
        )
      }
      placeholder={
        <Skeletons count={shimmerLength} className={`tablet:gap-4 grid gap-3 ${placeholders}`}>
          {horizontalCards ? <HorizontalShimmer /> : <VerticalShimmer />}
        </Skeletons>
      }
      empty={
        noDataType ? (
          <NoDataScreen type={noDataType} text={noData[noDataType]}>
            {noDataType === 'service' && (
              <Button onClick={() => navigator.replaceAll('/')}>{t('back_to_homepage')}</Button>
            )}
          </NoDataScreen>
        ) : (
          <ServiceNotAvailableScreen fromPage={fromPage} />
        )
      }
    />
  );
});

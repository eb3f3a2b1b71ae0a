import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { CartButton } from '#/customer/feature/cart/cart-widget';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ServiceController } from './service-controller';
import { ServiceViewVertical } from './service-view-vertical';

/** Services of a featured category. They come with the list of categories, so there are no further pages. */
export default observer(function AllFeatheredCategoryServiceView({
  categorySlug,
}: {
  categorySlug?: string;
}) {
  const services = find(ServiceController);
  const { featheredCategoryList: categories } = services;
  useEffect(() => {
    if (!categories.value) void services.getFeatherCategoryList();
  }, [services, categories]);

  const { value, loading, failed, reason } = categories;
  const category = value?.find(({ slug }) => slug === categorySlug);
  // Wait for the server before saying that the category is missing: a stored list may be older than the
  // category.
  const isMissing = value !== undefined && !loading && !failed;
  return (
    <Screen
      title={category?.name ?? t('services')}
      cards
      actions={<CartButton />}
      onRefresh={() => services.getFeatherCategoryList()}
    >
      <ServiceViewVertical
        noDataType="service"
        shimmerLength={10}
        list={{
          items: category?.servicesByCategory ?? (isMissing ? [] : undefined),
          hasMore: false,
          loading,
          failed,
          reason,
          more: () => {},
          retry: () => categories.retry(),
        }}
      />
    </Screen>
  );
});

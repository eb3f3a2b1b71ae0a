/*
 * Picks one of two empty views by where the customer came from. After a search it can offer to
 * create a post, and otherwise it leads to the available areas.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

/** Message for a search without results, or for an area without services. */
export const ServiceNotAvailableScreen = observer(function ServiceNotAvailableScreen({
  fromPage,
}: {
  fromPage?: string | undefined;
}) {
  if (fromPage === 'search_page') {
    // Decides the text and the button together: if bidding is off, the search message stands with
    // its title and picture alone.
    const { biddingStatus } = configuration();
    return (
      <EmptyView
        picture={Images.emptySearchService}
        title={t('there_are_no_services_related_to_your_search')}
        text={biddingStatus && t('post_your_needs_bottom')}
      >
        {biddingStatus && (
          <Button onClick={() => navigator.to(pages.createPost({}))}>{t('create_post')}</Button>
        )}
      </EmptyView>
    );
  }
  // Reached for other values of `fromPage` and also without one, as when ServiceViewVertical finds
  // that there are no services.
  return (
    <EmptyView
      picture={Images.serviceNotAvailable}
      title={t('services_are_not_available')}
      text={t('please_select_among')}
    >
      <Button onClick={() => navigator.to(pages.serviceArea({}))}>{t('view_available_areas')}</Button>
    </EmptyView>
  );
});

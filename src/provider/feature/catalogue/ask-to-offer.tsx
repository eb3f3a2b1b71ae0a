import { Images } from '#/provider/images';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type InCategory, PvServiceCategoryController } from './pv-service-category-controller';

interface Offer extends InCategory {
  name: string | undefined;
}

const change = (offer: Offer, isSubscribed: boolean) => () =>
  find(PvServiceCategoryController).changeSubscriptionStatus(offer, isSubscribed);

/**
 * Asks whether the provider wants to offer a sub-category. Resolves to true when the server has saved this.
 */
export const askToOffer = (offer: Offer) =>
  confirm({
    title: t('ready_to_provide'),
    description: offer.name,
    picture: Images.settingsLoading,
    yes: t('add_to_my_services'),
    run: change(offer, true),
  });

/**
 * Asks whether the provider wants to stop offering a sub-category. Resolves to true when the server has saved
 * this.
 */
export const askToCease = (offer: Offer) =>
  confirm({
    title: t('are_you_sure_to_unsubscribe'),
    description: t('not_get_any_notification_for_unsubscription'),
    picture: Images.settingsLoading,
    yes: t('unsubscribe'),
    danger: true,
    run: change(offer, false),
  });

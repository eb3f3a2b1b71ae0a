import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { EmptyView } from '#/ui/status/empty-view';
import { t, type TextKey, translate } from '#/ui/texts';
import { layout } from '#/ui/width';

import { SharedImages } from './pictures';

/** Kinds of empty lists, with their picture. Some also have a text of their own. */
const kinds = {
  cart: [SharedImages.emptyCart, 'your_cart_is_empty'],
  order: [SharedImages.emptyCart, 'sorry_your_order_history_is_Empty'],
  coupon: [SharedImages.emptyCoupon, 'no_coupon_found'],
  notification: [SharedImages.emptyNotification, 'empty_notifications'],
  address: [SharedImages.emptyAddress],
  bookings: [SharedImages.emptyBooking],
  service: [SharedImages.emptyService],
  search: [SharedImages.emptySearchService],
  provider: [SharedImages.emptyProvider],
  inbox: [SharedImages.chatImage],
  transaction: [SharedImages.emptyTransaction],
  offers: [SharedImages.emptyOffer],
} satisfies Record<string, [picture: string, text?: TextKey]>;

export type NoDataType = keyof typeof kinds;

interface NoDataProps {
  type?: NoDataType;
  /** Text or text key. Used only if this `type` of list has no text of its own. */
  text?: string;
  /** Content below the text, usually a button. */
  children?: ReactNode;
}

/** Shown in place of an empty list. */
export const NoDataScreen = observer(function NoDataScreen({
  type = 'service',
  text = '',
  children,
}: NoDataProps) {
  const [picture, ownText = text]: [string, string?] = kinds[type];
  const leadsHome = type === 'notification' && !layout.isDesktop;
  return (
    <EmptyView
      picture={picture}
      title={translate(ownText)}
      text={type === 'search' && t('there_are_no_services_related_to_your_search')}
    >
      {children ??
        (leadsHome && <Button onClick={() => navigator.replaceAll('/')}>{t('back_to_homepage')}</Button>)}
    </EmptyView>
  );
});

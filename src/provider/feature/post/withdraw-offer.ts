/*
 * Asks before an offer is withdrawn, for both the card and the details page; the controller then
 * updates the list of bids.
 */
import { Images } from '#/provider/images';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvPostController } from './pv-post-controller';

export const withdrawOffer = (postId: string) =>
  confirm({
    picture: Images.ignore,
    title: t('withdraw_offer_question'),
    description: t('do_you_want_to_withdraw_you_bid'),
    yes: t('withdraw_request'),
    danger: true,
    run: () => find(PvPostController).withdrawBidRequest(postId),
  });

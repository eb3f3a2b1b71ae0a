/*
 * Decides whether an account may be deleted and leads the user to whatever still stands in the
 * way. Open bookings are checked first, then the balance, and just one of the three dialogs
 * appears. The first two only lead to another page, so the user has to start the deletion again
 * after settling; the last one deletes.
 */
import { PvAuthController } from '#/provider/feature/auth/pv-auth-controller';
import { places } from '#/provider/feature/bottom-nav/places';
import { balanceOf, isSettled } from '#/provider/feature/dues/balance';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { PvUserProfileController } from './pv-user-profile-controller';

/** Button texts for settling an open balance. The account can't be deleted before that. */
const settling = {
  payable: 'pay_now',
  withdrawAble: 'withdraw',
  adjustAndPayable: 'adjust_and_pay',
  adjustWithdrawAble: 'adjust_and_withdraw',
  adjust: 'adjust',
} as const satisfies Record<string, TextKey>;

/**
 * Deletes the account after a confirmation. If bookings or a balance are still open, offers to settle these
 * first.
 */
export async function askToDeleteAccount() {
  const profile = find(PvUserProfileController);
  const account = profile.providerInfo?.owner?.account;
  const { type, receivable } = balanceOf(account);
  const look = { picture: Images.personImage, no: t('not_now') };
  // One accepted and no ongoing booking already make 1 > 0, so the balance isn't looked at.
  if (profile.totalOf('accepted') + profile.totalOf('ongoing') > 0) {
    const goesOn = await confirm({
      ...look,
      title: t('can_not_delete_account'),
      description: t('complete_ongoing_accepted_bookings'),
      yes: t('booking_requests'),
    });
    if (goesOn) navigator.replaceAll(pages.root({ pageIndex: places.requests }));
  } else if (type !== 'none' && !isSettled(account)) {
    // Reached for a balance that isn't settled. The kind of balance selects the button's text, but
    // the page behind it is the same for all.
    const goesOn = await confirm({
      ...look,
      title: t('can_not_delete_account'),
      description: t('cash_in_hand_pay_the_due'),
      yes: t(settling[type]),
    });
    if (goesOn) navigator.to(pages.accountInformation({}));
  } else {
    // Also reached with a small rest that counts as settled. With a `receivable` of 3, the
    // description adds that this amount is given up; with 0, the condition yields `false` and the
    // filter drops it.
    await confirm({
      ...look,
      title: t('delete_your_account'),
      description: [
        t('wont_be_able_to_recover'),
        receivable > 0 && t('small_rest_is_given_up', { amount: PriceConverter.exactly(receivable) }),
      ]
        .filter(Boolean)
        .join(' '),
      yes: t('delete_account'),
      danger: true,
      // The deletion happens within the dialog, so its result isn't needed here.
      run: () => find(PvAuthController).removeUser(),
    });
  }
}

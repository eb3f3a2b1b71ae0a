import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { pages } from '#/provider/pages';
import { showPagesBefore } from '#/shared/payment/pay-online';
import type { PaymentNote } from '#/shared/payment/payment-note';
import type { PaymentResult } from '#/shared/payment/payment-result';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

/** Goes on when a payment page is through. */
export async function afterPayment(_result: PaymentResult, note: PaymentNote | undefined) {
  if (note) showPagesBefore(note);
  else navigator.replaceAll(pages.root({}));
  await find(PvUserProfileController).getProviderInfo({ reload: true });
}

import type { TextKey } from '#/ui/texts';

/** Filters for the wallet's transactions. `value` is the server's name of the type. */
export const walletTransactionSortingList: readonly { title: TextKey; value: string }[] = [
  { title: 'all_transactions', value: '' },
  { title: 'booking_transaction', value: 'wallet_payment' },
  { title: 'converted_from_loyalty_point', value: 'loyalty_point_earning' },
  { title: 'added_via_payment_method', value: 'add_fund' },
  { title: 'earned_by_bonus', value: 'add_fund_bonus' },
  { title: 'earned_by_referral', value: 'referral_earning' },
  { title: 'admin_fund', value: 'fund_by_admin' },
  { title: 'refund', value: 'booking_refund' },
];

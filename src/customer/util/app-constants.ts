import type { LanguageModel } from '#/shared/language/language-model';
import type { TextKey } from '#/ui/texts';

import { Images } from './images';

const languages: readonly LanguageModel[] = [
  { imageUrl: Images.bn, languageName: 'বাংলা', languageCode: 'bn', countryCode: 'BD' },
  { imageUrl: Images.us, languageName: 'English', languageCode: 'en', countryCode: 'US' },
];

const walletTransactionSortingList: readonly { title: TextKey; value: string }[] = [
  { title: 'all_transactions', value: '' },
  { title: 'booking_transaction', value: 'wallet_payment' },
  { title: 'converted_from_loyalty_point', value: 'loyalty_point_earning' },
  { title: 'added_via_payment_method', value: 'add_fund' },
  { title: 'earned_by_bonus', value: 'add_fund_bonus' },
  { title: 'earned_by_referral', value: 'referral_earning' },
  { title: 'admin_fund', value: 'fund_by_admin' },
  { title: 'refund', value: 'booking_refund' },
];

export const AppConstants = {
  /** The first one serves until the user has chosen. */
  languages,
  /** For requests that must not depend on the saved place, since they look for one, or on who is signed in. */
  configHeader: { 'Content-Type': 'application/json; charset=UTF-8', zoneId: 'configuration' },
  walletTransactionSortingList,
};

/*
 * Decides whether a provider is warned of a debt close to the allowed limit, and draws that
 * warning. cashOverflow combines the configuration, the balance and the profile controller into
 * the dialog's props, or gives undefined. The dialog itself checks no conditions: it shows the two
 * numbers, leads to the earnings page, and reports its closing to the profile controller.
 */
import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { pages } from '#/provider/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { balanceOf } from './balance';

/** Percentage of the highest allowed debt to Morvane at which the provider is warned. */
const warningPercent = 80;

/** Returns the props of `CashOverflowDialog`, or `undefined` to hide it. */
export function cashOverflow() {
  const profile = find(PvUserProfileController);
  // A missing limit counts as 0, and the remaining settings are kept together for the conditions
  // below.
  const { maxCashInHandLimitProvider: limit = 0, ...settings } = configuration();
  const { type, payable, receivable, amount } = balanceOf(profile.providerInfo?.owner?.account);
  const percent = profile.getOverflowPercent(payable, receivable, limit);
  // 'adjust' belongs here because the provider still has a debt in it, even if the platform owes
  // just as much.
  const owes = type === 'payable' || type === 'adjustAndPayable' || type === 'adjust';
  const warns = settings.suspendOnExceedCashLimitProvider && settings.digitalPayment && owes;
  // Tests for truthiness, so a setting that is missing or off leads to undefined like an unmet
  // condition. The amount is the one to settle: for debts of 50 and 20 it is 30, not 50.
  return warns && profile.showsOverflow && percent >= warningPercent ? { percent, amount } : undefined;
}

/** Warning about a debt to Morvane that can stop new booking requests. */
export const CashOverflowDialog = observer(function CashOverflowDialog({
  percent,
  amount,
}: {
  percent: number;
  amount: number;
}) {
  // Compares the unrounded percentage, while the text rounds it down. At 99.6 both agree that the
  // limit isn't reached: the text says 99 and the colour stays normal.
  const isOver = percent >= 100;
  return (
    <aside
      aria-label={t('cash_limit')}
      className="bg-card shadow-panel border-line fixed end-4 bottom-[calc(var(--safe-bottom)+90px)] z-6 flex w-[min(380px,calc(100vw-32px))] items-center gap-2 rounded-xl border py-2 ps-3 pe-1"
    >
      <div className="min-w-0 flex-1">
        <p className="flex flex-wrap items-baseline gap-x-2">
          <span className="text-large font-bold">{PriceConverter.exactly(amount)}</span>
          <span className={`text-small font-medium ${isOver ? 'text-danger' : ''}`}>
            {t('of_cash_limit', { percent: Math.floor(percent) })}
          </span>
        </p>
        <p className="text-hint text-small leading-snug">
          {t(isOver ? 'cash_limit_reached' : 'cash_limit_near')}
        </p>
      </div>
      <Button onClick={() => navigator.to(pages.earnings({}))}>{t('pay_now')}</Button>
      <button
        type="button"
        aria-label={word('close')}
        onClick={() => find(PvUserProfileController).updateNumberOfTimeShowingDialog()}
        className="icon-button size-11"
      >
        <X size={20} aria-hidden />
      </button>
    </aside>
  );
});

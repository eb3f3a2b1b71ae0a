/*
 * Draws the field for the amount of a withdrawal, together with suggested amounts, the balance and
 * the limits. The Withdrawal object holds the amount as text. Typing and the suggestion chips both
 * write to it, and the field and the chips read it back. The caller supplies the error, so the
 * limits are only displayed here, not checked.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { configuration } from '#/provider/api/configuration';
import { AmountLine } from '#/shared/booking/amount-line';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { Chip } from '#/ui/chip';
import { digits, t } from '#/ui/texts';

import type { Withdrawal } from './withdrawal';
import { quickAmounts } from './withdrawal-amount';

interface InputBoxViewProps {
  withdrawal: Withdrawal;
  /**
   * Shown below the field and linked to it for screen readers. Undefined hides the note and marks
   * the input as valid.
   */
  error: string | undefined;
}

/** Field for the amount to withdraw, with suggestions, the balance and the limits. */
export const InputBoxView = observer(function InputBoxView({ withdrawal, error }: InputBoxViewProps) {
  // Ties the label to the input, and with "-note" added, the input to its error. It is unique for
  // each box on the page.
  const id = useId();
  const { amount, balance, pending } = withdrawal;
  // A limit of 0 or a missing one counts as no limit and gets no line below.
  const { minimumWithdrawAmount, maximumWithdrawAmount, currencySymbolPosition } = configuration();
  return (
    <section className="card p-4">
      <label htmlFor={id} className="text-hint block text-center">
        {t('how_much_to_withdraw')}
      </label>
      <div
        dir="ltr"
        className={`border-line focus-within:border-accent text-huge mx-auto flex max-w-72 items-center justify-center gap-1 border-b py-1 font-bold ${currencySymbolPosition === 'right' ? 'flex-row-reverse' : ''}`}
      >
        <span aria-hidden className={amount ? '' : 'text-hint'}>
          {PriceConverter.getCurrency()}
        </span>
        <input
          id={id}
          value={amount}
          onChange={(event) => {
            // Keeps the text as typed, even if it isn't a number yet. Parsing here would disturb
            // input that is still unfinished, such as "12.".
            withdrawal.amount = event.target.value;
          }}
          inputMode="decimal"
          autoComplete="off"
          maxLength={20}
          // Width for versions of Safari that don't support `field-sizing`.
          size={Math.max(1, amount.length)}
          placeholder={digits(0)}
          aria-invalid={Boolean(error)}
          aria-describedby={error && `${id}-note`}
          className="placeholder:text-hint field-sizing-content max-w-full min-w-6 bg-transparent outline-none"
        />
      </div>
      {error && (
        <p id={`${id}-note`} className="text-danger text-small mt-1.5 text-center">
          {error}
        </p>
      )}
      <div className="mt-4 flex flex-wrap justify-center gap-2">
        {quickAmounts(balance).map((each) => (
          <Chip
            key={each}
            chosen={readAmount(amount) === each}
            onClick={() => {
              // Written as text, like typed input. The chip is marked by comparing numbers, so
              // typing the same amount by hand marks it too.
              withdrawal.amount = digits(each);
            }}
          >
            {PriceConverter.exactly(each)}
          </Chip>
        ))}
      </div>
      <dl className="mt-4 flex flex-col gap-1.5">
        <AmountLine strong label={t('available_balance')} amount={balance} />
        {pending > 0 && <AmountLine label={t('pending_withdrawn')} amount={pending} />}
        {Boolean(minimumWithdrawAmount) && (
          <AmountLine label={t('minimum_withdraw_amount')} amount={minimumWithdrawAmount} />
        )}
        {Boolean(maximumWithdrawAmount) && (
          <AmountLine label={t('maximum_withdraw_amount')} amount={maximumWithdrawAmount} />
        )}
      </dl>
    </section>
  );
});

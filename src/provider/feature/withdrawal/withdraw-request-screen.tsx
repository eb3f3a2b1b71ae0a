/*
 * Lets the provider choose a payout method, fill in its fields, add a note and request an amount.
 * One `Withdrawal` holds the input and does the loading, checking and sending, while a draft wraps
 * it so that input can be restored. Submitting validates, asks for confirmation, sends behind a
 * loader and leaves the page once the request is known to have arrived. While that is unknown, the
 * footer offers another check instead of the slide button.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { useDraft } from '#/shared/form/use-draft';
import { SharedImages } from '#/shared/images/pictures';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/fields/focus-first-error';
import { SelectField } from '#/ui/fields/select-field';
import { SlideButton } from '#/ui/fields/slide-button';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { confirm } from '#/ui/panels/confirm';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { InputBoxView } from './amount-box';
import { MethodFields } from './method-fields';
import { PaymentInfoCard } from './payout-account-card';
import { destinationOf } from './payout-choice';
import { Withdrawal } from './withdrawal';

export default observer(function WithdrawRequestScreen() {
  const layer = useLayer();
  const form = useRef<HTMLDivElement>(null);
  // The function form creates the object once, on the first render. It must stay the same object,
  // because the draft, the fields and the running request all work on it.
  const [withdrawal] = useState(() => new Withdrawal());
  // Becomes true at the first attempt to submit, so an untouched form shows no errors.
  const [checked, setChecked] = useState(false);
  const { choice, balance, pending, unheard } = withdrawal;
  const draft = useDraft('withdrawal', () => withdrawal.load(), { endsWithPage: true });

  // The loader covers the page, so that nobody can send the request twice or leave before the response.
  const leaveAfter = async (work: Promise<boolean>) => {
    // False means that the request was not sent, was refused or is still unclear. The page then
    // stays open with its input.
    if (await behindLoader(work)) navigator.leave(layer, pages.transactions({}));
  };
  // An unclear request can also come from a restored draft, where no `send` is running that could
  // leave the page. If the answer is that nothing arrived, the page stays and the slide button
  // returns.
  useEffect(() => {
    void unheard?.isDone.then((isDone) => isDone && navigator.leave(layer, pages.transactions({})));
  }, [unheard, layer]);
  const submit = async (isSure: boolean) => {
    setChecked(true);
    if (!withdrawal.isComplete) return focusFirstError(form.current);
    // `isComplete` has already ruled out an empty, unreadable or zero amount, so the fallback to 0
    // only satisfies the type.
    const amount = PriceConverter.exactly(readAmount(withdrawal.amount) ?? 0);
    const title = t('withdraw_so_much', { amount });
    const description = choice && destinationOf(choice);
    // `isSure` skips the question. Otherwise nothing is sent unless the provider agrees.
    if (isSure || (await confirm({ title, description, yes: t('withdraw') })))
      void leaveAfter(withdrawal.send());
  };

  const footer = unheard ? (
    <div role="alert">
      <p className="mb-3 text-center">{t('withdrawal_unclear')}</p>
      <Button wide onClick={() => void behindLoader(unheard.look())}>
        {t('check_again')}
      </Button>
    </div>
  ) : (
    <SlideButton busy={withdrawal.isOnItsWay} onConfirm={submit}>
      {t('send_withdraw_request')}
    </SlideButton>
  );
  // The footer needs a loaded form, and a positive balance or an unclear request. The second case
  // matters when the request did arrive and used up the balance: the page then shows the empty
  // view, but checking again must remain possible.
  return (
    <Screen title={t('withdraw')} footer={draft.form.value && (balance > 0 || unheard) && footer}>
      <Loaded load={draft.form}>
        {({ choices }) =>
          balance <= 0 ? (
            <EmptyView
              picture={SharedImages.emptyTransaction}
              title={t('nothing_to_withdraw')}
              text={pending > 0 && `${t('pending_withdrawn')}: ${PriceConverter.exactly(pending)}`}
            />
          ) : (
            <div ref={form} className="flex flex-col gap-4">
              <SelectField
                starred
                label={t('select_withdraw_method')}
                placeholder={t('select_a_method')}
                value={choice?.key}
                options={choices.map(({ key, name, group, note }) => ({
                  value: key,
                  label: name,
                  group,
                  note,
                }))}
                onChange={(key) => {
                  // Takes the object from `choices` itself, not a copy, so answers typed for one
                  // method are still there after switching to another and back.
                  withdrawal.choice = choices.find((one) => one.key === key);
                }}
                error={checked && !choice ? t('select_a_method') : undefined}
              />
              {choice?.account && <PaymentInfoCard method={choice.account} kind={choice.kind} />}
              {choice?.answers && <MethodFields answers={choice.answers} checked={checked} />}
              <TextField
                label={t('note_if_any')}
                rows={2}
                maxLength={255}
                value={withdrawal.note}
                onChange={(text) => {
                  withdrawal.note = text;
                }}
              />
              <InputBoxView withdrawal={withdrawal} error={checked ? withdrawal.problem : undefined} />
            </div>
          )
        }
      </Loaded>
    </Screen>
  );
});

import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { useDraft } from '#/shared/form/use-draft';
import { SharedImages } from '#/shared/images/pictures';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { behindLoader } from '#/ui/behind-loader';
import { Button } from '#/ui/button';
import { confirm } from '#/ui/confirm';
import { EmptyView } from '#/ui/empty-view';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { Screen } from '#/ui/screen';
import { SelectField } from '#/ui/select-field';
import { SlideButton } from '#/ui/slide-button';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { InputBoxView } from './amount-box';
import { MethodFields } from './method-fields';
import { PaymentInfoCard } from './payout-account-card';
import { Withdrawal } from './withdrawal';

/** Asks the platform to pay out what it owes the business. */
export default observer(function WithdrawRequestScreen() {
  const layer = useLayer();
  const form = useRef<HTMLDivElement>(null);
  const [withdrawal] = useState(() => new Withdrawal());
  const [checked, setChecked] = useState(false);
  const { choices, choice, balance, pending, isUnclear } = withdrawal;
  useDraft('withdrawal', async () => (await withdrawal.load()) && withdrawal, { isBrief: true });

  // Covered, nothing can be sent twice, nor the page be left on the way.
  const closeAfter = async (work: Promise<boolean>) => {
    if (await behindLoader(work)) layer.close();
  };
  const send = async () => {
    await closeAfter(withdrawal.send());
    if (await withdrawal.unheard?.isDone) layer.close();
  };
  const submit = async (isSure: boolean) => {
    setChecked(true);
    if (!withdrawal.isComplete) return focusFirstError(form.current);
    const amount = PriceConverter.exactly(readAmount(withdrawal.amount) ?? 0);
    const title = t('withdraw_so_much', { amount });
    if (isSure || (await confirm({ title, yes: t('withdraw') }))) void send();
  };

  const footer = isUnclear ? (
    <div role="alert">
      <p className="mb-3 text-center">{t('withdrawal_unclear')}</p>
      <Button wide onClick={() => void closeAfter(withdrawal.lookWhetherItArrived())}>
        {t('check_again')}
      </Button>
    </div>
  ) : (
    <SlideButton busy={withdrawal.isOnItsWay} onConfirm={submit}>
      {t('send_withdraw_request')}
    </SlideButton>
  );
  return (
    <Screen title={t('withdraw')} footer={choices.value && (balance > 0 || isUnclear) && footer}>
      <Loaded load={choices}>
        {(all) =>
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
                options={all.map(({ key, name, group, note }) => ({ value: key, label: name, group, note }))}
                onChange={(key) => {
                  withdrawal.choice = all.find((one) => one.key === key);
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

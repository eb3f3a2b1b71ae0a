/*
 * Lets a provider add a payout account or edit an existing one. The screen requests the withdrawal
 * methods and, for an edit, the accounts, and mounts the form inside the loaded views. This order
 * matters because the form works out its starting values once, when it mounts. The form then keeps
 * the chosen method, its answers and the switch together, and saves them through the payment info
 * controller.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { EmptyView } from '#/ui/empty-view';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { SelectField } from '#/ui/select-field';
import { Switch } from '#/ui/switch';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { MethodAnswers } from './method-answers';
import { MethodFields } from './method-fields';
import { PvPaymentInfoController } from './pv-payment-info-controller';
import { PvTransactionController } from './pv-transaction-controller';
import { VerifyNote } from './verify-note';
import type { PaymentMethodItem, WithdrawalMethod } from './withdrawal-method';

/** Adds an account to be paid out to, or changes the one with this id. */
export default observer(function AddPaymentInfoScreen({ id }: { id?: string | undefined }) {
  const { withdrawMethods } = find(PvTransactionController);
  const { paymentMethods } = find(PvPaymentInfoController);
  useEffect(() => {
    void find(PvTransactionController).getWithdrawMethods();
    // Only an edit needs the existing accounts. The request is repeated if the id changes while
    // the screen is open.
    if (id) void find(PvPaymentInfoController).getPaymentMethods();
  }, [id]);
  return (
    <Screen title={t(id ? 'update_payment_information' : 'add_payment_info')}>
      <Loaded load={withdrawMethods}>
        {(methods) =>
          id ? (
            <Loaded load={paymentMethods}>
              {(accounts) => {
                // An unknown id, such as that of a deleted account, leads to the empty view. A
                // form without an account would save a new one instead.
                const account = accounts.find((one) => one.id === id);
                return account ? (
                  <AccountForm methods={methods} account={account} />
                ) : (
                  <EmptyView title={word('not_found')} />
                );
              }}
            </Loaded>
          ) : (
            <AccountForm methods={methods} />
          )
        }
      </Loaded>
    </Screen>
  );
});

interface AccountFormProps {
  methods: readonly WithdrawalMethod[];
  /**
   * Missing when an account is added. Its id decides what save receives as the second argument.
   */
  account?: PaymentMethodItem;
}

/** The method that an account belongs to: it may have been renamed. */
const methodOf = (
  methods: readonly WithdrawalMethod[],
  { withdrawalMethodId, methodName }: PaymentMethodItem,
) =>
  methods.find(({ id }) => id === withdrawalMethodId) ??
  methods.find((method) => method.methodName === methodName);

const AccountForm = observer(function AccountForm({ methods, account }: AccountFormProps) {
  const layer = useLayer();
  const form = useRef<HTMLFormElement>(null);
  // Used for the first state and again by the button that starts over, so both lead to the same
  // values.
  const begin = () => {
    // A new account starts with the default method. If there is none, method and answers stay
    // undefined, and no detail fields appear until the provider chooses.
    const method = account ? methodOf(methods, account) : methods.find(({ isDefault }) => isDefault);
    // A new account starts switched on. An existing one keeps its stored value, and counts as off
    // if that value is missing.
    return {
      method,
      answers: method && new MethodAnswers(method, account?.methodFieldData),
      isOn: account?.isActive ?? !account,
    };
  };
  // These three are replaced in one step, so the answers can't belong to another method than the
  // one shown.
  const [{ method, answers, isOn }, setState] = useState(begin);
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  // Methods that are no longer active aren't offered, except the selected one. Without that
  // exception the field of an older account would have no matching option.
  const offered = methods.filter((one) => one.isActive || one.id === method?.id);

  const choose = (id: string) => {
    const chosen = methods.find((one) => one.id === id);
    // Choosing the same method again must not build new answers, because that would drop what the
    // provider has typed.
    if (!chosen || id === method?.id) return;
    // Stored details are matched by field name, so they fill the fields that the new method shares
    // with the account's old one.
    setState({ method: chosen, answers: new MethodAnswers(chosen, account?.methodFieldData), isOn });
    // The fields of the new method start without error messages until the next attempt to save.
    setChecked(false);
  };
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    // Comes before the checks below, so that an attempt that stops there still shows what is
    // missing.
    setChecked(true);
    // The busy flag keeps a second submit from saving the account twice.
    if (busy || !method?.id || !answers) return;
    if (!answers.isComplete) return focusFirstError(form.current);
    setBusy(true);
    const isSaved = await find(PvPaymentInfoController).save(
      { withdrawal_method_id: method.id, method_field_data: answers.texts, is_active: isOn ? '1' : '0' },
      account?.id,
    );
    setBusy(false);
    // After a failed save the form stays open with its input, and the provider can try again.
    if (isSaved) layer.close();
  };
  return (
    <form ref={form} noValidate onSubmit={(event) => void submit(event)} className="flex flex-col gap-4">
      <VerifyNote />
      <SelectField
        label={t('payout_method')}
        starred
        value={method?.id}
        onChange={choose}
        options={offered.map(({ id = '', methodName = '', isDefault }) => ({
          value: id,
          label: methodName,
          note: isDefault && t('usual_account'),
        }))}
        error={checked && !method ? t('needed_here') : undefined}
      />
      {answers && <MethodFields key={method?.id} answers={answers} checked={checked} />}
      <Switch
        label={t('account_in_use')}
        on={isOn}
        disabled={Boolean(account?.isDefault)}
        onChange={(on) => setState({ method, answers, isOn: on })}
      />
      <div className="mt-2 grid grid-cols-2 gap-2.5">
        <Button
          look="soft"
          disabled={busy}
          onClick={() => {
            setState(begin());
            setChecked(false);
          }}
        >
          {t('start_over')}
        </Button>
        <Button type="submit" busy={busy}>
          {t('save')}
        </Button>
      </div>
    </form>
  );
});

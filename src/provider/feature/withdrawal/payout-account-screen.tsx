/*
 * Shows the form for a payout account, empty or filled with a saved account, depending on the id.
 * The controller creates the form object, the draft holds it, and the inputs change it directly.
 * Sending goes back through the controller, and leaving leads to the list of accounts.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { DraftForm } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { SelectField } from '#/ui/fields/select-field';
import { Switch } from '#/ui/fields/switch';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { MethodFields } from './method-fields';
import type { PayoutAccountForm } from './payout-account-form';
import { PvPaymentInfoController } from './pv-payment-info-controller';
import { VerifyNote } from './verify-note';

/** Form to add an account that receives withdrawals, or to change the one with this id. */
export default observer(function AddPaymentInfoScreen({ id }: { id?: string | undefined }) {
  const layer = useLayer();
  const accounts = find(PvPaymentInfoController);
  // Needs an entry just for this comparison, so it creates a fresh one and leaves `form.entry`
  // alone, which belongs to `save`.
  const isThere = (form: PayoutAccountForm) => accounts.newAccount(form).isThere(form.body);
  // A saved account is in the list anyway, so the check for an account that is already there is
  // given only for a new one.
  const kind = id ? { edits: true } : { isThere };
  // The id in the name keeps the drafts of different accounts apart, and apart from the draft of a
  // new account.
  const draft = useDraft(`payout account ${id ?? ''}`, () => accounts.begin(id), kind);
  return (
    <Screen title={t(id ? 'update_payment_information' : 'add_payment_info')} bare>
      <DraftForm
        draft={draft}
        send={(form, earlier) => accounts.save(form, earlier)}
        leave={() => navigator.leave(layer, pages.paymentInformation({}))}
        button={t('save')}
        canStartOver
        isComplete={(form) => form.isComplete}
        gone={<EmptyView title={word('not_found')} />}
      >
        {(form, checked) => <Fields form={form} checked={checked} />}
      </DraftForm>
    </Screen>
  );
});

const Fields = observer(function Fields({ form, checked }: { form: PayoutAccountForm; checked: boolean }) {
  // The method's id serves as key of the fields below, so another method gets new inputs even
  // where its fields have the same names.
  const { method, answers, account, isOn } = form;
  return (
    <>
      <VerifyNote />
      <section className="card flex flex-col gap-4 p-4">
        <SelectField
          label={t('payout_method')}
          starred
          value={method?.id}
          onChange={(chosen) => form.choose(chosen)}
          options={form.offered.map(({ id = '', methodName = '', isDefault }) => ({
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
          disabled={Boolean(account?.isDefault && isOn)}
          onChange={(on) => {
            // The switch is locked while the account is both default and on. A default account
            // that is off can still be switched on.
            form.isOn = on;
          }}
        />
      </section>
    </>
  );
});

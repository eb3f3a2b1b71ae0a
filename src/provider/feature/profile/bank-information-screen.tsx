/*
 * Lets a provider view and change the account details that the business has on record with the
 * server. useDraft obtains the form from PvBankInfoController.begin, DraftForm passes it to Fields
 * for drawing, and saving hands the same form back to updateBankInfo. The form itself decides
 * whether it is complete and what is wrong with a field, so this code only connects those answers
 * to the inputs.
 */
import { observer } from 'mobx-react-lite';

import { DraftForm } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { TextField } from '#/ui/fields/text-field';
import { cleanInput, westernDigits } from '#/ui/fields/western-digits';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t, type TextKey } from '#/ui/texts';

import { type BankField, type BankForm, PvBankInfoController } from './pv-bank-info-controller';

export default observer(function BankInformation() {
  const bank = find(PvBankInfoController);
  const draft = useDraft('bank', () => bank.begin(), { edits: true });
  // Until a form has loaded, canStartOver is false; after that it is true only if the server
  // already had some bank details.
  return (
    <Screen title={t('bank_information')} bare width={720}>
      <DraftForm
        draft={draft}
        send={(form) => bank.updateBankInfo(form)}
        button={t('save')}
        canStartOver={draft.form.value?.isStored ?? false}
        isComplete={(form) => form.isComplete}
      >
        {(form, checked) => <Fields form={form} checked={checked} />}
      </DraftForm>
    </Screen>
  );
});

const Fields = observer(function Fields({ form, checked }: { form: BankForm; checked: boolean }) {
  // The order of the spread matters: what form.field returns overrides the shared props above it,
  // and error comes last so that nothing replaces it. While checked is false the error stays
  // undefined, so a blank new form doesn't open with five messages.
  const fieldOf = (name: BankField, label: TextKey, placeholder: string) => ({
    label: t(label),
    placeholder,
    starred: true,
    autoComplete: 'off',
    onKeyDown: enterLeadsOn,
    ...form.field(name),
    error: checked ? form.problemOf(name) : undefined,
  });
  return (
    <section className="card flex flex-col gap-4 p-4">
      <TextField {...fieldOf('bankName', 'bank_name', t('bank_name_hint'))} autoCapitalize="words" />
      <TextField {...fieldOf('branchName', 'branch', t('branch_name_hint'))} autoCapitalize="words" />
      <TextField
        {...fieldOf('accNo', 'account_number', '1234567890')}
        inputMode="numeric"
        onInput={({ currentTarget }) => cleanInput(currentTarget, westernDigits)}
      />
      <TextField
        {...fieldOf('accHolderName', 'account_holder', t('account_holder_hint'))}
        autoCapitalize="words"
      />
      <TextField
        {...fieldOf('routingNumber', 'routing_number', '085261234')}
        onInput={({ currentTarget }) => cleanInput(currentTarget, westernDigits)}
      />
    </section>
  );
});

import { t } from '#/ui/texts';

import { MethodAnswers } from './method-answers';
import { fieldLabel, isSecret, type PaymentMethodItem, type WithdrawalMethod } from './withdrawal-method';

/** Where money can go: to an account that the provider keeps, or to one that is typed in now. */
export interface PayoutChoice {
  key: string;
  name: string;
  /** Heads it among the others. */
  group: string;
  note: string | undefined;
  methodId: string;
  account?: PaymentMethodItem;
  /** What the platform asks for at such an account. */
  kind?: WithdrawalMethod | undefined;
  answers?: MethodAnswers;
}

/** Two accounts of one kind differ by what is kept of them. */
const noteOf = (
  { methodFieldData = {} }: Pick<PaymentMethodItem, 'methodFieldData'>,
  kind: WithdrawalMethod | undefined,
) =>
  Object.entries(methodFieldData)
    .filter(([name, value]) => value && !isSecret(name, kind))
    .slice(0, 2)
    .map(([name, value]) => `${fieldLabel(name)}: ${value}`)
    .join(' · ');

/** Names the account that the money goes to, as far as it isn't secret. */
export function destinationOf({ name, account, kind, answers }: PayoutChoice) {
  const details = answers
    ? noteOf({ methodFieldData: answers.texts }, answers.method)
    : noteOf(account ?? {}, kind);
  return [name, details].filter(Boolean).join(' · ');
}

const isOn = ({ isActive }: { isActive?: boolean | undefined }) => isActive !== false;

/** All that can be chosen now, and what is chosen before the provider says anything: an account of his own, if he can. */
export function payoutChoices(
  accounts: readonly PaymentMethodItem[],
  methods: readonly WithdrawalMethod[],
): { choices: readonly PayoutChoice[]; usual: PayoutChoice | undefined } {
  const own = accounts.filter(isOn).map((account) => {
    const { isDefault, methodName: name = '', withdrawalMethodId: methodId = '' } = account;
    const kind = methods.find(({ id }) => id === methodId);
    const note = noteOf(account, kind);
    return {
      isDefault,
      choice: { key: `account ${account.id}`, name, group: t('my_methods'), note, methodId, account, kind },
    };
  });
  const others = methods.filter(isOn).map((method) => ({
    isDefault: method.isDefault,
    choice: {
      key: `method ${method.id}`,
      name: method.methodName ?? '',
      group: t('other_methods'),
      note: undefined,
      methodId: method.id ?? '',
      answers: new MethodAnswers(method),
    },
  }));
  // The platform may have ended the way to an account since it was kept.
  const usual =
    own.findLast(({ isDefault, choice: { kind } }) => isDefault && kind && isOn(kind)) ??
    others.findLast(({ isDefault }) => isDefault);
  if (usual) usual.choice.note = [t('usual_account'), usual.choice.note].filter(Boolean).join(' · ');
  return { choices: [...own, ...others].map(({ choice }) => choice), usual: usual?.choice };
}

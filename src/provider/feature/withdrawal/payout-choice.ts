import { t } from '#/ui/texts';

import { MethodAnswers } from './method-answers';
import { fieldLabel, isSecret, type PaymentMethodItem, type WithdrawalMethod } from './withdrawal-method';

/** An account that can receive a withdrawal: a saved one, or one whose details are typed in now. */
export interface PayoutChoice {
  key: string;
  name: string;
  /** Heading of the group in which the list shows this choice. */
  group: string;
  note: string | undefined;
  methodId: string;
  account?: PaymentMethodItem;
  /** Withdrawal method of the saved payout account. */
  kind?: WithdrawalMethod | undefined;
  answers?: MethodAnswers;
}

/** Returns the first two details of an account, to tell it from other accounts with the same method. */
const noteOf = (
  { methodFieldData = {} }: Pick<PaymentMethodItem, 'methodFieldData'>,
  kind: WithdrawalMethod | undefined,
) =>
  Object.entries(methodFieldData)
    .filter(([name, value]) => value && !isSecret(name, kind))
    .slice(0, 2)
    .map(([name, value]) => `${fieldLabel(name)}: ${value}`)
    .join(' · ');

/** Returns the name of the account that receives the money, with its details that aren't secret. */
export function destinationOf({ name, account, kind, answers }: PayoutChoice) {
  const details = answers
    ? noteOf({ methodFieldData: answers.texts }, answers.method)
    : noteOf(account ?? {}, kind);
  return [name, details].filter(Boolean).join(' · ');
}

const isOn = ({ isActive }: { isActive?: boolean | undefined }) => isActive !== false;

/**
 * Returns all accounts and methods to choose from, and the one to select at first: the provider's default
 * account, or else the default method.
 */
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
  // Skip the provider's default account if Morvane no longer offers its withdrawal method.
  const usual =
    own.findLast(({ isDefault, choice: { kind } }) => isDefault && kind && isOn(kind)) ??
    others.findLast(({ isDefault }) => isDefault);
  if (usual) usual.choice.note = [t('usual_account'), usual.choice.note].filter(Boolean).join(' · ');
  return { choices: [...own, ...others].map(({ choice }) => choice), usual: usual?.choice };
}

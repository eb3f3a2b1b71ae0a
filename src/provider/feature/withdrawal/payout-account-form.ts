/*
 * Holds what the user enters for a payout account: the chosen withdrawal method, the texts of its
 * fields and whether the account is on. Choosing another method replaces the answers, so the
 * method has to be set before any text is written. `written` and `secrets` divide the texts, so
 * that secret ones stay out of what `restore` later reads back. `body` turns the present state
 * into the request.
 */
import { observable, observableRef } from 'mobx';

import type { NewEntry } from '#/shared/api/new-entry';
import type { Writable } from '#/shared/form/draft';
import { flag, text } from '#/shared/records/record';

import { MethodAnswers } from './method-answers';
import type { PaymentInfoBody } from './pv-payment-info-repo';
import { isSecret, type PaymentMethodItem, type WithdrawalMethod } from './withdrawal-method';

/** Form for an account that receives withdrawals, either a new one or a saved one. */
export class PayoutAccountForm implements Writable {
  @observableRef accessor method: WithdrawalMethod | undefined;
  @observableRef accessor answers: MethodAnswers | undefined;
  @observable accessor isOn: boolean;
  /** Request that adds a new account. A retry doesn't add it twice. */
  entry: NewEntry<PaymentMethodItem, PaymentInfoBody> | undefined;

  constructor(
    readonly methods: readonly WithdrawalMethod[],
    readonly account?: PaymentMethodItem,
  ) {
    const { withdrawalMethodId, methodName } = account ?? {};
    // A new account starts switched on. A saved one keeps its state, and counts as off if
    // `isActive` is missing.
    this.isOn = account?.isActive ?? !account;
    const usual = account
      ? // Compare ids first, because the method may have been renamed.
        (methods.find(({ id }) => id === withdrawalMethodId) ??
        methods.find((method) => method.methodName === methodName))
      : methods.find(({ isDefault }) => isDefault);
    this.choose(usual?.id);
  }

  /** Withdrawal methods to choose from. The selected one is included even if Morvane no longer offers it. */
  get offered() {
    return this.methods.filter((one) => one.isActive || one.id === this.method?.id);
  }

  choose(id: string | undefined) {
    const chosen = this.methods.find((one) => one.id === id);
    // Choosing the selected method again must not discard what was typed, and an unknown id leaves
    // the form as it is.
    if (!chosen || id === this.method?.id) return;
    this.method = chosen;
    this.answers = new MethodAnswers(chosen, this.account?.methodFieldData);
  }

  get written() {
    return { methodId: this.method?.id, isOn: this.isOn, ...this.textsThat((name) => !this.isSecret(name)) };
  }

  get secrets() {
    const { methodFieldData = {} } = this.account ?? {};
    // A secret counts only if it differs from the saved one, where a missing value equals an empty
    // text.
    return this.textsThat((name, typed) => this.isSecret(name) && typed !== (methodFieldData[name] ?? ''));
  }

  restore({ methodId, isOn, ...texts }: Readonly<Record<string, unknown>>) {
    // Comes first, because it creates the answers that the loop below fills.
    this.choose(text.read(methodId));
    this.isOn = flag.read(isOn) ?? this.isOn;
    // Texts whose field the chosen method doesn't have are dropped.
    for (const [name, typed] of Object.entries(texts))
      if (this.answers && name in this.answers.texts) this.answers.write(name, text.read(typed) ?? '');
  }

  get isComplete() {
    return this.answers?.isComplete === true;
  }

  get body(): PaymentInfoBody {
    return {
      withdrawal_method_id: this.method?.id ?? '',
      method_field_data: this.answers?.texts ?? {},
      is_active: this.isOn ? '1' : '0',
    };
  }

  private isSecret(name: string) {
    return isSecret(name, this.method);
  }

  private textsThat(fit: (name: string, typed: string) => boolean) {
    const texts = Object.entries(this.answers?.texts ?? {});
    return Object.fromEntries(texts.filter(([name, typed]) => fit(name, typed)));
  }
}

import { observableRef } from 'mobx';

import { isEmail } from '#/shared/form/email';
import { t } from '#/ui/texts';

import type { MethodField, WithdrawalMethod } from './withdrawal-method';

export type NamedField = MethodField & { readonly inputName: string };

/** Whether a field is short enough to share its row with another field, such as a security code or a date. */
const isShort = ({ inputName, inputType = '' }: NamedField) =>
  inputName.toLowerCase().includes('cvv') || inputType.toLowerCase() === 'date';

/** The provider's input for the details that a withdrawal method requires, such as an account number. */
export class MethodAnswers {
  /** Fields that have a row of their own. */
  readonly plain: readonly NamedField[];
  /** Short fields, which share a row with another field. */
  readonly short: readonly NamedField[];
  @observableRef accessor texts: Readonly<Record<string, string>>;

  constructor(
    readonly method: WithdrawalMethod,
    stored: Readonly<Record<string, string | undefined>> = {},
  ) {
    const { methodFields = [] } = method;
    const fields = methodFields.filter((field): field is NamedField => Boolean(field.inputName));
    this.plain = fields.filter((field) => !isShort(field));
    this.short = fields.filter(isShort);
    // Keep the order of the fields, because the request sends them in the order of these keys.
    this.texts = Object.fromEntries(
      [...this.plain, ...this.short].map(({ inputName }) => [inputName, stored[inputName] ?? '']),
    );
  }

  write(name: string, text: string) {
    this.texts = { ...this.texts, [name]: text };
  }

  problemOf({ inputName, inputType = '', isRequired }: NamedField) {
    const text = this.texts[inputName]?.trim();
    if (!text) return isRequired === 1 ? t('needed_here') : undefined;
    if (inputType === 'email' && !isEmail(text)) return t('enter_a_valid_email_address');
    if (inputType.toLowerCase() === 'date' && !isMonth(text)) return t('please_provide_valid_date');
    return undefined;
  }

  get isComplete() {
    return ![...this.plain, ...this.short].some((field) => this.problemOf(field));
  }
}

/** Whether a text is a month such as "12/2027". */
const isMonth = (text: string) => /^(0[1-9]|1[0-2])\/\d{4}$/.test(text);

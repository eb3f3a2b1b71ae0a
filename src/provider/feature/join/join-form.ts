import { observable, observableRef } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { type Asked, BusinessForm } from '#/provider/feature/business/business-form';
import type { Answer } from '#/shared/api/answer';
import { change } from '#/shared/api/change';
import { tryLogin } from '#/shared/auth/password-sign-in';
import type { Writable } from '#/shared/form/draft';
import { FormValidation } from '#/shared/form/form-validation';
import { refusalsIn } from '#/shared/form/refusals';
import { integer } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

const registration = '/api/v1/provider/auth/registration';

export type Step = 'business' | 'contact' | 'identity' | 'questions' | 'password';

/** Required fields of each step. */
const asked: Record<Exclude<Step, 'password'>, readonly Asked[]> = {
  business: ['company', 'phone', 'email', 'address', 'place', 'zone'],
  contact: ['person', 'personPhone', 'personEmail'],
  identity: ['identityType', 'identityNumber', 'documents'],
  questions: [],
};

/** Values of the form with which a new business applies to Morvane. */
export class JoinForm implements Writable {
  readonly business = new BusinessForm();
  /** Index of the shown step. */
  @observable accessor place = 0;
  @observableRef accessor passwords = { password: '', confirmation: '' };
  @observable accessor acceptsTerms = false;
  readonly steps: readonly Step[] = [
    'business',
    'contact',
    'identity',
    ...(this.business.more.answers.length > 0 ? (['questions'] as const) : []),
    'password',
  ];

  get written() {
    return { ...this.business.written, step: this.place };
  }

  restore({ step, ...changes }: Readonly<Record<string, unknown>>) {
    this.place = Math.min(integer.read(step) ?? 0, this.steps.length - 1);
    this.business.restore(changes);
  }

  get passwordProblems() {
    const { password, confirmation } = this.passwords;
    return {
      password: FormValidation.isValidPassword(password),
      confirmation: FormValidation.isValidConfirmPassword(password, confirmation),
      terms: this.acceptsTerms ? undefined : t('please_agree_with_terms_conditions'),
    };
  }

  isComplete(step: Step) {
    if (step === 'password') return !Object.values(this.passwordProblems).some(Boolean);
    if (step === 'questions') return !this.business.more.problem;
    return !asked[step].some((name) => this.business.problemOf(name));
  }

  /**
   * Asks the server whether it accepts the phone number and e-mail address. The server stores nothing yet,
   * because the request contains no password.
   */
  async checkContact() {
    const { fields } = this.business.sent;
    return refusalsIn(await find(PvApiClient).postMultipartData(registration, fields, []));
  }

  /**
   * Sends the business's application. If the response is lost, a sign-in with the new password shows whether
   * the application has arrived.
   */
  send(refused: (answer: Answer) => unknown, earlier?: JoinForm) {
    const { fields, files } = this.business.sent;
    const password = this.passwords.password.trim();
    const client = find(PvApiClient);
    const login = { identity: { kind: 'phone', value: this.business.contact.phone }, password } as const;
    const body = { ...fields, password, confirm_password: this.passwords.confirmation.trim() };
    const request = client.postMultipartData(registration, body, files);
    return change(request, {
      codes: ['registration_200'],
      isDone: async () => (earlier || (await request).isOutage ? tryLogin(client, 'provider', login) : false),
      refused,
    });
  }
}

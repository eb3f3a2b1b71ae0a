import { observable, observableRef } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { type Asked, BusinessForm } from '#/provider/feature/business/business-form';
import { FormValidation } from '#/shared/form/form-validation';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

export type Step = 'business' | 'contact' | 'identity' | 'questions' | 'password';

/** What each step asks for. */
const asked: Record<Exclude<Step, 'password'>, readonly Asked[]> = {
  business: ['company', 'phone', 'email', 'address', 'place', 'zone'],
  contact: ['person', 'personPhone', 'personEmail'],
  identity: ['identityType', 'identityNumber', 'documents'],
  questions: [],
};

/** The application of a new business, with all that was typed so far. */
export class JoinForm {
  readonly business = new BusinessForm();
  @observableRef accessor passwords = { password: '', confirmation: '' };
  @observable accessor acceptsTerms = false;
  readonly steps: readonly Step[] = [
    'business',
    'contact',
    'identity',
    ...(this.business.more.answers.length > 0 ? (['questions'] as const) : []),
    'password',
  ];

  get passwordProblems() {
    const { password, confirmation } = this.passwords;
    return {
      password: FormValidation.isValidPassword(password),
      confirmation: FormValidation.isValidConfirmPassword(password, confirmation),
      terms: this.acceptsTerms ? undefined : t('needed_here'),
    };
  }

  isComplete(step: Step) {
    if (step === 'password') return !Object.values(this.passwordProblems).some(Boolean);
    if (step === 'questions') return !this.business.more.problem;
    return !asked[step].some((name) => this.business.problemOf(name));
  }

  send() {
    const { fields, files } = this.business.sent;
    const { password, confirmation } = this.passwords;
    return find(PvApiClient).postMultipartData(
      '/api/v1/provider/auth/registration',
      { ...fields, password: password.trim(), confirm_password: confirmation.trim() },
      files,
    );
  }
}

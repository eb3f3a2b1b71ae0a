import { observableRef } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { askForOne, Refusal } from '#/shared/api/ask';
import { Draft } from '#/shared/form/draft';
import { type Of, record, text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** The business's account at a bank. */
const BankInfo = record({
  bankName: text,
  branchName: text,
  accNo: text,
  accHolderName: text,
  routingNumber: text,
});
type BankInfo = Of<typeof BankInfo>;

/** In the order in which they are asked for. */
const fields = ['bankName', 'branchName', 'accNo', 'accHolderName', 'routingNumber'] as const;
export type BankField = (typeof fields)[number];

export class BankForm {
  @observableRef accessor values: Record<BankField, string>;

  constructor(stored: BankInfo) {
    const values = fields.map((name) => [name, stored[name] ?? '']);
    this.values = Object.fromEntries(values) as Record<BankField, string>;
  }

  write(name: BankField, value: string) {
    this.values = { ...this.values, [name]: value };
  }

  problemOf(name: BankField) {
    return this.values[name].trim() ? undefined : t('needed_here');
  }

  get isComplete() {
    return !fields.some((name) => this.problemOf(name));
  }

  get content() {
    return BankInfo.toJson(this.values);
  }
}

/** Knows the business's account at a bank, and what the provider has changed of it. */
export class PvBankInfoController {
  private readonly apiClient = find(PvApiClient);

  readonly draft = new Draft(async () => {
    const stored = await askForOne(
      this.apiClient.getData('/api/v1/provider/get-bank-details'),
      BankInfo.read,
    );
    return stored instanceof Refusal ? stored : new BankForm(stored ?? {});
  });

  updateBankInfo() {
    return this.draft.save(async ({ content }) => {
      const answer = await this.apiClient.putData('/api/v1/provider/update-bank-details', content);
      if (!succeeded(answer)) {
        ApiChecker.checkApi(answer);
        return false;
      }
      showMessage(t('updated_successfully'), { type: 'success', toast: true });
      return true;
    });
  }
}

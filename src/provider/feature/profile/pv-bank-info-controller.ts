/*
 * Reads a provider's bank details into an editable form and writes them back. BankForm holds the
 * five values as plain strings and judges them, while PvBankInfoController does the requests. The
 * same private read serves both to fill the form and to find out whether a save has reached the
 * server.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { askForOne, ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { Fields } from '#/shared/form/fields';
import { type Of, record, text } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

const BankInfo = record({
  bankName: text,
  branchName: text,
  accNo: text,
  accHolderName: text,
  routingNumber: text,
});
type BankInfo = Of<typeof BankInfo>;

export type BankField = keyof BankInfo;

/** Fields in the order of the form. */
const fields = ['bankName', 'branchName', 'accNo', 'accHolderName', 'routingNumber'] as const;

export class BankForm extends Fields<Record<BankField, string>> {
  /** Whether the server already has bank details. */
  readonly isStored: boolean;

  constructor(stored: BankInfo) {
    const values = fields.map((name) => [name, stored[name] ?? '']);
    super(Object.fromEntries(values) as Record<BankField, string>);
    // One stored value is enough: with just a bank name on record isStored is true, although
    // isComplete is still false.
    this.isStored = fields.some((name) => stored[name]);
  }

  /**
   * Text of spaces alone counts as empty, but trimming is only for this test and leaves the value
   * as typed.
   */
  problemOf(name: BankField) {
    return this.values[name].trim() ? undefined : t('needed_here');
  }

  get isComplete() {
    return !fields.some((name) => this.problemOf(name));
  }
}

export class PvBankInfoController {
  private readonly apiClient = find(PvApiClient);

  async begin() {
    const stored = await this.ask();
    // A failed read is returned, not thrown, so the caller must tell it apart from a form. If the
    // server has nothing stored, the form starts blank.
    return stored instanceof ReadFailure ? stored : new BankForm(stored ?? {});
  }

  updateBankInfo({ values }: BankForm) {
    return change(this.apiClient.putData('/api/v1/provider/update-bank-details', BankInfo.toJson(values)), {
      // The save counts as done only if all five values read back are identical to those sent; a
      // missing answer matches none of them.
      isDone: () => whether(this.ask(), (now) => fields.every((name) => now?.[name] === values[name])),
      doneText: t('updated_successfully'),
    });
  }

  private ask() {
    return askForOne(this.apiClient.getData('/api/v1/provider/get-bank-details'), BankInfo.read);
  }
}

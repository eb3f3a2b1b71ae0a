import { observable, observableRef } from 'mobx';

import type { CrmLine } from '#/shared/crm/crm-models';
import { readNumber } from '#/shared/money/read-amount';
import { digits, t } from '#/ui/texts';

import { numberProblem, typedNumber } from './typed-number';

let lastId = 0;

/** One line of a job, an invoice or an offer, while it is written. */
export class LineDraft {
  /** Two lines may say the same. */
  readonly id = ++lastId;
  @observable accessor name: string;
  @observable accessor typedQuantity: string;
  @observable accessor typedPrice: string;

  constructor(private readonly line: CrmLine) {
    this.name = line.name ?? '';
    this.typedQuantity = digits(line.quantity ?? 1);
    this.typedPrice = typedNumber(line.unitPrice);
  }

  get isFromCatalogue() {
    return Boolean(this.line.crmServiceId || this.line.crmPackageId);
  }

  get isEmpty() {
    return !this.name.trim() && !this.typedPrice.trim();
  }

  get quantity() {
    return readNumber(this.typedQuantity) ?? 0;
  }

  get unitPrice() {
    return readNumber(this.typedPrice) ?? 0;
  }

  get total() {
    return this.quantity * this.unitPrice;
  }

  /** Why it can't be sent as it is, for each of its fields. */
  get problems() {
    const { name, typedQuantity, typedPrice } = this;
    return {
      name: name.trim() ? undefined : t('crm_required'),
      quantity: typedQuantity.trim() ? numberProblem(typedQuantity) : t('crm_not_a_number'),
      unitPrice: numberProblem(typedPrice),
    };
  }

  toJson() {
    return { name: this.name.trim(), quantity: this.quantity, unit_price: this.unitPrice };
  }

  /** Jobs remember where in the catalogue a line came from. */
  toJobJson() {
    const { crmServiceId = null, crmPackageId = null } = this.line;
    return { crm_service_id: crmServiceId, crm_package_id: crmPackageId, ...this.toJson() };
  }
}

/** The lines of a form. */
export class LineDrafts {
  @observableRef accessor all: readonly LineDraft[];

  constructor(lines: readonly CrmLine[] = []) {
    this.all = lines.map((line) => new LineDraft(line));
  }

  /** Without a line to begin with it is an empty one. What comes from the catalogue takes the place of those. */
  add(line?: CrmLine) {
    const others = line ? this.all.filter(({ isEmpty }) => !isEmpty) : this.all;
    this.all = [...others, new LineDraft(line ?? {})];
  }

  remove(line: LineDraft) {
    this.all = this.all.filter((other) => other !== line);
  }

  /** Why they can't be sent, for a message; the fields say the rest. */
  get problem() {
    const problems = this.all.flatMap((line) => Object.values(line.problems));
    return this.all.length === 0 || this.all.some(({ name }) => !name.trim())
      ? t('crm_items_required')
      : problems.find(Boolean);
  }
}

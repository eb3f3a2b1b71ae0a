import type { CrmLine } from '#/shared/crm/crm-models';
import { readNumber } from '#/shared/money/read-amount';
import { digits, t } from '#/ui/texts';

import { numberProblem, typedNumber } from './typed-number';

/** An item of a job, an invoice or an offer, with its numbers as typed in a form. */
export interface Line extends Pick<CrmLine, 'crmServiceId' | 'crmPackageId'> {
  /** Number that tells two items with the same name apart. */
  readonly key: number;
  readonly name: string;
  readonly quantity: string;
  readonly price: string;
}

const lineOf = ({ name = '', quantity = 1, unitPrice, ...origin }: CrmLine, key: number): Line => ({
  ...origin,
  key,
  name,
  quantity: digits(quantity),
  price: typedNumber(unitPrice),
});

export const linesOf = (lines: readonly CrmLine[] = []) => lines.map(lineOf);

const isEmpty = ({ name, price }: Line) => !name.trim() && !price.trim();

/** Adds the item `line`, which replaces all empty items. Without `line`, adds an empty item. */
export function addLine(lines: readonly Line[], line?: CrmLine) {
  const others = line ? lines.filter((one) => !isEmpty(one)) : lines;
  return [...others, lineOf(line ?? {}, 1 + Math.max(0, ...lines.map(({ key }) => key)))];
}

/** Returns quantity and price as numbers. A text that isn't a number counts as 0. */
export const figuresOf = ({ quantity, price }: Line) => ({
  quantity: readNumber(quantity) ?? 0,
  unitPrice: readNumber(price) ?? 0,
});

/** Returns an error message for each field of an item that can't be sent as it is. */
export const problemsOf = ({ name, quantity, price }: Line) => ({
  name: name.trim() ? undefined : t('crm_required'),
  quantity: quantity.trim() ? numberProblem(quantity) : t('crm_not_a_number'),
  price: numberProblem(price),
});

/** Returns the first error message if the items can't be sent, or else `undefined`. */
export const problemOfAll = (lines: readonly Line[]) =>
  lines.length === 0 || lines.some(({ name }) => !name.trim())
    ? t('crm_items_required')
    : lines.flatMap((line) => Object.values(problemsOf(line))).find(Boolean);

export function lineToJson(line: Line) {
  const { quantity, unitPrice } = figuresOf(line);
  return { name: line.name.trim(), quantity, unit_price: unitPrice };
}

import type { CrmLine } from '#/shared/crm/crm-models';
import { readNumber } from '#/shared/money/read-amount';
import { digits, t } from '#/ui/texts';

import { numberProblem, typedNumber } from './typed-number';

/** One line of a job, an invoice or an offer, as it stands in a form. */
export interface Line extends Pick<CrmLine, 'crmServiceId' | 'crmPackageId'> {
  /** Two lines may say the same. */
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

/** Without a line to add it is an empty one. What comes from the catalogue takes the place of those. */
export function addLine(lines: readonly Line[], line?: CrmLine) {
  const others = line ? lines.filter((one) => !isEmpty(one)) : lines;
  return [...others, lineOf(line ?? {}, 1 + Math.max(0, ...lines.map(({ key }) => key)))];
}

/** What the line says. A number that can't be read counts as none meanwhile. */
export const figuresOf = ({ quantity, price }: Line) => ({
  quantity: readNumber(quantity) ?? 0,
  unitPrice: readNumber(price) ?? 0,
});

/** Why it can't be sent as it is, for each of its fields. */
export const problemsOf = ({ name, quantity, price }: Line) => ({
  name: name.trim() ? undefined : t('crm_required'),
  quantity: quantity.trim() ? numberProblem(quantity) : t('crm_not_a_number'),
  price: numberProblem(price),
});

/** Why the lines can't be sent, for a message; the fields say the rest. */
export const problemOfAll = (lines: readonly Line[]) =>
  lines.length === 0 || lines.some(({ name }) => !name.trim())
    ? t('crm_items_required')
    : lines.flatMap((line) => Object.values(problemsOf(line))).find(Boolean);

export function lineToJson(line: Line) {
  const { quantity, unitPrice } = figuresOf(line);
  return { name: line.name.trim(), quantity, unit_price: unitPrice };
}

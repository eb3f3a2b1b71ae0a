import { readNumber } from '#/shared/money/read-amount';
import { digits, t } from '#/ui/texts';

/** A number as a field of a form begins with it; nothing for 0. */
export const typedNumber = (value: number | undefined) => (value ? digits(value) : '');

/** Why what was typed is no number; a field may be empty. */
export const numberProblem = (typed: string) =>
  typed.trim() && readNumber(typed) === undefined ? t('crm_not_a_number') : undefined;

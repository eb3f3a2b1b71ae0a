import { readNumber } from '#/shared/money/read-amount';
import { digits, t } from '#/ui/texts';

/** Returns the text that a number field shows at first. For 0, the field is empty. */
export const typedNumber = (value: number | undefined) => (value ? digits(value) : '');

/** Returns an error message if the text isn't a number. An empty field is allowed. */
export const numberProblem = (typed: string) =>
  typed.trim() && readNumber(typed) === undefined ? t('crm_not_a_number') : undefined;

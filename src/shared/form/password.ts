import { t } from '#/ui/texts';

/** Returns the error of a password. Spaces around it don't count, since it is sent without them. */
export function passwordProblem(password: string) {
  const { length } = password.trim();
  return length === 0 ? t('this_field_can_not_empty') : length < 8 ? t('password_should_be') : undefined;
}

export function confirmationProblem(password: string, confirmation: string) {
  if (!confirmation.trim()) return t('this_field_can_not_empty');
  return password.trim() === confirmation.trim() ? undefined : t('confirm_password_not_matched');
}

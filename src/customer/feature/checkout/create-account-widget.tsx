/*
 * Lets a guest tick a box and choose a password for a new account. Values are written straight to
 * the checkout, and this component itself remembers just which fields have been left. That memory
 * and the checkout's `missing` mark decide when errors become visible.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { confirmationProblem, passwordProblem } from '#/shared/form/password';
import { CheckBox } from '#/ui/fields/check-box';
import { TextField } from '#/ui/fields/text-field';
import { t } from '#/ui/texts';

import type { CheckOutController } from './check-out-controller';
import { RequiredSection } from './question';

/** Offers a guest an account with the contact person's name and number. */
export const CreateAccountWidget = observer(function CreateAccountWidget({
  checkout,
}: {
  checkout: CheckOutController;
}) {
  const { isCheckedCreateAccount, newAccountPassword, confirmPassword, missing } = checkout;
  // Keeps a half-typed password from being reported before its field loses focus. The flags belong
  // to the outer component, so they survive when unticking the box removes the fields.
  const [left, setLeft] = useState({ password: false, confirmation: false });
  // Once the checkout marks this section as incomplete, both fields show their errors, even if
  // they were never touched.
  const isAsked = missing === 'account';
  return (
    <RequiredSection missing={isAsked} className="card px-4 py-2">
      <CheckBox
        checked={isCheckedCreateAccount}
        onChange={(checked) => {
          // Sets the flag alone. The handler leaves passwords that were already typed as they are.
          checkout.isCheckedCreateAccount = checked;
        }}
      >
        {t('create_account_with_existing_info')}
      </CheckBox>
      {isCheckedCreateAccount && (
        <div className="tablet:grid-cols-2 grid gap-4 pt-1 pb-3">
          <p className="text-hint col-span-full">{t('your_provided_contact_info_user_as')}</p>
          <TextField
            starred
            type="password"
            autoComplete="new-password"
            label={t('password')}
            value={newAccountPassword}
            onChange={(text) => {
              // The confirmation is checked against this text too, so changing it can bring up an
              // error at the second field.
              checkout.newAccountPassword = text;
            }}
            onBlur={() => setLeft({ ...left, password: true })}
            error={left.password || isAsked ? passwordProblem(newAccountPassword) : undefined}
          />
          <TextField
            starred
            type="password"
            autoComplete="new-password"
            label={t('confirm_password')}
            value={confirmPassword}
            onChange={(text) => {
              checkout.confirmPassword = text;
            }}
            onBlur={() => setLeft({ ...left, confirmation: true })}
            error={
              left.confirmation || isAsked
                ? confirmationProblem(newAccountPassword, confirmPassword)
                : undefined
            }
          />
        </div>
      )}
    </RequiredSection>
  );
});

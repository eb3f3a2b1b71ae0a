/*
 * Shows the customer of a form and, if the caller passes `onChange`, lets the user pick another
 * one. The field keeps no state: the choice goes to the caller and comes back as `customer`.
 */
import { UserSearch } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { CrmCustomer } from '#/shared/crm/crm-models';
import { FieldButton } from '#/ui/fields/field-button';
import { t } from '#/ui/texts';

import { CustomerInitial } from '../people/customer-initial';
import { pickCrmCustomer } from '../people/pick-customer';

interface CustomerFieldProps {
  customer: CrmCustomer | undefined;
  /** Called when the user chooses another customer. Missing if the customer can't be changed. */
  onChange?: ((customer: CrmCustomer) => void) | undefined;
  /** Whether to show an error if no customer is chosen. */
  checked?: boolean;
}

export const CustomerField = observer(function CustomerField({
  customer,
  onChange,
  checked,
}: CustomerFieldProps) {
  // Without `onChange` the customer is plain text, not a button that does nothing.
  if (!onChange) {
    return (
      <p className="flex items-center gap-3 font-medium">
        <CustomerInitial name={customer?.name} />
        <span className="min-w-0 wrap-anywhere">{customer?.name || t('crm_choose_customer')}</span>
      </p>
    );
  }
  const choose = async () => {
    const chosen = await pickCrmCustomer();
    // Closing the picker without a choice keeps the current customer.
    if (chosen) onChange(chosen);
  };
  // The id decides whether a customer is chosen, not the object: a new invoice starts with `{ id:
  // '', name: '' }`, which must still count as none and show the error once `checked` is set.
  return (
    <FieldButton
      hideLabel
      label={t('crm_customer')}
      value={customer?.name}
      placeholder={t('crm_choose_customer')}
      before={customer?.id && <CustomerInitial name={customer.name} />}
      icon={<UserSearch size={20} />}
      error={checked && !customer?.id ? t('choose') : undefined}
      onClick={() => void choose()}
    />
  );
});

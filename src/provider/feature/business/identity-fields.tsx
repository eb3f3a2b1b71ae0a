/*
 * Draws the inputs for an identity document: a select for its type, a text field for its number
 * and the field for its pictures. Type and number come from the form object and go back to it
 * through `write`, while the pictures are changed directly on `form.documents`. The component
 * keeps no state of its own, and as a MobX observer it renders again when observable values that
 * it has read change.
 */
import { observer } from 'mobx-react-lite';

import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { cleanInput, westernDigits } from '#/ui/fields/western-digits';
import { t } from '#/ui/texts';

import type { IdentityImages } from './identity-images';
import { IdentityImagesField } from './identity-images-field';

/**
 * Each entry is both the value written to the form and the key of its label text, so a new entry
 * needs a text of the same name.
 */
const identityTypes = ['passport', 'nid', 'trade_license', 'driving_license'] as const;

interface IdentityForm {
  readonly values: { readonly identityType: string | undefined; readonly identityNumber: string };
  readonly documents: IdentityImages;
  /**
   * Each input sends just its own key, so an absent key means that this value stays as it is.
   */
  write(change: { identityType?: string; identityNumber?: string }): void;
  problemOf(name: 'identityType' | 'identityNumber' | 'documents'): string | undefined;
}

interface IdentityFieldsProps {
  form: IdentityForm;
  /** Whether to show errors. */
  checked: boolean;
}

/** Fields for the type, number and pictures of an identity document. */
export const IdentityFields = observer(function IdentityFields({ form, checked }: IdentityFieldsProps) {
  // While `checked` is false, the form isn't even asked for problems and the fields get undefined.
  const errorOf: IdentityForm['problemOf'] = (name) => (checked ? form.problemOf(name) : undefined);
  return (
    <>
      <SelectField
        label={t('identity_type')}
        starred
        value={form.values.identityType}
        onChange={(identityType) => form.write({ identityType })}
        options={identityTypes.map((type) => ({ value: type as string, label: t(type) }))}
        error={errorOf('identityType')}
      />
      <TextField
        label={t('identity_number')}
        starred
        value={form.values.identityNumber}
        onInput={({ currentTarget }) => cleanInput(currentTarget, westernDigits)}
        onChange={(identityNumber) => form.write({ identityNumber })}
        error={errorOf('identityNumber')}
        autoComplete="off"
      />
      <IdentityImagesField images={form.documents} error={errorOf('documents')} />
    </>
  );
});

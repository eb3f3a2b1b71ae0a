/*
 * Shows the status of a corporate account application and the form to apply for one. The caller
 * decides through `known` which text fields appear and passes `send`, which delivers the answers.
 * The values live in an `Application` that `useDraft` provides; typing or picking a licence writes
 * to it. Submitting first turns on the error texts and then saves through the draft, provided that
 * the required texts are filled in.
 */
import { Upload } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { type Outcome } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import { FileValidationHelper } from '#/shared/files/file-validation';
import { PickedImage } from '#/shared/files/picked-image';
import { EarlierText } from '#/shared/form/earlier-text';
import { Fields } from '#/shared/form/fields';
import { useDraft } from '#/shared/form/use-draft';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { t } from '#/ui/texts';

/**
 * For each status, the tone of the chip and then the key of its text.
 */
const states = {
  pending: ['warning', 'crm_corporate_pending'],
  approved: ['success', 'crm_corporate_approved'],
  rejected: ['danger', 'crm_corporate_rejected'],
} as const;

/** Status of the application for a corporate account. Renders nothing if there is no application. */
export const CorporateStatus = observer(function CorporateStatus({ status = '' }: { status?: string }) {
  // The cast doesn't check anything: a status outside the table yields undefined, and no chip is
  // rendered.
  const state = states[status as keyof typeof states];
  return state && <Chip tone={state[0]}>{t(state[1])}</Chip>;
});

/**
 * The keys are also the names under which `send` gets the texts, so renaming one changes what is
 * sent.
 */
const labels = {
  company_name: 'crm_company_name',
  company_address: 'crm_company_address',
  trade_license_no: 'crm_trade_license_no',
  bin_no: 'crm_bin_no',
} as const;
type Field = keyof typeof labels;
/**
 * `Set<Field>` lets the compiler check these names, while the wider `ReadonlySet<string>` accepts
 * the plain strings from `Object.entries`.
 */
const needed: ReadonlySet<string> = new Set<Field>(['company_name', 'trade_license_no']);

/** Values of the form: texts about the company, and a picture of its trade licence. */
class Application extends Fields<{ texts: Readonly<Record<string, string>>; licence: File | undefined }> {
  /**
   * Trims a copy, so the user can still type spaces: " Acme " stays in the field, and "Acme" is
   * sent.
   */
  get sent() {
    const { texts } = this.values;
    return Object.fromEntries(Object.entries(texts).map(([name, text]) => [name, text.trim()]));
  }

  /**
   * Looks at trimmed texts, so a required field with nothing but spaces counts as empty. It covers
   * just the fields that came in through `known`, and it doesn't ask for the licence.
   */
  get isComplete() {
    return Object.entries(this.sent).every(([name, text]) => text || !needed.has(name));
  }
}

interface CorporateFormProps {
  title: string;
  hint: string;
  /** Initial texts of the fields, in the order in which the form shows them. */
  known: Readonly<Partial<Record<Field, string | undefined>>>;
  takesLicence?: boolean;
  /**
   * Optional fields left blank are passed as empty texts, not left out.
   */
  send: (texts: Readonly<Record<string, string>>, licence: File | undefined) => Promise<Outcome>;
}

export const CorporateForm = observer(function CorporateForm({
  title,
  hint,
  known,
  takesLicence = false,
  send,
}: CorporateFormProps) {
  const draft = useDraft(`corporate account of a ${side().role}`, () => {
    // An undefined text becomes an empty one, so that its field is still shown. A field whose name
    // is absent from `known` doesn't appear at all.
    const texts = Object.entries(known).map(([name, text]) => [name, text ?? '']);
    return new Application({
      texts: Object.fromEntries(texts) as Record<string, string>,
      licence: undefined,
    });
  });
  // Whether the user has tried to submit. Until then, empty required fields show no error;
  // afterwards an error disappears as soon as its field has text.
  const [checked, setChecked] = useState(false);
  const submit = async (form: Application) => {
    // Set before the check, because an incomplete form isn't sent and the errors are then the only
    // response.
    setChecked(true);
    if (form.isComplete) await draft.save(() => send(form.sent, form.values.licence));
  };
  return (
    <Loaded load={draft.form}>
      {(form) => (
        <Form send={() => submit(form)} className="card flex flex-col gap-4 p-5">
          <div>
            <h2 className="text-large font-bold">{title}</h2>
            <p className="text-hint">{hint}</p>
          </div>
          <EarlierText draft={draft} onForget={() => setChecked(false)} />
          {Object.entries(form.values.texts).map(([name, text]) => (
            <TextField
              key={name}
              label={t(labels[name as Field])}
              starred={needed.has(name)}
              rows={name === 'company_address' ? 2 : 1}
              value={text}
              onChange={(text) => form.write({ texts: { ...form.values.texts, [name]: text } })}
              error={checked && needed.has(name) && !text.trim() ? t('crm_required') : undefined}
            />
          ))}
          {takesLicence && (
            <LicenseButton file={form.values.licence} onChange={(licence) => form.write({ licence })} />
          )}
          <Button type="submit" wide className="desktop:ms-auto desktop:w-60">
            {t('submit')}
          </Button>
        </Form>
      )}
    </Loaded>
  );
});

interface LicenseButtonProps {
  file: File | undefined;
  onChange: (file: File) => void;
}

function LicenseButton({ file, onChange }: LicenseButtonProps) {
  const pick = async () => {
    const picked = await FileValidationHelper.validateAndPickImage();
    // Without a picked file, an earlier licence stays in the form.
    if (picked) onChange(picked);
  };
  return (
    <button
      type="button"
      onClick={() => void pick()}
      className="bg-soft hover:bg-hover flex min-h-15 items-center gap-3.5 rounded-xl px-4 py-2 text-start"
    >
      <Upload size={21} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
      <span className="min-w-0 flex-1 wrap-anywhere">{file?.name ?? t('crm_upload_trade_license')}</span>
      {file && <PickedImage file={file} className="size-11" />}
    </button>
  );
}

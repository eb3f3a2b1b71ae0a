import { observer } from 'mobx-react-lite';
import { type FormEvent, type ReactNode, useRef, useState } from 'react';

import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { focusFirstError } from '#/ui/focus-first-error';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

const states = {
  pending: ['warning', 'crm_corporate_pending'],
  approved: ['success', 'crm_corporate_approved'],
  rejected: ['danger', 'crm_corporate_rejected'],
} as const;

/** How far the application for a corporate account is; nothing without one. */
export const CorporateStatus = observer(function CorporateStatus({ status = '' }: { status?: string }) {
  const state = states[status as keyof typeof states];
  return state && <Chip tone={state[0]}>{t(state[1])}</Chip>;
});

const labels = {
  company_name: 'crm_company_name',
  company_address: 'crm_company_address',
  trade_license_no: 'crm_trade_license_no',
  bin_no: 'crm_bin_no',
} as const;
type Field = keyof typeof labels;
const needed: ReadonlySet<Field> = new Set(['company_name', 'trade_license_no']);

interface CorporateFormProps<Name extends Field> {
  title: string;
  hint: string;
  /** The fields in their order, with what is known of the company. */
  known: Readonly<Record<Name, string | undefined>>;
  /** What is handed in besides. */
  children?: ReactNode;
  send: (fields: Record<string, string>) => Promise<unknown>;
}

/** Applies for a corporate account. */
export const CorporateForm = observer(function CorporateForm<Name extends Field>({
  title,
  hint,
  known,
  children,
  send,
}: CorporateFormProps<Name>) {
  const form = useRef<HTMLFormElement>(null);
  /** Only what was typed: the rest follows what is known of the company. */
  const [typed, setTyped] = useState<Partial<Record<Name, string>>>({});
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const fields = (Object.keys(known) as Name[]).map((name) => {
    const value = typed[name] ?? known[name] ?? '';
    return { name, value, isMissing: needed.has(name) && !value.trim() };
  });

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (fields.some(({ isMissing }) => isMissing)) return focusFirstError(form.current);
    setBusy(true);
    await send(Object.fromEntries(fields.map(({ name, value }) => [name, value.trim()])));
    setBusy(false);
  };
  return (
    <form
      ref={form}
      noValidate
      onSubmit={(event) => void submit(event)}
      className="card flex flex-col gap-4 p-5"
    >
      <div>
        <h2 className="text-large font-bold">{title}</h2>
        <p className="text-hint">{hint}</p>
      </div>
      {fields.map(({ name, value, isMissing }) => (
        <TextField
          key={name}
          label={t(labels[name])}
          starred={needed.has(name)}
          rows={name === 'company_address' ? 2 : 1}
          value={value}
          onChange={(text) => setTyped({ ...typed, [name]: text })}
          error={checked && isMissing ? t('crm_required') : undefined}
        />
      ))}
      {children}
      <Button type="submit" wide busy={busy}>
        {t('submit')}
      </Button>
    </form>
  );
}) as <Name extends Field>(props: CorporateFormProps<Name>) => ReactNode;

import { Building2, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';

import { ApiClient } from '#/customer/api/api-client';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { type Of, record, text } from '#/shared/records/record';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { focusFirstError } from '#/ui/focus-first-error';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

/** Whether the customer books for a company, and how far an application is. */
const CuCrmAccountType = record({
  /** "normal" or "corporate". */
  customerType: text,
  /** "none", "pending", "approved" or "rejected". */
  corporateStatus: text,
  companyName: text,
  companyAddress: text,
  tradeLicenseNo: text,
  binNo: text,
  corporateNote: text,
});
type CuCrmAccountType = Of<typeof CuCrmAccountType>;

/** Lets a company book: says how things stand, and takes the application. */
export default observer(function CuCrmCorporateAccountScreen() {
  const [account] = useState(() => new Load<CuCrmAccountType>());
  const load = () =>
    account.from(() => ask(find(ApiClient).getData('/api/v1/customer/account/type'), CuCrmAccountType.read));
  const wait = () => {
    // Nobody applies twice, also when the next answer gets lost.
    account.set({ ...account.value, corporateStatus: 'pending' });
    return load();
  };
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  useEffect(() => void load(), []);
  return (
    <Screen title={t('crm_corporate_account')} cards width={720} onRefresh={load}>
      <Loaded load={account}>
        {(type) => {
          const { customerType, corporateStatus = 'none' } = type;
          const mayApply = customerType !== 'corporate' && ['none', 'rejected'].includes(corporateStatus);
          return (
            <div className="flex flex-col gap-4">
              <StatusCard type={type} />
              {mayApply && <Application type={type} onSent={wait} />}
            </div>
          );
        }}
      </Loaded>
    </Screen>
  );
});

const states = {
  pending: ['warning', 'crm_corporate_pending'],
  approved: ['success', 'crm_corporate_approved'],
  rejected: ['danger', 'crm_corporate_rejected'],
} as const;

const StatusCard = observer(function StatusCard({ type }: { type: CuCrmAccountType }) {
  const { customerType, corporateStatus = '', companyName, corporateNote } = type;
  const isCorporate = customerType === 'corporate';
  const Icon = isCorporate ? Building2 : UserRound;
  const state = states[corporateStatus as keyof typeof states];
  return (
    <section className="card flex gap-3.5 p-5">
      <Icon size={26} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
      <div className="min-w-0 flex-1">
        <h2 className="text-large flex flex-wrap items-center gap-2 font-bold">
          {t(isCorporate ? 'crm_customer_type_corporate' : 'crm_customer_type_normal')}
          {state && <Chip tone={state[0]}>{t(state[1])}</Chip>}
        </h2>
        {isCorporate && companyName && <p className="mt-1">{companyName}</p>}
        {corporateNote && (
          <p className="text-danger mt-1">
            {t('crm_admin_note')}: {corporateNote}
          </p>
        )}
        {corporateStatus === 'pending' && <p className="text-hint mt-1">{t('crm_corporate_pending_hint')}</p>}
      </div>
    </section>
  );
});

const fields = [
  ['companyName', 'company_name', 'crm_company_name'],
  ['companyAddress', 'company_address', 'crm_company_address'],
  ['tradeLicenseNo', 'trade_license_no', 'crm_trade_license_no'],
  ['binNo', 'bin_no', 'crm_bin_no'],
] as const;
const needed: ReadonlySet<string> = new Set(['companyName', 'tradeLicenseNo']);

interface ApplicationProps {
  type: CuCrmAccountType;
  onSent: () => unknown;
}

const Application = observer(function Application({ type, onSent }: ApplicationProps) {
  const form = useRef<HTMLFormElement>(null);
  /** Only what was typed: the rest follows what is known of the company. */
  const [typed, setTyped] = useState<Partial<Record<(typeof fields)[number][0], string>>>({});
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const valueOf = (name: (typeof fields)[number][0]) => typed[name] ?? type[name] ?? '';

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (fields.some(([name]) => needed.has(name) && !valueOf(name).trim()))
      return focusFirstError(form.current);
    setBusy(true);
    const answer = await find(ApiClient).postData(
      '/api/v1/customer/account/corporate-apply',
      Object.fromEntries(fields.map(([name, key]) => [key, valueOf(name).trim()])),
    );
    if (succeeded(answer)) {
      showMessage(t('crm_corporate_applied'), { type: 'success' });
      await onSent();
    } else ApiChecker.checkApi(answer);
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
        <h2 className="text-large font-bold">{t('crm_apply_corporate')}</h2>
        <p className="text-hint">{t('crm_customer_corporate_hint')}</p>
      </div>
      {fields.map(([name, , label]) => (
        <TextField
          key={name}
          label={t(label)}
          starred={needed.has(name)}
          rows={name === 'companyAddress' ? 2 : 1}
          value={valueOf(name)}
          onChange={(value) => setTyped({ ...typed, [name]: value })}
          error={checked && needed.has(name) && !valueOf(name).trim() ? t('crm_required') : undefined}
        />
      ))}
      <Button type="submit" wide busy={busy}>
        {t('submit')}
      </Button>
    </form>
  );
});

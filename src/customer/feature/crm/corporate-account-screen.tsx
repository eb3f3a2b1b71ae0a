/*
 * Shows what kind of account the customer has and, where an application is possible, the form for
 * a company account. The account is loaded into a `Load` owned by this screen, and the status card
 * and the form's known values are both drawn from it. Sending the form posts the texts and then
 * marks the loaded account as pending, which swaps the form for the pending hint.
 */
import { Building2, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { ApiClient } from '#/customer/api/api-client';
import { ask } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { CorporateForm, CorporateStatus } from '#/shared/crm/corporate-form';
import { useFresh } from '#/shared/news/use-fresh';
import { type Of, record, text } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

/** Type of the customer's account, and state of the application for a company account. */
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

/** Page where customers apply for a company account. */
export default observer(function CuCrmCorporateAccountScreen() {
  // The function form makes one `Load` for the life of the screen. Building it in the body would
  // drop the loaded account on each render.
  const [account] = useState(() => new Load<CuCrmAccountType>());
  // Kept apart from `load` because `apply` also needs a plain request for the current account, one
  // that doesn't touch what is on the screen.
  const now = () => ask(find(ApiClient).getData('/api/v1/customer/account/type'), CuCrmAccountType.read);
  const load = () => account.from(now);
  const apply = (texts: Readonly<Record<string, string>>) => {
    const request = find(ApiClient).postData('/api/v1/customer/account/corporate-apply', texts);
    const sent = change(request, {
      about: { crm: {} },
      // Tells from the server's state whether the application arrived. A pending status alone
      // isn't enough: the licence number must equal the one just sent, so an earlier application
      // with another number doesn't count.
      isDone: () =>
        whether(
          now(),
          ({ corporateStatus, tradeLicenseNo }) =>
            corporateStatus === 'pending' && tradeLicenseNo === texts.trade_license_no,
        ),
      doneText: t('crm_corporate_applied'),
    });
    // Hide the form at once instead of waiting for a reload that may fail, or the customer could apply twice.
    return whenDone(sent, () => account.set({ ...account.value, corporateStatus: 'pending' }));
  };
  useFresh(load, ['crm']);
  return (
    <Screen title={t('crm_corporate_account')} cards width={720} onRefresh={load}>
      <Loaded load={account}>
        {(type) => {
          const { customerType, corporateStatus = 'none' } = type;
          // A missing status counts as "none", so a normal account without one sees the form.
          // After "rejected" the customer may apply again; "pending" and "approved" hide the form,
          // and so does a corporate account whatever its status.
          const mayApply = customerType !== 'corporate' && ['none', 'rejected'].includes(corporateStatus);
          return (
            <div className="flex flex-col gap-4">
              <StatusCard type={type} />
              {mayApply && (
                <CorporateForm
                  title={t('crm_apply_corporate')}
                  hint={t('crm_customer_corporate_hint')}
                  known={{
                    company_name: type.companyName,
                    company_address: type.companyAddress,
                    trade_license_no: type.tradeLicenseNo,
                    bin_no: type.binNo,
                  }}
                  send={apply}
                />
              )}
            </div>
          );
        }}
      </Loaded>
    </Screen>
  );
});

/**
 * Takes the heading and icon from the account type and the badge from the application's status, so
 * a normal account can show a pending or rejected application. The note appears whenever there is
 * one, whatever the status.
 */
const StatusCard = observer(function StatusCard({ type }: { type: CuCrmAccountType }) {
  const { customerType, corporateStatus = '', companyName, corporateNote } = type;
  const isCorporate = customerType === 'corporate';
  const Icon = isCorporate ? Building2 : UserRound;
  return (
    <section className="card flex gap-3.5 p-5">
      <Icon size={26} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
      <div className="min-w-0 flex-1">
        <h2 className="text-large flex flex-wrap items-center gap-2 font-bold">
          {t(isCorporate ? 'crm_customer_type_corporate' : 'crm_customer_type_normal')}
          <CorporateStatus status={corporateStatus} />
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

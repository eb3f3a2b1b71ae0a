/*
 * Shows the provider's CRM account and, where the account allows it, the form to apply for a
 * corporate one. Loaded takes crm.account from PvCrmController and hands its value to the card,
 * and the account's type and status then decide between a pending note, the form or neither. The
 * form sends through crm.applyCorporate, which sets the status in the same crm.account to
 * 'pending' once it is done, so the note replaces the form without another load.
 */
import { Building2, Hourglass, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { Loaded } from '#/shared/api/loaded';
import { CorporateForm, CorporateStatus } from '#/shared/crm/corporate-form';
import type { CrmAccount } from '#/shared/crm/crm-models';
import { useFresh } from '#/shared/news/use-fresh';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';

import { PvCrmController } from './pv-crm-controller';

/** The business's CRM account: how many servicemen it may have, and the application for a corporate account. */
export default observer(function PvCrmAccountScreen() {
  const crm = find(PvCrmController);
  // Apart from onRefresh, this is the only call on the screen that loads crm.account; Loaded below
  // just shows it.
  useFresh(() => crm.getAccount(), ['crm']);
  return (
    <Screen cards width={720} title={t('crm_account')} onRefresh={() => crm.getAccount()}>
      <Loaded load={crm.account}>
        {(account) => {
          const { accountType, corporateStatus = 'none' } = account;
          // An individual account with no status, or with 'rejected', gets the form, so a refused
          // business can apply again. With 'pending' or a status not listed here the form stays
          // hidden, as it does for a corporate account whatever its status.
          const mayApply = accountType !== 'corporate' && ['none', 'rejected'].includes(corporateStatus);
          return (
            <div className="flex flex-col gap-3">
              <AccountCard account={account} />
              {corporateStatus === 'pending' && (
                <p className="card flex items-center gap-3.5 p-4">
                  <Hourglass size={22} strokeWidth={1.7} aria-hidden className="text-secondary shrink-0" />
                  {t('crm_corporate_pending_hint')}
                </p>
              )}
              {mayApply && <Application account={account} />}
            </div>
          );
        }}
      </Loaded>
    </Screen>
  );
});

const AccountCard = observer(function AccountCard({ account }: { account: CrmAccount }) {
  const { accountType, corporateStatus, tradeLicenseNo, binNo, corporateNote } = account;
  // A missing limit becomes 0, which means unlimited: the text says so and the bar is left out,
  // which also avoids dividing by zero. With 3 of 5 servicemen the bar is 60% wide. With 5 of 5 it
  // is full and turns to the danger colour, because count is no longer below limit. With 7 of 5
  // the ratio 1.4 is cut to 1, so the bar can't outgrow its track.
  const { servicemanLimit: limit = 0, servicemanCount: count = 0 } = account;
  const isCorporate = accountType === 'corporate';
  const Icon = isCorporate ? Building2 : UserRound;
  return (
    <section className="card flex flex-col gap-2.5 p-4">
      <h2 className="text-large flex flex-wrap items-center gap-x-3 gap-y-1 font-bold">
        <Icon size={24} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
        {t(isCorporate ? 'crm_account_type_corporate' : 'crm_account_type_individual')}
        <CorporateStatus status={corporateStatus ?? ''} />
      </h2>
      <div aria-hidden className="border-line border-t" />
      <Fact label={t('crm_servicemen')} strong>
        {digits(count)} / {limit > 0 ? digits(limit) : t('crm_unlimited')}
      </Fact>
      {limit > 0 && (
        <div aria-hidden className="bg-field h-1.5 overflow-hidden rounded-full">
          <div
            className={`h-full rounded-full ${count < limit ? 'bg-accent' : 'bg-danger'}`}
            style={{ width: `${Math.min(count / limit, 1) * 100}%` }}
          />
        </div>
      )}
      {tradeLicenseNo && <Fact label={t('crm_trade_license_no')}>{tradeLicenseNo}</Fact>}
      {binNo && <Fact label={t('crm_bin_no')}>{binNo}</Fact>}
      {corporateNote && (
        <p className="text-danger">
          {t('crm_admin_note')}: {corporateNote}
        </p>
      )}
    </section>
  );
});

interface FactProps {
  label: string;
  /**
   * Makes the whole row bold and takes the paler hint colour off the label.
   */
  strong?: boolean;
  children: ReactNode;
}

const Fact = ({ label, strong = false, children }: FactProps) => (
  <p className={`flex justify-between gap-4 ${strong ? 'font-bold' : ''}`}>
    <span className={strong ? '' : 'text-hint'}>{label}</span>
    <span className="text-end wrap-anywhere">{children}</span>
  </p>
);

const Application = observer(function Application({ account }: { account: CrmAccount }) {
  const crm = find(PvCrmController);
  // The company name falls back to the one in the provider's profile, also when the account holds
  // an empty text. The key trade_license_no must keep its name, because applyCorporate compares
  // that text with the account's number to find out whether an application has arrived.
  const { companyName, tradeLicenseNo, binNo, servicemanLimit = 0 } = account;
  return (
    <CorporateForm
      title={t('crm_become_corporate')}
      hint={t(servicemanLimit > 0 ? 'crm_apply_corporate_hint' : 'crm_apply_corporate_papers')}
      known={{
        company_name: companyName || find(PvUserProfileController).providerInfo?.companyName,
        trade_license_no: tradeLicenseNo,
        bin_no: binNo,
      }}
      takesLicence
      send={(texts, licence) => crm.applyCorporate(texts, licence)}
    />
  );
});

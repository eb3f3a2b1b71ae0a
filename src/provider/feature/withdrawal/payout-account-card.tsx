import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { t } from '#/ui/texts';

import { fieldLabel, isSecret, type PaymentMethodItem, type WithdrawalMethod } from './withdrawal-method';

interface PaymentInfoCardProps {
  method: PaymentMethodItem;
  /** Withdrawal method of the account, which says which fields are secret. */
  kind: WithdrawalMethod | undefined;
  /** Whether to mark the default account and inactive accounts, as in a list of several. */
  marksDefault?: boolean;
  /** Content at the end of the title row, such as a menu. */
  children?: ReactNode;
}

/** Card with the details of an account that receives withdrawals. */
export const PaymentInfoCard = observer(function PaymentInfoCard({
  method,
  kind,
  marksDefault = false,
  children,
}: PaymentInfoCardProps) {
  const { methodName, methodFieldData = {}, isDefault, isActive } = method;
  return (
    <section className="card p-4">
      <div className="flex items-center gap-2 has-[button]:min-h-11">
        <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-2 gap-y-1">
          <h2 className="me-auto font-medium wrap-anywhere">{methodName}</h2>
          {marksDefault && isDefault && <Mark className="bg-accent/12 text-brand">{t('usual_account')}</Mark>}
          {marksDefault && !isActive && <Mark className="bg-soft text-hint">{t('switched_off')}</Mark>}
        </div>
        {children}
      </div>
      <dl className="bg-soft mt-2 flex flex-col gap-1.5 rounded-lg px-3.5 py-3 empty:hidden in-[.paper]:bg-transparent in-[.paper]:p-0">
        {Object.entries(methodFieldData).map(([name, value]) => (
          <div key={name} className="flex flex-wrap justify-between gap-x-4">
            <dt className="text-hint">{fieldLabel(name)}</dt>
            <dd className="min-w-0 wrap-anywhere">
              {isSecret(name, kind) && value ? '••••' : (value ?? t('not_given'))}
            </dd>
          </div>
        ))}
      </dl>
    </section>
  );
});

const Mark = ({ className, children }: { className: string; children: string }) => (
  <span className={`text-small shrink-0 rounded-full px-2.5 py-0.5 font-medium ${className}`}>
    {children}
  </span>
);

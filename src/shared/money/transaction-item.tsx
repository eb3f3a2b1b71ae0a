import { ArrowDownLeft, ArrowUpRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Connector } from '#/ui/lists/connector';

import { changeOf, type TransactionData } from './transaction-model';

interface ItemProps {
  transaction: TransactionData;
  label: string;
  /** Formats an amount without its sign. */
  show: (amount: number) => string;
}

/** Row for a movement of money or points: its label, time, and the amount in or out. */
export const TransactionItem = observer(function TransactionItem({ transaction, label, show }: ItemProps) {
  const { id, createdAt } = transaction;
  const change = changeOf(transaction);
  const isIn = change >= 0;
  const Icon = isIn ? ArrowDownLeft : ArrowUpRight;
  return (
    <article className="large-letters:flex-wrap flex items-center gap-3 py-3">
      <span
        className={`grid size-10 shrink-0 place-items-center rounded-full ${isIn ? 'tinted [--tint:var(--success)]' : 'bg-soft text-hint'}`}
      >
        <Icon size={20} aria-hidden />
      </span>
      <Connector className="-me-3 self-stretch" />
      <div className="large-letters:basis-3/5 min-w-0 flex-1">
        <h3 className="font-medium">{label}</h3>
        <p lang="en" className="text-hint text-small">
          {showDayAndTime(readInstant(createdAt))}
        </p>
        {/* The id is cut off only on desktops, where pointing at it shows all of it. */}
        <p className="text-hint text-tiny desktop:truncate wrap-anywhere" title={id}>
          {id}
        </p>
      </div>
      <b dir="ltr" className={`ms-auto ${isIn ? 'text-brand' : ''}`}>
        {isIn ? '+' : '−'} {show(Math.abs(change))}
      </b>
    </article>
  );
});

/*
 * Holds the two building blocks that report lists share: a table with a fixed message for an empty
 * result, and the compact layout of a single row. Both leave loading to their callers and only
 * show what they are given.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Images } from '#/provider/images';
import { PriceConverter } from '#/shared/money/price-converter';
import { TableList, type TableListProps } from '#/ui/lists/table-list';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

/**
 * `empty` is left out of the props because it is set here, after the spread. The cast at the end
 * restores the type parameter `Row`, which `observer` would otherwise lose, so callers keep typed
 * rows.
 */
export const ReportRows = observer(function ReportRows<Row>(props: Omit<TableListProps<Row>, 'empty'>) {
  return (
    <TableList
      {...props}
      empty={
        <EmptyView
          picture={Images.othersNoData}
          title={t('nothing_in_report')}
          text={t('try_another_filter')}
        />
      }
    />
  );
}) as <Row>(props: Omit<TableListProps<Row>, 'empty'>) => ReactNode;

/**
 * The second line appears if `note` or `sumNote` is given, and the list of amounts if `parts` has
 * entries. Labels serve as React keys, so they must differ within one entry.
 */
interface EntryProps {
  title: ReactNode;
  sum: ReactNode;
  note?: ReactNode;
  sumNote?: ReactNode;
  /** Amounts that explain the sum, such as the commission. */
  parts?: readonly (readonly [label: string, amount: number | undefined])[];
}

/** Row of a report on phones: title and sum at the top, details below. */
export const Entry = observer(function Entry({ title, sum, note, sumNote, parts = [] }: EntryProps) {
  return (
    <>
      <div className="flex items-baseline justify-between gap-4">
        <div className="min-w-0 font-medium wrap-anywhere">{title}</div>
        <b dir="ltr" className="shrink-0">
          {sum}
        </b>
      </div>
      {(note || sumNote) && (
        <div className="text-hint text-small flex items-baseline justify-between gap-4">
          <span className="min-w-0 wrap-anywhere">{note}</span>
          <span className="shrink-0">{sumNote}</span>
        </div>
      )}
      {parts.length > 0 && (
        <dl className="text-small mt-1 flex flex-wrap gap-x-4">
          {parts.map(([label, amount]) => (
            <div key={label} className="flex gap-1.5">
              <dt className="text-hint">{label}</dt>
              <dd dir="ltr">{PriceConverter.exactly(amount)}</dd>
            </div>
          ))}
        </dl>
      )}
    </>
  );
});

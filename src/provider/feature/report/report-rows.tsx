import { ChevronRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Images } from '#/provider/images';
import { PriceConverter } from '#/shared/money/price-converter';
import { EmptyView } from '#/ui/empty-view';
import { type GrowingList, MoreList } from '#/ui/more-list';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

export interface Column<Row> {
  title: string;
  cell: (row: Row) => ReactNode;
  /** Stands flush right, as figures do. */
  isFigure?: boolean;
  /** How wide it is beside a figure. */
  share?: number;
}

interface ReportRowsProps<Row> {
  list: GrowingList<Row>;
  keyOf: (row: Row) => string | number;
  columns: readonly Column<Row>[];
  /** The same on a phone, as an `Entry`. */
  entry: (row: Row) => ReactNode;
  onOpen?: (row: Row) => void;
}

/** The rows that a report is made of: a table, and on a phone a list. */
export const ReportRows = observer(function ReportRows<Row>({
  list,
  keyOf,
  columns,
  entry,
  onOpen,
}: ReportRowsProps<Row>) {
  const isTable = !layout.isPhone;
  const widths = columns.map(({ share = 1 }) => `minmax(0, ${share}fr)`).join(' ');
  const line = 'grid items-center gap-x-4 px-4';
  const draw = (row: Row) =>
    isTable ? (
      <div className={`${line} min-h-12 py-2`} style={{ gridTemplateColumns: widths }}>
        {columns.map(({ title, cell, isFigure }) => (
          <div
            key={title}
            dir={isFigure ? 'ltr' : undefined}
            className={`wrap-anywhere ${isFigure ? 'text-end' : ''}`}
          >
            <span className="sr-only">{title}: </span>
            {cell(row)}
          </div>
        ))}
      </div>
    ) : (
      <div className="px-4 py-3">{entry(row)}</div>
    );
  return (
    <section>
      {isTable && Boolean(list.items?.length) && (
        <div
          aria-hidden
          className={`bg-ground text-hint text-small sticky top-[calc(var(--safe-top)+57px)] z-2 py-2 ${line} ${onOpen ? 'pe-[46px]' : ''}`}
          style={{ gridTemplateColumns: widths }}
        >
          {columns.map(({ title, isFigure }) => (
            <span key={title} className={isFigure ? 'text-end' : ''}>
              {title}
            </span>
          ))}
        </div>
      )}
      <MoreList
        list={list}
        gap={0}
        className="card *:border-line overflow-clip *:not-first:border-t"
        keyOf={keyOf}
        row={(row) =>
          onOpen ? (
            <button
              type="button"
              onClick={() => onOpen(row)}
              className="hover:bg-hover flex w-full items-center pe-3 text-start outline-offset-[-2px]"
            >
              <div className="min-w-0 flex-1">{draw(row)}</div>
              <ChevronRight size={18} aria-hidden className="text-hint/70 shrink-0" />
            </button>
          ) : (
            draw(row)
          )
        }
        empty={
          <EmptyView
            picture={Images.othersNoData}
            title={t('nothing_in_report')}
            text={t('try_another_filter')}
          />
        }
      />
    </section>
  );
}) as <Row>(props: ReportRowsProps<Row>) => ReactNode;

interface EntryProps {
  title: ReactNode;
  sum: ReactNode;
  note?: ReactNode;
  sumNote?: ReactNode;
  /** What the sum is made of. */
  parts?: readonly (readonly [label: string, amount: number | undefined])[];
}

/** A row on a phone: on top what it is and its sum, and below what else there is to say. */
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
              <dd dir="ltr">{PriceConverter.inFull(amount)}</dd>
            </div>
          ))}
        </dl>
      )}
    </>
  );
});

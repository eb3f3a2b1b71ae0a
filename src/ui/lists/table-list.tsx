import { ChevronRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PageLink } from '#/ui/page-link';
import { Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { WholeLine } from '#/ui/whole-line';
import { useMedia } from '#/ui/width';

import { type GrowingList, MoreList } from './more-list';

export interface Column<Item> {
  title: string;
  cell: (item: Item) => ReactNode;
  /** Whether the column contains numbers. They are aligned to the right. */
  isFigure?: boolean;
  /** Shows the column in bold. For the column that users look for first. */
  strong?: boolean;
  /** Width relative to the other columns: 2 is twice as wide as the default. */
  share?: number;
}

export interface TableListProps<Item> {
  list: GrowingList<Item>;
  keyOf: (item: Item) => string | number;
  columns: readonly Column<Item>[];
  /** Draws an item where there is no room for a table, as on phones. */
  entry: (item: Item) => ReactNode;
  /** Returns the URL of the page that a row opens. */
  to?: (item: Item) => string;
  /** Called on a tap on a row, if there is no `to`. */
  onOpen?: (item: Item) => void;
  empty: ReactNode;
}

const line = 'grid items-center gap-x-4 px-4';

const unbroken = (figure: ReactNode) =>
  typeof figure === 'string' ? <WholeLine>{figure}</WholeLine> : figure;

/**
 * Media query for windows with room for a table: at least 48em wide, or 64em from 1300 px on, where a menu
 * stands beside the table. `em` grows with the text size. Printed lists are always tables.
 */
const hasRoom = 'print, (width >= 48em) and (width < 1300px), (width >= 64em) and (width >= 1300px)';

/** A list that is shown as a table if there is room, and otherwise as rows that are easy to tap. */
export const TableList = observer(function TableList<Item>({
  list,
  keyOf,
  columns,
  entry,
  empty,
  ...open
}: TableListProps<Item>) {
  const isTable = useMedia(hasRoom);
  const gridTemplateColumns = columns.map(({ share = 1 }) => `minmax(0, ${share}fr)`).join(' ');
  const draw = (item: Item) =>
    isTable ? (
      <div className={`${line} min-h-12 py-2`} style={{ gridTemplateColumns }}>
        {columns.map(({ title, cell, isFigure, strong }) => (
          <div
            key={title}
            dir={isFigure ? 'ltr' : undefined}
            className={`wrap-anywhere ${isFigure ? '@container text-end' : ''} ${strong ? 'font-bold' : ''}`}
          >
            <span className="sr-only">{title}: </span>
            {isFigure ? unbroken(cell(item)) : cell(item)}
          </div>
        ))}
      </div>
    ) : (
      <div className="px-4 py-3">{entry(item)}</div>
    );
  return (
    <>
      {isTable && Boolean(list.items?.length) && (
        <div
          aria-hidden
          className={`bg-ground text-hint text-small desktop:top-0 sticky top-[calc(var(--safe-top)+57px)] z-2 py-2 ${line} ${open.to || open.onOpen ? 'pe-[46px]' : ''}`}
          style={{ gridTemplateColumns }}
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
        row={(item) => <TableRow item={item} draw={draw} {...open} />}
        placeholder={
          <Skeletons count={8} className="card *:border-line *:not-first:border-t">
            <div className="tablet:py-2 px-4 py-3">
              <TextSkeleton className="w-3/5" />
              {!isTable && <TextSkeleton className="text-small w-2/5" />}
            </div>
          </Skeletons>
        }
        empty={empty}
      />
    </>
  );
}) as <Item>(props: TableListProps<Item>) => ReactNode;

interface RowProps<Item> extends Pick<TableListProps<Item>, 'to' | 'onOpen'> {
  item: Item;
  draw: (item: Item) => ReactNode;
}

const TableRow = observer(function TableRow<Item>({ item, draw, to, onOpen }: RowProps<Item>) {
  if (!to && !onOpen) return draw(item);
  const look = 'hover:bg-hover flex w-full items-center pe-3 text-start outline-offset-[-2px]';
  const content = (
    <>
      <div className="min-w-0 flex-1">{draw(item)}</div>
      <ChevronRight size={18} aria-hidden className="text-hint/70 shrink-0" />
    </>
  );
  if (to) {
    return (
      <PageLink to={to(item)} className={look}>
        {content}
      </PageLink>
    );
  }
  return (
    <button type="button" onClick={() => onOpen?.(item)} className={look}>
      {content}
    </button>
  );
}) as <Item>(props: RowProps<Item>) => ReactNode;

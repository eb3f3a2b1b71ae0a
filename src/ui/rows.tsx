import { ChevronRight, type LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';

import { Skeleton, Skeletons, TextSkeleton } from './skeleton';

interface RowsProps {
  /** Heads the group. */
  title?: string;
  children: ReactNode;
}

/** A card of rows that belong together. */
export function Rows({ title, children }: RowsProps) {
  const list = <ul className="card overflow-hidden">{children}</ul>;
  if (!title) return list;
  return (
    <section className="not-first:mt-6">
      <h2 className="text-large mb-2.5 font-bold">{title}</h2>
      {list}
    </section>
  );
}

interface RowProps {
  icon?: LucideIcon;
  title: ReactNode;
  /** A second, quieter line. */
  note?: ReactNode;
  /** What is chosen or counted there. */
  value?: ReactNode;
  /** Leads on, and an arrow says so. A row without it only shows something, or holds a control as its title. */
  onClick?: (() => unknown) | undefined;
  /** For what takes something away: it leads nowhere, and asks first. */
  danger?: boolean;
}

/** One of the `Rows`. The line below it begins at its text. */
export function Row({ icon: Icon, title, note, value, onClick, danger = false }: RowProps) {
  const content = (
    <>
      {Icon && (
        <Icon
          size={21}
          strokeWidth={1.7}
          aria-hidden
          className={`me-3.5 shrink-0 self-center ${danger ? '' : 'text-accent'}`}
        />
      )}
      <span className="border-line flex min-h-13 min-w-0 flex-1 items-center gap-3 border-b py-2 pe-4 group-last/row:border-0">
        <span className="min-w-0 flex-1">
          {title}
          {note && <span className="text-hint text-small block">{note}</span>}
        </span>
        {value !== undefined && <span className="text-hint text-end">{value}</span>}
        {onClick && !danger && <ChevronRight size={18} aria-hidden className="text-hint/70 -me-1 shrink-0" />}
      </span>
    </>
  );
  const look = `flex w-full ps-4 text-start outline-offset-[-2px] ${danger ? 'text-danger' : ''}`;
  return (
    <li className="group/row">
      {onClick ? (
        <button type="button" onClick={onClick} className={`hover:bg-hover ${look}`}>
          {content}
        </button>
      ) : (
        <div className={look}>{content}</div>
      )}
    </li>
  );
}

/** Stands where rows are on their way. */
export function RowSkeletons({ count = 3 }: { count?: number }) {
  return (
    <Skeletons count={count} className="card px-4">
      <div className="border-line flex min-h-13 items-center gap-3.5 border-b in-last:border-0">
        <Skeleton className="size-5" />
        <TextSkeleton className="w-2/5" />
      </div>
    </Skeletons>
  );
}

import { ChevronRight, type LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';

import { PageLink } from '#/ui/page-link';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';

interface RowsProps {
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
  /** Shown in place of an icon, such as a portrait. */
  picture?: ReactNode;
  title: ReactNode;
  /** Second line below the title, in a quieter colour. */
  note?: ReactNode;
  /** Current choice or number, shown at the end of the row. */
  value?: ReactNode;
  /** URL of the page that the row opens. */
  to?: string;
  /** Called on a tap, before the page of `to` opens. If it returns `false`, that page doesn't open. */
  onClick?: (() => unknown) | undefined;
  /** Whether the row removes something. Such a row is red, and its `onClick` should ask for confirmation. */
  danger?: boolean;
}

/** A row of `Rows`. It has an arrow if a tap opens something. */
export function Row({ icon: Icon, picture, title, note, value, to, onClick, danger = false }: RowProps) {
  const leads = Boolean(to || onClick) && !danger;
  const content = (
    <>
      {(Icon || picture) && (
        <span className={`me-3.5 flex shrink-0 items-center ${danger ? '' : 'text-accent'}`}>
          {Icon ? <Icon size={21} strokeWidth={1.7} aria-hidden /> : picture}
        </span>
      )}
      <span className="border-line flex min-h-13 min-w-0 flex-1 items-center gap-3 border-b py-2 pe-4 group-last/row:border-0">
        {/* With a large text size, the value doesn't fit beside the title and goes below it. */}
        <span className="large-letters:flex-col large-letters:items-stretch large-letters:gap-0 flex min-w-0 flex-1 items-center gap-3">
          <span className="min-w-0 flex-1 wrap-anywhere">
            <span className={note ? 'block font-medium' : ''}>{title}</span>
            {note && <span className="text-hint text-small line-clamp-3">{note}</span>}
          </span>
          {value !== undefined && (
            <span className="text-hint large-letters:max-w-none large-letters:text-start max-w-3/5 text-end wrap-anywhere">
              {value}
            </span>
          )}
        </span>
        {leads && <ChevronRight size={18} aria-hidden className="text-hint/70 -me-1 shrink-0" />}
      </span>
    </>
  );
  const look = `flex w-full ps-4 text-start outline-offset-[-2px] focus-visible:rounded-xl ${danger ? 'text-danger' : ''}`;
  return (
    <li className="group/row">
      {to ? (
        <PageLink to={to} {...(onClick && { onOpen: onClick })} className={`hover:bg-hover ${look}`}>
          {content}
        </PageLink>
      ) : onClick ? (
        <button type="button" onClick={onClick} className={`hover:bg-hover ${look}`}>
          {content}
        </button>
      ) : (
        <div className={look}>{content}</div>
      )}
    </li>
  );
}

interface SkeletonProps {
  count?: number;
  withNote?: boolean;
  textOnly?: boolean;
}

export function RowSkeletons({ count = 3, withNote = false, textOnly = false }: SkeletonProps) {
  return (
    <Skeletons count={count} className="card px-4">
      <div className="flex min-h-13 items-center gap-3.5 py-2">
        {!textOnly && <Skeleton className={withNote ? 'size-10' : 'size-5'} />}
        <div className="flex-1">
          <TextSkeleton className="w-2/5" />
          {withNote && <TextSkeleton className="text-small w-4/5" />}
        </div>
      </div>
    </Skeletons>
  );
}

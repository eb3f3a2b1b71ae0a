/*
 * Renders the account's lists: rows that are buttons, the card around them, and a section that
 * puts a heading above such a card. A row is an `li`, so it belongs inside `AccountTiles` or
 * `AccountSection`, which supply the `ul`.
 */
import { ChevronRight, type LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';

interface AccountTileProps {
  icon: LucideIcon;
  title: string;
  /**
   * Goes to the button as it is: the row doesn't wait for a returned promise or show that it is
   * busy.
   */
  onClick: () => unknown;
  /** For what takes something away. */
  danger?: boolean;
}

/** A row of the account's lists. */
export function AccountTile({ icon: Icon, title, onClick, danger = false }: AccountTileProps) {
  return (
    <li className="border-line border-b last:border-0">
      <button
        type="button"
        onClick={onClick}
        className={`hover:bg-hover flex min-h-13 w-full items-center gap-3.5 px-4 py-2.5 text-start outline-offset-[-2px] ${danger ? 'text-[color-mix(in_srgb,var(--danger)_85%,var(--ink))]' : ''}`}
      >
        <Icon size={21} strokeWidth={1.7} aria-hidden className={`shrink-0 ${danger ? '' : 'text-accent'}`} />
        <span className="min-w-0 flex-1">{title}</span>
        {!danger && <ChevronRight size={18} aria-hidden className="text-hint/60 shrink-0" />}
      </button>
    </li>
  );
}

/**
 * Used by `AccountSection` too, and exported for rows that need no heading.
 */
export const AccountTiles = ({ children }: { children: ReactNode }) => (
  <ul className="card overflow-hidden">{children}</ul>
);

interface SectionProps {
  title: string;
  children: ReactNode;
}

export function AccountSection({ title, children }: SectionProps) {
  return (
    <section className="mt-6">
      <h2 className="text-large mb-2.5 font-bold">{title}</h2>
      <AccountTiles>{children}</AccountTiles>
    </section>
  );
}

/*
 * Shows a customer's history as a column of entries joined by a vertical line. Loaded waits for
 * open.history, then either the empty view appears or LongList draws an Entry for each item. Entry
 * uses the item's type to look up its icon and page in the two tables below, and to choose how the
 * name and status are shown. The items keep the order they arrive in, as nothing is sorted here.
 */
import {
  AlarmClock,
  Banknote,
  BriefcaseBusiness,
  Circle,
  History,
  type LucideIcon,
  MessageCircle,
  ReceiptText,
  StickyNote,
  Store,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import { showCrmTime } from '#/shared/crm/crm-clock';
import type { CrmHistoryItem } from '#/shared/crm/crm-models';
import { CrmStatus } from '#/shared/crm/crm-status';
import { PriceConverter } from '#/shared/money/price-converter';
import { LongList } from '#/ui/lists/long-list';
import { PageLink } from '#/ui/page-link';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, serverWord, t, type WordAfter } from '#/ui/texts';

import type { OpenCustomer } from './open-customer';

/**
 * The declared type allows a lookup with any string, while the satisfies clause makes the compiler
 * compare the keys with the words in WordAfter. A new history word without an icon therefore fails
 * to compile.
 */
const icons: Readonly<Record<string, LucideIcon>> = {
  job: BriefcaseBusiness,
  invoice: ReceiptText,
  payment: Banknote,
  note: StickyNote,
  follow_up: AlarmClock,
  marketplace_booking: Store,
  message: MessageCircle,
} satisfies Record<WordAfter<'crm_history_'>, LucideIcon>;

/**
 * Types left out here, such as payment and note, have no page to open, so their entries are plain
 * text instead of links.
 */
const pagesOf: Readonly<Record<string, (id: string) => string>> = {
  job: (id) => pages.crmJob({ id }),
  invoice: (id) => pages.crmInvoice({ id }),
  marketplace_booking: (id) => pages.bookingDetails({ bookingId: id, fromPage: 'crm' }),
};

/** Everything that has happened with a customer, in the CRM and in the marketplace, latest first. */
export const CustomerHistory = observer(function CustomerHistory({ open }: { open: OpenCustomer }) {
  // Rows are keyed by their position, not by id, which Entry treats as optional. The position is
  // found with indexOf, which compares object identity, so an item must be the very object from
  // this array.
  return (
    <Loaded load={open.history}>
      {(items) =>
        items.length === 0 ? (
          <EmptyView picture={<History />} title={t('crm_no_history')} />
        ) : (
          <LongList
            items={items}
            gap={0}
            keyOf={(item) => items.indexOf(item)}
            row={(item, index) => <Entry item={item} isLast={index === items.length - 1} />}
          />
        )
      }
    </Loaded>
  );
});

const Entry = observer(function Entry({ item, isLast }: { item: CrmHistoryItem; isLast: boolean }) {
  const { type = '', id, title, at, amount, status } = item;
  // A type that the table does not know, or a missing one, gets a plain circle, so the entry is
  // still shown.
  const Icon = icons[type] ?? Circle;
  // Type 'invoice' with id '7' leads to the page of invoice 7. A missing id or a type without a
  // page gives a falsy value, and the entry is then drawn without a link.
  const address = id && pagesOf[type]?.(id);
  // Also serves as the name when the item has no title; the word then appears both as the name and
  // in the line below it.
  const kind = serverWord('crm_history', type);
  // The title of a marketplace booking contains its number, which is in Bengali digits if the app is in
  // Bengali. All other titles, such as invoice numbers, are shown as written.
  const name = type === 'marketplace_booking' && title ? digits(title) : title || kind;
  // The capital letter matters: JSX would take a lowercase name for an HTML element rather than
  // for this variable.
  const Status = type === 'marketplace_booking' ? BookingStatusButtonWidget : CrmStatus;
  return (
    <div className="flex gap-3">
      <div className="flex flex-col items-center">
        <span className="bg-accent/12 text-accent grid size-9 shrink-0 place-items-center rounded-full">
          <Icon size={18} strokeWidth={1.8} aria-hidden />
        </span>
        {!isLast && <span className="bg-line w-px flex-1" />}
      </div>
      <article
        className={`card mb-3 flex min-w-0 flex-1 items-start gap-3 px-4 py-3 ${address ? 'card-link' : ''}`}
      >
        <div className="min-w-0 flex-1">
          {address ? (
            <PageLink to={address} className="card-cover line-clamp-3 font-medium wrap-anywhere">
              {name}
            </PageLink>
          ) : (
            <p className="line-clamp-3 font-medium wrap-anywhere">{name}</p>
          )}
          <p className="text-hint text-small">
            {kind} • <span lang="en">{showCrmTime(at)}</span>
          </p>
        </div>
        <div className="flex shrink-0 flex-col items-end gap-1">
          {amount !== undefined && <b dir="ltr">{PriceConverter.exactly(amount)}</b>}
          {status && <Status status={status} />}
        </div>
      </article>
    </div>
  );
});

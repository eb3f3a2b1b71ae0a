/*
 * Draws a list page from a `FilteredList`: a search field, chips for the status and a table. The
 * list owns the search text, the status and the rows, and the page only passes the user's input to
 * it and draws what it holds. The caller supplies everything that differs between kinds of
 * records, such as the columns, the texts and the URLs.
 */
import { type LucideIcon, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';

import type { CrmStatusWord } from '#/shared/crm/crm-models';
import { crmStatusColor, crmStatusLabel } from '#/shared/crm/crm-status';
import { useFresh } from '#/shared/news/use-fresh';
import { FilterChips } from '#/ui/fields/filter-chips';
import { SearchField } from '#/ui/fields/search-field';
import { type Column, TableList } from '#/ui/lists/table-list';
import { PageLink } from '#/ui/page-link';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import type { FilteredList } from './filtered-list';

/**
 * `T` is the type of a record. The cast at the end of the component keeps it open, because
 * `observer` would fix it, and then `columns`, `entry` and `to` couldn't be checked against the
 * type of `list`.
 */
interface FilteredListScreenProps<T> {
  title: string;
  actions?: ReactNode;
  list: FilteredList<T>;
  /** Placeholder text of the search field. */
  search: string;
  /**
   * The statuses to offer as chips. The chip for all of them is added by the page and doesn't
   * belong in here.
   */
  statuses: readonly CrmStatusWord[];
  columns: readonly Column<T>[];
  entry: (item: T) => ReactNode;
  /**
   * Returns the URL that a record opens.
   */
  to: (item: T) => string;
  /** Icon and text for an empty list. */
  icon: LucideIcon;
  nothing: string;
  /** Label of the button for a new record, and the URL of its form. */
  add: { label: string; to: string };
}

/** List page for jobs or invoices, with a search and a filter by status. */
export const FilteredListScreen = observer(function FilteredListScreen<
  T extends { readonly id?: string | undefined },
>({
  title,
  actions,
  list,
  search,
  statuses,
  columns,
  entry,
  to,
  icon: Icon,
  nothing,
  add,
}: FilteredListScreenProps<T>) {
  // Loads with the search and status that the list holds at that moment.
  useFresh(() => list.load(), ['crm']);
  // The effect does nothing but return its cleanup, which cancels the list's pause when the page
  // goes away or gets another list.
  useEffect(() => () => list.pause.cancel(), [list]);
  const addButton = (
    <PageLink to={add.to} className="button button-filled w-full">
      <Plus size={20} aria-hidden />
      {add.label}
    </PageLink>
  );
  // The add button moves into the empty view once the list is known to be empty, so it never shows
  // twice. The chips need a text as value, so '' stands for all statuses there and is turned back
  // into undefined for the list.
  return (
    <Screen
      cards
      title={title}
      actions={actions}
      onRefresh={() => list.load()}
      adds={list.rows.items?.length === 0 ? undefined : addButton}
    >
      <SearchField
        value={list.search}
        onChange={(text) => list.type(text)}
        onSearch={() => list.begin()}
        placeholder={search}
        className="mb-3"
      />
      <FilterChips
        label={t('crm_status')}
        options={[
          { value: '', label: t('all') },
          ...statuses.map((status) => ({
            value: status,
            label: crmStatusLabel(status),
            icon: (
              <span
                aria-hidden
                className="size-2.5 rounded-full"
                style={{ background: crmStatusColor(status) }}
              />
            ),
          })),
        ]}
        value={list.status ?? ''}
        onChange={(status) => list.filter(status || undefined)}
      />
      <TableList
        list={list.rows}
        keyOf={({ id = '' }) => id}
        columns={columns}
        entry={entry}
        to={to}
        empty={
          <EmptyView picture={<Icon />} title={nothing}>
            {addButton}
          </EmptyView>
        }
      />
    </Screen>
  );
}) as <T extends { readonly id?: string | undefined }>(props: FilteredListScreenProps<T>) => ReactNode;

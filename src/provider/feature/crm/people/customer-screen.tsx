/*
 * Shows the page of one customer, with the head, actions and pinned notes in one column and a
 * section chosen by chips in the other. A single OpenCustomer holds the data for the whole page
 * and is passed down to the menu and the sections. The same load function serves useFresh and the
 * screen's refresh. Deleting the customer from the menu also closes the page.
 */
import { FileText, Pencil, Tags, Trash2, UserX } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/provider/pages';
import { whenDone } from '#/shared/api/change';
import { changeOnYes } from '#/shared/api/change-on-yes';
import { Loaded } from '#/shared/api/loaded';
import type { CrmCustomer } from '#/shared/crm/crm-models';
import { useFresh } from '#/shared/news/use-fresh';
import { FilterChips } from '#/ui/fields/filter-chips';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { MenuButton } from '#/ui/panels/menu';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { CustomerActions } from './customer-actions';
import { CustomerHead } from './customer-head';
import { CustomerHistory } from './customer-history';
import { FollowUps, Notes } from './customer-notes';
import { OpenCustomer } from './open-customer';
import { PinnedNotes } from './pinned-notes';
import { openTagSheet } from './tag-sheet';

/**
 * The keys have to match sectionNames, because Details uses the chosen name to look up the
 * component here.
 */
const sections = { history: CustomerHistory, notes: Notes, follow_ups: FollowUps };
/**
 * Sets the order of the chips. The const assertion keeps the exact names as types, from which the
 * section state and the text keys are built.
 */
const sectionNames = ['history', 'notes', 'follow_ups'] as const;

/** A customer or a lead, with history, notes and planned follow-ups. */
export default observer(function PvCrmCustomerDetailScreen({ id }: { id: string }) {
  // The function given to useState runs only on the first render, so later renders keep the same
  // OpenCustomer and its data. For the same reason another id takes effect only when the screen is
  // mounted anew.
  const [open] = useState(() => new OpenCustomer(id));
  // Before the customer has loaded this is empty, so the title falls back to a general word and
  // there is no menu yet.
  const customer = open.customer.value;
  useFresh(() => open.load(), ['crm']);
  return (
    <Screen
      cards
      title={customer?.name || t('crm_customer')}
      onRefresh={() => open.load()}
      actions={customer && <Menu open={open} customer={customer} />}
    >
      <Loaded load={open.customer} placeholder={<Placeholder />}>
        {(customer) =>
          customer ? (
            <Details open={open} customer={customer} />
          ) : (
            <EmptyView picture={<UserX />} title={t('crm_customer_gone')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

interface CustomerProps {
  open: OpenCustomer;
  customer: CrmCustomer;
}

const Menu = observer(function Menu({ open, customer }: CustomerProps) {
  // A hook may only be called while rendering, so the page's layer is fetched here and kept for
  // the callback that closes it later.
  const page = useLayer();
  const { id } = open;
  // The user still has to answer after the click, and the deletion takes time. Closing the page is
  // therefore tied to the outcome through whenDone instead of simply following the call.
  const askToDelete = () => {
    // The customer's name comes first, then a paragraph for each line of goesToo. Each line
    // doubles as its React key, so the lines have to differ from one another.
    const deleted = changeOnYes({
      title: t('crm_delete_customer_q'),
      description: [customer.name, ...open.goesToo].map((line) => <p key={line}>{line}</p>),
      yes: t('delete'),
      danger: true,
      run: () => open.delete(),
    });
    return whenDone(deleted, () => page.close());
  };
  return (
    <MenuButton
      label={t('crm_customer')}
      actions={[
        {
          label: t('edit'),
          icon: <Pencil size={19} aria-hidden />,
          onClick: () => navigator.to(pages.crmCustomerForm({ id })),
        },
        {
          label: t('crm_edit_tags'),
          icon: <Tags size={19} aria-hidden />,
          onClick: () => openTagSheet(customer),
        },
        {
          label: t('crm_new_invoice'),
          icon: <FileText size={19} aria-hidden />,
          onClick: () => navigator.to(pages.crmInvoiceForm({ customerId: id })),
        },
        { label: t('delete'), icon: <Trash2 size={19} aria-hidden />, danger: true, onClick: askToDelete },
      ]}
    />
  );
});

const Details = observer(function Details({ open, customer }: CustomerProps) {
  // The choice lives in this component alone, so a newly mounted page starts with the history.
  const [section, setSection] = useState<(typeof sectionNames)[number]>('history');
  // Each section is a component of its own, so switching unmounts the former one and drops its
  // local state.
  const Section = sections[section];
  return (
    <div className="desktop:grid-cols-[400px_1fr] grid items-start gap-3">
      <div className="flex min-w-0 flex-col gap-3">
        <CustomerHead customer={customer} />
        <CustomerActions customer={customer} />
        <PinnedNotes open={open} />
      </div>
      <div className="min-w-0">
        <FilterChips
          label={t('crm_customer')}
          options={sectionNames.map((value) => ({ value, label: t(`crm_section_${value}`) }))}
          value={section}
          onChange={setSection}
        />
        <Section open={open} customer={customer} />
      </div>
    </div>
  );
});

/**
 * Repeats the grid of Details, 400 pixels beside the remaining width on desktop, so that the
 * content replaces the skeletons without the columns shifting.
 */
const Placeholder = () => (
  <div aria-busy className="desktop:grid-cols-[400px_1fr] grid items-start gap-3">
    <div className="flex flex-col gap-3">
      <Skeleton className="h-80 w-full rounded-xl" />
      <Skeleton className="h-24 w-full rounded-xl" />
    </div>
    <Skeleton className="h-60 w-full rounded-xl" />
  </div>
);

/*
 * Lets the user pick a customer or lead in a sheet, or go on to the form for a new customer.
 * `CustomerSearch` joins two sources into one growing list: customers, whom the server searches,
 * and leads, which are filtered on the device. Typing starts a delayed `run`, which replaces the
 * customers and, for a search that isn't empty, loads the rest of the leads. Rows and buttons
 * close the sheet with a value, and `pickCrmCustomer` turns that into its result.
 */
import { UserPlus } from 'lucide-react';
import { computed, observable } from 'mobx';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { DebounceHelper } from '#/shared/time/debounce';
import { Button } from '#/ui/button';
import { isFoundIn } from '#/ui/fields/search-text';
import { useLayer } from '#/ui/layer';
import { type GrowingList, MoreList } from '#/ui/lists/more-list';
import { SearchList } from '#/ui/lists/search-list';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { peopleSearch } from '../crm-search';
import { PvCrmRepo } from '../pv-crm-repo';
import { ContactLine } from './contact-line';
import { CustomerInitial } from './customer-initial';

/**
 * Lets the user choose a customer or add a new one; resolves to `undefined` if the sheet is closed without a
 * choice.
 */
export async function pickCrmCustomer() {
  const search = new CustomerSearch();
  void search.run();
  const chosen = await navigator.sheet<CrmCustomer | 'new'>(<Customers search={search} />, {
    title: t('crm_choose_customer'),
  }).result;
  // A search that is still waiting for its delay would otherwise start after the sheet has closed.
  search.later.cancel();
  // Returns the chosen customer, or undefined after closing. 'new' goes on to the form, whose own
  // result then becomes the answer.
  if (chosen !== 'new') return chosen;
  return navigator.to<CrmCustomer>(pages.crmCustomerForm({ stage: 'customer' })).result;
}

/** Customers that match a search, followed by the matching leads. */
export class CustomerSearch implements GrowingList<CrmCustomer> {
  @observable accessor wanted = '';
  readonly later = new DebounceHelper(400);
  private readonly customers = new Load<readonly CrmCustomer[]>();
  private readonly leads = new PagedList<CrmCustomer>();
  /**
   * Search text of the latest `run`, as prepared by `peopleSearch`, whereas `wanted` is the text
   * in the field. Leads are filtered by this one, so they match the same search as the customers
   * shown above them.
   */
  @observable private accessor sent = '';
  /**
   * Starts with the object and runs once; each `run` waits for this same promise instead of asking
   * for the first page again. It must stay below `leads`, because fields are set up in order.
   */
  private readonly firstLeads = this.leads.from((page) =>
    ask(find(PvCrmRepo).getLeads({ page }), pageOf(CrmCustomer).read),
  );

  /**
   * The field shows the text at once, but the search waits for a pause of 400 ms.
   */
  type(text: string) {
    this.wanted = text;
    this.later.run(() => void this.run());
  }

  /** Loads the first 50 matching customers. The user finds others by typing a name or number. */
  async run() {
    const search = peopleSearch(this.wanted);
    // Remembered so that a run overtaken by a newer one can tell: if '018' was replaced by '0181'
    // in the meantime, the older run doesn't load the remaining leads.
    this.sent = search;
    // Makes `items` undefined until the new customers arrive, so no rows of the previous search
    // are shown.
    this.customers.set(undefined);
    const customers = this.customers.from(() =>
      ask(find(PvCrmRepo).getCustomers({ search, page: 1, limit: 50 }), many(CrmCustomer).read),
    );
    await Promise.all([customers, this.firstLeads]);
    // The server can't search for leads, so all of them are loaded and searched here.
    if (search && search === this.sent) await this.leads.rest();
  }

  /**
   * Undefined until the customers are there, even if leads are already loaded; this keeps leads
   * from appearing first and then being pushed down.
   */
  @computed get items() {
    const customers = this.customers.value;
    return customers && [...customers, ...this.foundLeads()];
  }

  /**
   * Also true before the first page of leads has arrived. Otherwise the sheet could say that
   * nobody was found while leads are still to come.
   */
  get hasMore() {
    return this.leads.hasMore || this.leads.items === undefined;
  }

  get loading() {
    return this.leads.loading;
  }

  get failed() {
    return this.customers.failed || this.leads.failed;
  }

  get reason() {
    return this.customers.reason;
  }

  more() {
    return this.leads.more();
  }

  /**
   * Repeats just the part that failed, so the rows of the other one are kept.
   */
  retry() {
    for (const list of [this.customers, this.leads]) if (list.failed) void list.retry();
  }

  /**
   * Spaces, hyphens and brackets are removed from the stored number before comparing:
   * '01911-223344' is searched as '01911223344'.
   */
  private foundLeads() {
    return (this.leads.items ?? []).filter(({ name, phone }) =>
      isFoundIn(this.sent, name, phone?.replace(/[\s()-]/g, '')),
    );
  }
}

/**
 * The text for no results needs both an empty list and no further leads, since a later page may
 * still hold a match.
 */
const Customers = observer(function Customers({ search }: { search: CustomerSearch }) {
  const layer = useLayer<'new'>();
  return (
    <>
      <SearchList
        wanted={search.wanted}
        onWanted={(text) => search.type(text)}
        placeholder={t('crm_search_customers')}
        nothing={search.items?.length === 0 && !search.hasMore ? t('crm_no_customers') : undefined}
      >
        <div className="p-2 pb-4">
          <MoreList
            list={search}
            gap={0}
            keyOf={({ id = '' }) => id}
            row={(customer) => <Choice customer={customer} />}
            empty={null}
          />
        </div>
      </SearchList>
      <div className="border-line border-t px-5 py-3">
        <Button wide look="soft" icon={<UserPlus size={20} aria-hidden />} onClick={() => layer.close('new')}>
          {t('crm_quick_add')}
        </Button>
      </div>
    </>
  );
});

/**
 * Closing the layer with the customer is what resolves the sheet's result in `pickCrmCustomer`.
 */
function Choice({ customer }: { customer: CrmCustomer }) {
  const layer = useLayer<CrmCustomer>();
  return (
    <button
      type="button"
      onClick={() => layer.close(customer)}
      className="hover:bg-hover flex min-h-14 w-full items-center gap-3.5 rounded-lg px-3 py-2 text-start"
    >
      <CustomerInitial name={customer.name} />
      <span className="min-w-0 flex-1">
        <span className="line-clamp-2 font-medium wrap-anywhere">{customer.name}</span>
        <ContactLine customer={customer} />
      </span>
    </button>
  );
}

import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';

import { ask, Refusal } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { findInPages, pageOf } from '#/shared/api/paged-list';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { DebounceHelper } from '#/shared/time/debounce';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { SearchList } from '#/ui/search-list';
import { isFoundIn } from '#/ui/search-text';
import { t } from '#/ui/texts';

import { crmSearch } from '../crm-search';
import { PvCrmRepo } from '../pv-crm-repo';
import { ContactLine } from './contact-line';
import { CustomerInitial } from './customer-initial';

/** Asks for one of the provider's own customers; nothing when the sheet is closed. */
export async function pickCrmCustomer() {
  const search = new Search();
  search.run();
  const customer = await navigator.sheet<CrmCustomer>(<Customers search={search} />, {
    title: t('crm_choose_customer'),
  }).result;
  search.later.cancel();
  return customer;
}

class Search {
  @observable accessor wanted = '';
  readonly found = new Load<readonly CrmCustomer[]>();
  readonly later = new DebounceHelper(400);
  private readonly leads = findLeads();

  type(text: string) {
    this.wanted = text;
    this.later.run(() => this.run());
  }

  /** The first 50 are enough to choose from; who isn't among them is found by name or number. */
  run() {
    const search = crmSearch(this.wanted);
    this.found.set(undefined);
    void this.found.from(async () => {
      const request = find(PvCrmRepo).getCustomers({ search, page: 1, limit: 50 });
      const customers = await ask(request, many(CrmCustomer).read);
      if (customers instanceof Refusal) return customers;
      const leads = (await this.leads).filter(({ name, phone }) =>
        isFoundIn(search, name, phone?.replace(/[\s()-]/g, '')),
      );
      return [...customers, ...leads];
    });
  }
}

/** The server looks for them neither among the customers nor by name. */
async function findLeads() {
  const leads: CrmCustomer[] = [];
  const { read } = pageOf(CrmCustomer);
  await findInPages(
    (page) => ask(find(PvCrmRepo).getLeads({ page }), read),
    (lead) => !leads.push(lead),
  );
  return leads;
}

const Customers = observer(function Customers({ search }: { search: Search }) {
  const { found, wanted } = search;
  return (
    <SearchList
      wanted={wanted}
      onWanted={(text) => search.type(text)}
      placeholder={t('crm_search_customers')}
      nothing={found.value?.length === 0 ? t('crm_no_customers') : undefined}
    >
      <Loaded load={found}>
        {(customers) => (
          <div className="p-2 pb-4">
            {customers.map((customer) => (
              <Choice key={customer.id} customer={customer} />
            ))}
          </div>
        )}
      </Loaded>
    </SearchList>
  );
});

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

import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';

import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { many, under } from '#/shared/records/record';
import { DebounceHelper } from '#/shared/time/debounce';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { SearchList } from '#/ui/search-list';
import { t } from '#/ui/texts';

import { crmSearch } from '../crm-search';
import { PvCrmRepo } from '../pv-crm-repo';
import { contactLine } from './contact-line';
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

  type(text: string) {
    this.wanted = text;
    this.later.run(() => this.run());
  }

  /** The first 50 are enough to choose from; who isn't among them is found by name or number. */
  run() {
    const query = { search: crmSearch(this.wanted), page: 1, limit: 50 };
    this.found.set(undefined);
    void this.found.from(() => ask(find(PvCrmRepo).getCustomers(query), under('data', many(CrmCustomer))));
  }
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
  const contact = contactLine(customer);
  return (
    <button
      type="button"
      onClick={() => layer.close(customer)}
      className="hover:bg-hover flex min-h-14 w-full items-center gap-3.5 rounded-lg px-3 py-2 text-start"
    >
      <CustomerInitial name={customer.name} />
      <span className="min-w-0 flex-1">
        <span className="line-clamp-2 font-medium wrap-anywhere">{customer.name}</span>
        {contact && <span className="text-hint text-small block truncate">{contact}</span>}
      </span>
    </button>
  );
}

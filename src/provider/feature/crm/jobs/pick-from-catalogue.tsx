/*
 * Lists the active services and packages of the catalogue in a sheet and turns the tapped one into
 * a line. `Catalogue` gets both lists from the controller and passes the filtered ones to
 * `Choices`. A tap closes the sheet's layer with the new line, which becomes the `result` that
 * `pickFromCatalogue` returns. `contentOf` writes the small text under a package and is exported
 * for use elsewhere.
 */
import { type LucideIcon, Package, Wrench } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Loaded } from '#/shared/api/loaded';
import type { CrmLine, CrmPackage, CrmService } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { EmptyView } from '#/ui/status/empty-view';
import { t, times } from '#/ui/texts';

import { PvCrmCatalogueController } from './catalogue-controller';

/** Lets the user choose a service or a package, and returns it as an item for a job, an invoice or an offer. */
export const pickFromCatalogue = () =>
  navigator.sheet<CrmLine>(<Catalogue />, { title: t('crm_add_from_catalog') }).result;

/** Returns a text such as "Deep cleaning × 2, Sofa × 1". */
export const contentOf = ({ items = [] }: CrmPackage, nameOf = (_id?: string) => '') =>
  items
    .map(({ crmServiceId, quantity = 0, service }) => times(service?.name || nameOf(crmServiceId), quantity))
    .join(', ');

/**
 * The two `Loaded` are nested so that `Choices` gets both lists together. With only one of them,
 * it could say that the catalogue is empty while the other was still loading. An entry without an
 * `isActive` flag counts as active, as only an explicit `false` hides it.
 */
const Catalogue = observer(function Catalogue() {
  const { services, packages } = find(PvCrmCatalogueController);
  return (
    <div className="flex flex-col px-2 pt-1 pb-5">
      <Loaded load={services}>
        {(allServices) => (
          <Loaded load={packages}>
            {(allPackages) => (
              <Choices
                services={allServices.filter(({ isActive }) => isActive !== false)}
                packages={allPackages.filter(({ isActive }) => isActive !== false)}
              />
            )}
          </Loaded>
        )}
      </Loaded>
    </div>
  );
});

interface ChoicesProps {
  services: readonly CrmService[];
  packages: readonly CrmPackage[];
}

const Choices = observer(function Choices({ services, packages }: ChoicesProps) {
  const layer = useLayer<CrmLine>();
  // Copies the name and price into the line and keeps the id of its source in `from`. A service
  // with id "7", name "Sofa" and price 500 gives `{ crmServiceId: '7', name: 'Sofa', quantity: 1,
  // unitPrice: 500 }`.
  const choose = ({ name, price }: CrmService | CrmPackage, from: CrmLine) =>
    layer.close({ ...from, name, quantity: 1, unitPrice: price });
  // The sum is 0 only if both lists are empty. If just one is, its heading is left out and the
  // other list still shows.
  if (services.length + packages.length === 0)
    return <EmptyView picture={<Package />} title={t('crm_catalog_empty')} />;
  return (
    <>
      {services.length > 0 && <h3 className="px-3 pt-2 pb-1 font-bold">{t('crm_services')}</h3>}
      {services.map((service) => (
        <Choice
          key={service.id}
          icon={Wrench}
          thing={service}
          note={service.unit}
          onClick={() => choose(service, { crmServiceId: service.id })}
        />
      ))}
      {packages.length > 0 && <h3 className="px-3 pt-4 pb-1 font-bold">{t('crm_packages')}</h3>}
      {packages.map((one) => (
        <Choice
          key={one.id}
          icon={Package}
          thing={one}
          note={contentOf(one)}
          onClick={() => choose(one, { crmPackageId: one.id })}
        />
      ))}
    </>
  );
});

interface ChoiceProps {
  icon: LucideIcon;
  /**
   * Either type fits, because a row reads only the name and the price, which both have.
   */
  thing: CrmService | CrmPackage;
  /**
   * The unit of a service or the contents of a package. If it is undefined or empty, the row has
   * no second line.
   */
  note: string | undefined;
  onClick: () => void;
}

/**
 * The price has its own left-to-right direction, so that the currency sign and the digits keep
 * their order in a right-to-left language.
 */
function Choice({ icon: Icon, thing: { name, price }, note, onClick }: ChoiceProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="hover:bg-hover flex min-h-13 items-center gap-3.5 rounded-lg px-3 py-2 text-start"
    >
      <Icon size={21} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
      <span className="min-w-0 flex-1">
        <span className="wrap-anywhere">{name}</span>
        {note && <span className="text-hint text-small block truncate">{note}</span>}
      </span>
      <b dir="ltr">{PriceConverter.exactly(price)}</b>
    </button>
  );
}

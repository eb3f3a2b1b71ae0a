/*
 * Shows either the services or the packages of the provider, and lets the user add, open and
 * delete them. One controller holds both lists and the screen loads them together, so switching
 * the chips only changes which list is drawn. `Services` and `Packages` read that controller
 * themselves and turn each entry into a `CatalogueCard`, handing over the form to open, the
 * question to ask and the way to delete. The card needs to know nothing about which kind it shows.
 */
import { Package, Plus, Trash2, Wrench } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { type Outcome } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import type { CrmPackage, CrmService } from '#/shared/crm/crm-models';
import { CrmStatus } from '#/shared/crm/crm-status';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { digits, t } from '#/ui/texts';

import { deleteRecord } from '../crm-records';
import { PvCrmCatalogueController } from './catalogue-controller';
import { openPackageForm, packageRecords } from './package-form';
import { contentOf } from './pick-from-catalogue';
import { openServiceForm, serviceRecords } from './service-form';

/**
 * List of the services and packages that the provider offers to its own customers. Jobs and invoices take
 * their prices from here.
 */
export default observer(function PvCrmCatalogScreen() {
  const catalogue = find(PvCrmCatalogueController);
  // Starts with the services. The choice lives only as long as the screen is mounted.
  const [showsPackages, setShowsPackages] = useState(false);
  // Both lists are loaded whichever is shown, because the packages need the services for the names
  // in their notes.
  useFresh(() => catalogue.getCatalogue(), ['crm']);
  // This one element is used in two places: at the screen for a list with entries, and inside the
  // empty view for a list without. Its text and its form follow the chosen chip.
  const add = (
    <Button
      wide
      icon={<Plus size={20} aria-hidden />}
      onClick={() => (showsPackages ? openPackageForm() : openServiceForm())}
    >
      {t(showsPackages ? 'crm_add_package' : 'crm_add_service')}
    </Button>
  );
  // `adds` is left out only when the shown list has loaded and is empty, since the empty view then
  // has the button itself. While a list is loading, `value` is undefined, its length isn't 0, and
  // the button stays at the screen.
  return (
    <Screen
      cards
      title={t('crm_services_packages')}
      onRefresh={() => catalogue.getCatalogue()}
      adds={(showsPackages ? catalogue.packages : catalogue.services).value?.length === 0 ? undefined : add}
    >
      <div className="mb-3 flex gap-2">
        <Chip chosen={!showsPackages} onClick={() => setShowsPackages(false)}>
          {t('crm_services')}
        </Chip>
        <Chip chosen={showsPackages} onClick={() => setShowsPackages(true)}>
          {t('crm_packages')}
        </Chip>
      </div>
      {showsPackages ? <Packages add={add} /> : <Services add={add} />}
    </Screen>
  );
});

/**
 * Shared by the placeholder and both lists, so that the cards appear in the same columns as the
 * skeletons before them.
 */
const grid = 'tablet:grid-cols-2 desktop:grid-cols-3 grid gap-3';
const waiting = (
  <Skeletons count={6} className={grid}>
    <Skeleton className="h-19 rounded-xl" />
  </Skeletons>
);

/**
 * The button comes from the screen, so it is the same one in the empty view as below a filled
 * list.
 */
const Services = observer(function Services({ add }: { add: ReactNode }) {
  const catalogue = find(PvCrmCatalogueController);
  return (
    <Loaded load={catalogue.services} placeholder={waiting}>
      {(services) =>
        services.length === 0 ? (
          <EmptyView picture={<Wrench />} title={t('crm_no_services')}>
            {add}
          </EmptyView>
        ) : (
          <ul className={grid}>
            {services.map((service) => (
              <CatalogueCard
                key={service.id}
                thing={service}
                note={noteOf(service)}
                onOpen={() => openServiceForm(service.id)}
                question={t('crm_delete_service_q')}
                remove={(id) => deleteRecord(serviceRecords(), id)}
              />
            ))}
          </ul>
        )
      }
    </Loaded>
  );
});

const Packages = observer(function Packages({ add }: { add: ReactNode }) {
  const catalogue = find(PvCrmCatalogueController);
  // A package refers to its services by id. The name is empty while the services haven't loaded or
  // if none has this id.
  const nameOf = (id?: string) => catalogue.services.value?.find((service) => service.id === id)?.name ?? '';
  return (
    <Loaded load={catalogue.packages} placeholder={waiting}>
      {(packages) =>
        packages.length === 0 ? (
          <EmptyView picture={<Package />} title={t('crm_no_packages')}>
            {add}
          </EmptyView>
        ) : (
          <ul className={grid}>
            {packages.map((one) => (
              <CatalogueCard
                key={one.id}
                thing={one}
                note={contentOf(one, nameOf)}
                onOpen={() => openPackageForm(one.id)}
                question={t('crm_delete_package_q')}
                remove={(id) => deleteRecord(packageRecords(), id)}
              />
            ))}
          </ul>
        )
      }
    </Loaded>
  );
});

/** Returns a text such as "hour • VAT 5%". */
const noteOf = ({ unit, taxPercent = 0 }: CrmService) =>
  [unit, taxPercent > 0 && `${t('crm_tax')} ${digits(taxPercent)}%`].filter(Boolean).join(' • ');

interface CardProps {
  /**
   * The card uses only what services and packages have in common: id, name, price and `isActive`.
   */
  thing: CrmService | CrmPackage;
  note: string;
  onOpen: () => void;
  /** Question to the user before the service or package is deleted. */
  question: string;
  /**
   * Runs only after the user has said yes to `question`.
   */
  remove: (id: string) => Promise<Outcome>;
}

const CatalogueCard = observer(function CatalogueCard({ thing, note, onOpen, question, remove }: CardProps) {
  // Only an explicit `false` marks the entry as inactive. A missing `isActive` shows no status.
  const { id = '', name = '', price, isActive } = thing;
  // The name goes into the dialog as its description, so the user sees which entry is about to go.
  // `confirm` gets the deletion as `run`, and nothing is deleted before that.
  const askToRemove = () =>
    confirm({ title: question, description: name, yes: t('delete'), danger: true, run: () => remove(id) });
  // The name and the bin are two separate buttons beside each other, because a button can't
  // contain another. The bin is raised with `z-1` to stay above the `card-cover` of the name. Its
  // label includes the name, as the icon alone would sound the same on each card.
  return (
    <li className="card card-link flex items-start gap-2 p-4 pe-1.5">
      <div className="min-w-0 flex-1">
        <button
          type="button"
          onClick={onOpen}
          className="card-cover block w-full text-start font-medium wrap-anywhere"
        >
          {name}
        </button>
        <p className="text-hint text-small line-clamp-2">{note}</p>
      </div>
      <div className="text-end">
        <b dir="ltr">{PriceConverter.exactly(price)}</b>
        {isActive === false && (
          <p className="mt-0.5">
            <CrmStatus status="inactive" />
          </p>
        )}
      </div>
      <button
        type="button"
        aria-label={`${t('delete')}: ${name}`}
        onClick={() => void askToRemove()}
        className="icon-button text-danger relative z-1 -mt-2.5"
      >
        <Trash2 size={19} />
      </button>
    </li>
  );
});

/*
 * Edits a package of catalogue services in a sheet. `begin` turns the stored package into form
 * values, `PackageForm` holds and checks them, and its `content` turns them back into what the
 * repository saves. `packageRecords` ties these parts together for `useRecord`, which gives the
 * sheet its draft and its save function. The list of services writes quantities straight into the
 * form, where a service without an entry counts as 0.
 */
import { observer } from 'mobx-react-lite';

import type { CrmPackage } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { PriceConverter } from '#/shared/money/price-converter';
import { readNumber } from '#/shared/money/read-amount';
import { NumberField } from '#/ui/fields/number-field';
import { Stepper } from '#/ui/fields/stepper';
import { Switch } from '#/ui/fields/switch';
import { TextField } from '#/ui/fields/text-field';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { type Records, useRecord } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { askForPackages, PvCrmCatalogueController } from './catalogue-controller';
import { numberProblem } from './typed-number';

/**
 * A new package has no id, so its price begins as an empty text that must be filled in, while a
 * stored package without a price begins with 0. Only an explicit `false` makes it inactive, so a
 * new package starts as active.
 */
const begin = ({ id, name, description, price, isActive, items = [] }: CrmPackage) => ({
  name: name ?? '',
  description: description ?? '',
  price: id ? digits(price ?? 0) : '',
  isActive: isActive !== false,
  services: items.map(({ crmServiceId = '', quantity = 1, service }) => ({
    id: crmServiceId,
    name: service?.name ?? '',
    quantity,
  })),
});

class PackageForm extends Fields<ReturnType<typeof begin>> {
  /**
   * A blank price is reported as required before `numberProblem` sees it. The services aren't
   * covered here; the sheet checks them when it sends.
   */
  get problems() {
    const { name, price } = this.values;
    return {
      name: name.trim() ? undefined : t('crm_required'),
      price: price.trim() ? numberProblem(price) : t('crm_required'),
    };
  }

  quantityOf(id: string) {
    return this.values.services.find((one) => one.id === id)?.quantity ?? 0;
  }

  /**
   * Sets how often the package contains a service. A service with quantity 0 stays in the list, so that the
   * user can add it again even if it was deleted from the catalogue.
   */
  setQuantity(id: string, name: string, quantity: number) {
    const { services } = this.values;
    // A known service keeps its place and only its quantity changes; an unknown one is appended.
    // With service a at 1, setting b to 2 gives a at 1 and b at 2, and setting a to 0 then keeps
    // both entries.
    const isKnown = services.some((one) => one.id === id);
    const changed = services.map((one) => (one.id === id ? { ...one, quantity } : one));
    this.write({ services: isKnown ? changed : [...services, { id, name, quantity }] });
  }

  /**
   * Services at 0 stay in the form but are left out here: a at 2 and b at 0 send only a. The price
   * has no fallback, so it is sure to be a number only when `problems` reports nothing for it.
   */
  get content() {
    const { name, description, price, isActive, services } = this.values;
    return {
      name: name.trim(),
      description: description.trim(),
      price: readNumber(price),
      is_active: isActive,
      items: services
        .filter(({ quantity }) => quantity > 0)
        .map(({ id, quantity }) => ({ crm_service_id: id, quantity })),
    };
  }
}

/**
 * The repository is looked up when this is called, not when the module loads.
 */
export function packageRecords(): Records<CrmPackage, PackageForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'package',
    form: (one) => new PackageForm(begin(one)),
    list: askForPackages,
    // For a new package `known` is missing, and `savePackage` gets `undefined` in place of an id.
    save: (known, content) => repo.savePackage(known?.id, content),
    remove: (id) => repo.deletePackage(id),
  };
}

export const openPackageForm = (id?: string) =>
  navigator.sheet(<PackageSheet id={id} />, { title: t(id ? 'crm_edit_package' : 'crm_add_package') });

const PackageSheet = observer(function PackageSheet({ id }: { id: string | undefined }) {
  const { draft, save } = useRecord(packageRecords, { id });
  const send = async (form: PackageForm, earlier?: PackageForm) => {
    // This counts the items of `content`, where quantities of 0 are already gone, so a package
    // whose services are all at 0 is held back as well. It then returns `false` without calling
    // `save`.
    if (form.content.items.length > 0) return save(form, earlier);
    showMessage(t('crm_items_required'));
    return false;
  };
  return (
    <SheetForm
      draft={draft}
      send={send}
      button={t('save')}
      isComplete={({ problems }) => !Object.values(problems).some(Boolean)}
    >
      {(form, checked) => {
        // Until the form is checked this is an empty object, so the fields below can read their
        // error without a condition of their own.
        const problems: Partial<typeof form.problems> = checked ? form.problems : {};
        return (
          <>
            <TextField starred label={t('crm_name')} {...form.field('name')} error={problems.name} />
            <TextField rows={2} label={t('crm_description')} {...form.field('description')} />
            <Content form={form} />
            <NumberField
              starred
              label={t('crm_package_price')}
              before={PriceConverter.getCurrency()}
              {...form.field('price')}
              error={problems.price}
            />
            <Switch
              label={t('crm_active')}
              on={form.values.isActive}
              onChange={(isActive) => form.write({ isActive })}
            />
          </>
        );
      }}
    </SheetForm>
  );
});

/** List of all services, with the number of each in the package. */
const Content = observer(function Content({ form }: { form: PackageForm }) {
  const offered = find(PvCrmCatalogueController).services.value ?? [];
  // Services in the package that the catalogue doesn't list. With a and b offered and b and c in
  // the package, this is c. They follow the offered ones without a price, under the name kept in
  // the form, so that their quantity can still be changed.
  const gone = form.values.services.filter(({ id }) => !offered.some((one) => one.id === id));
  // Adds up quantity times price, such as 2 × 300 + 1 × 500 = 1100, to compare with the package
  // price. Services in `gone` have no price here and don't count.
  const sum = offered.reduce((total, { id = '', price = 0 }) => total + form.quantityOf(id) * price, 0);
  return (
    <section>
      <h3 className="mb-1 font-bold">{t('crm_package_services')}</h3>
      {offered.length === 0 && <p className="text-hint">{t('crm_no_services')}</p>}
      <ul>
        {[...offered, ...gone.map(({ id, name }) => ({ id, name, price: undefined }))].map(
          ({ id = '', name = '', price }) => (
            <li
              key={id}
              className="border-line flex min-h-14 items-center gap-3 border-b py-1.5 last:border-0"
            >
              <span className="min-w-0 flex-1 wrap-anywhere">
                {name || '–'}
                {price !== undefined && (
                  <span className="text-hint text-small block">{PriceConverter.exactly(price)}</span>
                )}
              </span>
              <Stepper
                folds
                min={0}
                label={name}
                value={form.quantityOf(id)}
                onChange={(quantity) => form.setQuantity(id, name, quantity)}
              />
            </li>
          ),
        )}
      </ul>
      {sum > 0 && (
        <p className="text-hint text-small mt-1">
          {t('crm_sum_of_services')}: {PriceConverter.exactly(sum)}
        </p>
      )}
    </section>
  );
});

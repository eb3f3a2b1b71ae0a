/*
 * Lets the user add or edit a service of the catalogue in a sheet. `begin` turns a service into
 * the texts that the fields edit, and `ServiceForm` checks them and turns them back into the
 * content for the server. `serviceRecords` ties the form to the repo's requests, and `useRecord`
 * makes the draft and `save` from it. The sheet can be sent only while `problems` has no entry
 * with a text.
 */
import { observer } from 'mobx-react-lite';

import type { CrmService } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { PriceConverter } from '#/shared/money/price-converter';
import { readNumber } from '#/shared/money/read-amount';
import { NumberField } from '#/ui/fields/number-field';
import { Switch } from '#/ui/fields/switch';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { type Records, useRecord } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { askForServices } from './catalogue-controller';
import { numberProblem, typedNumber } from './typed-number';

/**
 * A service without an id is new: it starts with the default unit and an empty price, so that the
 * user has to type one. A saved service keeps a missing unit empty, and its missing price shows as
 * 0. A missing `isActive` counts as active.
 */
const begin = ({ id, name, description, unit, price, taxPercent, isActive }: CrmService) => ({
  name: name ?? '',
  description: description ?? '',
  unit: unit ?? (id ? '' : t('crm_unit_default')),
  price: id ? digits(price ?? 0) : '',
  tax: typedNumber(taxPercent),
  isActive: isActive !== false,
});

class ServiceForm extends Fields<ReturnType<typeof begin>> {
  /**
   * Name and price are required, and spaces alone count as empty. The tax isn't required here, so
   * its text goes straight to `numberProblem`.
   */
  get problems() {
    const { name, price, tax } = this.values;
    return {
      name: name.trim() ? undefined : t('crm_required'),
      price: price.trim() ? numberProblem(price) : t('crm_required'),
      tax: numberProblem(tax),
    };
  }

  /**
   * A tax that can't be read is sent as 0. The price has no such fallback, so `problems` must be
   * clear before this is sent.
   */
  get content() {
    const { name, description, unit, price, tax, isActive } = this.values;
    return {
      name: name.trim(),
      description: description.trim(),
      unit: unit.trim(),
      price: readNumber(price),
      tax_percent: readNumber(tax) ?? 0,
      is_active: isActive,
    };
  }
}

export function serviceRecords(): Records<CrmService, ServiceForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'service',
    form: (service) => new ServiceForm(begin(service)),
    list: askForServices,
    // `known` is the saved service, if there is one. For a new service the id is undefined.
    save: (known, content) => repo.saveService(known?.id, content),
    remove: (id) => repo.deleteService(id),
  };
}

/**
 * The id decides both the title and whether the sheet edits a saved service or starts a new one.
 */
export const openServiceForm = (id?: string) =>
  navigator.sheet(<ServiceSheet id={id} />, { title: t(id ? 'crm_edit_service' : 'crm_add_service') });

const ServiceSheet = observer(function ServiceSheet({ id }: { id: string | undefined }) {
  const { draft, save } = useRecord(serviceRecords, { id });
  return (
    <SheetForm
      draft={draft}
      send={save}
      button={t('save')}
      isComplete={({ problems }) => !Object.values(problems).some(Boolean)}
    >
      {(form, checked) => {
        // Errors show only once the form has been checked, so a new form doesn't open with
        // "required" under its empty fields. `isComplete` looks at the real problems all the time.
        const problems: Partial<typeof form.problems> = checked ? form.problems : {};
        return (
          <>
            <TextField starred label={t('crm_name')} {...form.field('name')} error={problems.name} />
            <TextField rows={2} label={t('crm_description')} {...form.field('description')} />
            <TextField label={t('crm_unit')} {...form.field('unit')} />
            <div className="flex items-start gap-3">
              <NumberField
                starred
                label={t('crm_price')}
                before={PriceConverter.getCurrency()}
                {...form.field('price')}
                error={problems.price}
              />
              <NumberField
                label={t('crm_tax_percent')}
                after="%"
                {...form.field('tax')}
                error={problems.tax}
              />
            </div>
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

import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';

import type { CrmPackage } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { readNumber } from '#/shared/money/read-amount';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { NumberField } from '#/ui/number-field';
import { find } from '#/ui/registry';
import { Stepper } from '#/ui/stepper';
import { Switch } from '#/ui/switch';
import { TextField } from '#/ui/text-field';
import { digits, t } from '#/ui/texts';

import { PvCrmCatalogueController } from './catalogue-controller';
import { numberProblem } from './typed-number';

/** Adds a package to the catalogue, or changes this one. */
export const openPackageForm = (one?: CrmPackage) =>
  navigator.sheet(<PackageForm one={one} />, { title: t(one ? 'crm_edit_package' : 'crm_add_package') });

const PackageForm = observer(function PackageForm({ one }: { one: CrmPackage | undefined }) {
  const layer = useLayer();
  const form = useRef<HTMLFormElement>(null);
  const [send] = useState(() => find(PvCrmCatalogueController).savesPackage(one?.id));
  const [name, setName] = useState(one?.name ?? '');
  const [description, setDescription] = useState(one?.description ?? '');
  const [price, setPrice] = useState(one ? digits(one.price ?? 0) : '');
  const [isActive, setActive] = useState(one?.isActive !== false);
  const [quantities, setQuantities] = useState<ReadonlyMap<string, number>>(
    () => new Map(one?.items?.map(({ crmServiceId = '', quantity = 1 }) => [crmServiceId, quantity])),
  );
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);

  const { services } = find(PvCrmCatalogueController);
  const offered = services.value ?? [];
  // A service that has left the catalogue is still in the package, and can be taken out.
  const gone = (one?.items ?? [])
    .filter(({ crmServiceId }) => !offered.some(({ id }) => id === crmServiceId))
    .map(({ crmServiceId, service }) => ({ id: crmServiceId, name: service?.name, price: undefined }));
  const sum = offered.reduce((total, { id = '', price = 0 }) => total + (quantities.get(id) ?? 0) * price, 0);
  const problems = {
    name: name.trim() ? undefined : t('crm_required'),
    price: price.trim() ? numberProblem(price) : t('crm_required'),
  };

  const setQuantity = (id: string, quantity: number) => {
    const changed = new Map(quantities);
    if (quantity > 0) changed.set(id, quantity);
    else changed.delete(id);
    setQuantities(changed);
  };

  const save = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (problems.name || problems.price) return focusFirstError(form.current);
    if (quantities.size === 0) return showMessage(t('crm_items_required'));
    setBusy(true);
    const isSaved = await send({
      name: name.trim(),
      description: description.trim(),
      price: readNumber(price),
      is_active: isActive,
      items: [...quantities].map(([id, quantity]) => ({ crm_service_id: id, quantity })),
    });
    setBusy(false);
    if (isSaved) layer.close();
  };

  return (
    <form
      ref={form}
      noValidate
      onSubmit={(event) => void save(event)}
      className="flex flex-col gap-4 px-5 pt-2 pb-5"
    >
      <TextField
        starred
        label={t('crm_name')}
        value={name}
        onChange={setName}
        error={checked ? problems.name : undefined}
      />
      <TextField rows={2} label={t('crm_description')} value={description} onChange={setDescription} />
      <section>
        <h3 className="mb-1 font-bold">{t('crm_package_services')}</h3>
        {offered.length === 0 && <p className="text-hint">{t('crm_no_services')}</p>}
        <ul>
          {[...offered, ...gone].map(({ id = '', name: title = '', price: each }) => (
            <li
              key={id}
              className="border-line flex min-h-14 items-center gap-3 border-b py-1.5 last:border-0"
            >
              <span className="min-w-0 flex-1 wrap-anywhere">
                {title || '–'}
                {each !== undefined && (
                  <span className="text-hint text-small block">{PriceConverter.inFull(each)}</span>
                )}
              </span>
              <Stepper
                folds
                min={0}
                label={title}
                value={quantities.get(id) ?? 0}
                onChange={(quantity) => setQuantity(id, quantity)}
              />
            </li>
          ))}
        </ul>
        {sum > 0 && (
          <p className="text-hint text-small mt-1">
            {t('crm_sum_of_services')}: {PriceConverter.inFull(sum)}
          </p>
        )}
      </section>
      <NumberField
        starred
        label={t('crm_package_price')}
        before={PriceConverter.getCurrency()}
        value={price}
        onChange={setPrice}
        error={checked ? problems.price : undefined}
      />
      <Switch label={t('crm_active')} on={isActive} onChange={setActive} />
      <Button type="submit" wide busy={busy}>
        {t('save')}
      </Button>
    </form>
  );
});

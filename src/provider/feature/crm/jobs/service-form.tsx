import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';

import type { CrmService } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { readNumber } from '#/shared/money/read-amount';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { NumberField } from '#/ui/number-field';
import { find } from '#/ui/registry';
import { Switch } from '#/ui/switch';
import { TextField } from '#/ui/text-field';
import { digits, t } from '#/ui/texts';

import { PvCrmCatalogueController } from './catalogue-controller';
import { numberProblem, typedNumber } from './typed-number';

/** Adds a service to the catalogue, or changes this one. */
export const openServiceForm = (service?: CrmService) =>
  navigator.sheet(<ServiceForm service={service} />, {
    title: t(service ? 'crm_edit_service' : 'crm_add_service'),
  });

const ServiceForm = observer(function ServiceForm({ service }: { service: CrmService | undefined }) {
  const layer = useLayer();
  const form = useRef<HTMLFormElement>(null);
  const [send] = useState(() => find(PvCrmCatalogueController).savesService(service?.id));
  const [typed, setTyped] = useState(() => ({
    name: service?.name ?? '',
    description: service?.description ?? '',
    unit: service?.unit ?? t('crm_unit_default'),
    price: service ? digits(service.price ?? 0) : '',
    tax: typedNumber(service?.taxPercent),
  }));
  const [isActive, setActive] = useState(service?.isActive !== false);
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const problems = {
    name: typed.name.trim() ? undefined : t('crm_required'),
    price: typed.price.trim() ? numberProblem(typed.price) : t('crm_required'),
    tax: numberProblem(typed.tax),
  };
  const field = (name: keyof typeof typed) => ({
    value: typed[name],
    onChange: (text: string) => setTyped((before) => ({ ...before, [name]: text })),
    error: checked && name in problems ? problems[name as keyof typeof problems] : undefined,
  });

  const save = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (Object.values(problems).some(Boolean)) return focusFirstError(form.current);
    setBusy(true);
    const isSaved = await send({
      name: typed.name.trim(),
      description: typed.description.trim(),
      unit: typed.unit.trim(),
      price: readNumber(typed.price),
      tax_percent: readNumber(typed.tax) ?? 0,
      is_active: isActive,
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
      <TextField starred label={t('crm_name')} {...field('name')} />
      <TextField rows={2} label={t('crm_description')} {...field('description')} />
      <TextField label={t('crm_unit')} {...field('unit')} />
      <div className="flex items-start gap-3">
        <NumberField
          starred
          label={t('crm_price')}
          before={PriceConverter.getCurrency()}
          {...field('price')}
        />
        <NumberField label={t('crm_tax_percent')} after="%" {...field('tax')} />
      </div>
      <Switch label={t('crm_active')} on={isActive} onChange={setActive} />
      <Button type="submit" wide busy={busy}>
        {t('save')}
      </Button>
    </form>
  );
});

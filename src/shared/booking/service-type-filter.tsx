/*
 * Lets the user narrow a list of bookings to one type. The component keeps no state: `value`
 * decides the tick, the dot and the visible name, and a choice goes to `onChange`, so the parent
 * has to pass the new value back.
 */
import { Check, SlidersHorizontal } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { MenuButton } from '#/ui/panels/menu';
import { t } from '#/ui/texts';

/**
 * The menu shows its entries in this order.
 */
export const serviceTypes = ['all', 'regular', 'repeat'] as const;
export type ServiceType = (typeof serviceTypes)[number];

/**
 * With `satisfies`, a new type without a text key is a compile error, while `as const` keeps the
 * keys as literals.
 */
const names = {
  all: 'all_booking',
  regular: 'regular_booking',
  repeat: 'repeat_bookings',
} as const satisfies Record<ServiceType, string>;

interface FilterProps {
  value: ServiceType;
  onChange: (type: ServiceType) => unknown;
}

/** Menu that filters bookings: all, single or repeated ones. */
export const FilterPopUpMenuWidget = observer(function FilterPopUpMenuWidget({
  value,
  onChange,
}: FilterProps) {
  const isNarrowed = value !== 'all';
  return (
    <MenuButton
      label={t('which_bookings')}
      className={isNarrowed ? 'button button-plain relative' : 'icon-button relative'}
      actions={serviceTypes.map((type) => ({
        label: t(names[type]),
        icon: <Check size={20} aria-hidden className={type === value ? 'text-accent' : 'invisible'} />,
        onClick: () => onChange(type),
      }))}
    >
      <span className="relative">
        <SlidersHorizontal size={22} aria-hidden />
        {isNarrowed && (
          <span className="bg-danger border-card absolute -end-0.5 -bottom-0.5 size-2.5 rounded-full border-2" />
        )}
      </span>
      <span className={isNarrowed ? 'text-small' : 'sr-only'}>
        {t(isNarrowed ? names[value] : 'which_bookings')}
      </span>
    </MenuButton>
  );
});

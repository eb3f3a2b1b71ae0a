/*
 * Provides the options and the content of a sheet in which quantities of a service's variations
 * are set. `Variations` keeps no quantities itself: a step in a line is reported through
 * `onChange`, and the new number appears once the caller passes changed `lines`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Stepper } from '#/ui/fields/stepper';
import type { PanelOptions } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { digits, t } from '#/ui/texts';

/**
 * Names just the fields that the sheet reads, so any object with a name and a picture will do, not
 * only a `Service`.
 */
interface Offered {
  readonly name?: string | undefined;
  readonly thumbnailFullPath?: string | undefined;
}

/** Returns title, picture and width of the sheet in which variations of a service are chosen. */
export const variationSheet = ({ name = '', thumbnailFullPath }: Offered): PanelOptions => ({
  title: name,
  icon: <Picture src={thumbnailFullPath} alt="" className="size-24 rounded-2xl" />,
  width: 600,
});

export interface VariationLine {
  /**
   * React key of the line, so it has to be unique within `lines`.
   */
  key: string;
  name: string;
  price: ReactNode;
  quantity: number;
}

interface VariationsProps {
  lines: readonly VariationLine[];
  /**
   * `index` is the position in `lines`. `increment` gives the direction and not the amount: a
   * change from 2 to 3 arrives as true, from 2 to 1 as false.
   */
  onChange: (index: number, increment: boolean) => void;
  /**
   * Disables the steppers of all lines, for instance while a change is being saved.
   */
  busy?: boolean;
  /** Text above the variations. */
  note?: ReactNode;
  /** Buttons at the end of the sheet. */
  children: ReactNode;
}

/** Content of the sheet: price and quantity of each variation. */
export const Variations = observer(function Variations({
  lines,
  onChange,
  busy = false,
  note,
  children,
}: VariationsProps) {
  // Without variations the note and the buttons in `children` are left out as well.
  if (lines.length === 0) {
    return (
      <p className="text-large px-6 pt-6 pb-12 text-center font-medium">{t('no_variation_is_available')}</p>
    );
  }
  // Only for display. The choice between singular and plural below needs the plain number.
  const count = digits(lines.length);
  return (
    <>
      <p className="text-hint text-center">
        {t(lines.length === 1 ? 'variation_available' : 'variations_available', { count })}
      </p>
      {note}
      <ul className="flex flex-col gap-2 px-5 pt-4 pb-2">
        {lines.map(({ key, name, price, quantity }, index) => (
          <li key={key} className="bg-soft flex min-h-17 items-center gap-3 rounded-2xl py-2.5 ps-4 pe-3">
            <div className="min-w-0 flex-1">
              <p className="line-clamp-2 leading-[1.4] font-medium">{name}</p>
              {price}
            </div>
            <Stepper
              label={name}
              value={quantity}
              min={0}
              folds
              disabled={busy}
              onChange={(value) => onChange(index, value > quantity)}
            />
          </li>
        ))}
      </ul>
      <div className="bg-card sticky bottom-0 px-5 pt-2 pb-5">{children}</div>
    </>
  );
});

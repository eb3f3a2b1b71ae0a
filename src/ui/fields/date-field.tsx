/*
 * Offers fields for a day and for a range of days, along with the sheets that they open. A field
 * awaits `pickDay` or `pickRange`, which show a `Calendar` in a layer, and it reports the answer
 * through `onChange`. `DayPick` closes its layer at the first chosen day, whereas `RangePick`
 * collects two days and waits for the user to confirm them.
 */
import { CalendarDays } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { word } from '#/ui/words';

import { Calendar, type CalendarProps, type DateRange } from './calendar';
import { FieldButton, type FieldFrame } from './field-button';
import { PickFrame } from './pick-frame';

/**
 * Limits that the fields and sheets pass on unchanged to `Calendar`.
 */
type Bounds = Pick<CalendarProps, 'from' | 'to' | 'farAway'>;

interface DateFieldProps extends FieldFrame, Bounds {
  value: Date | undefined;
  onChange: (day: Date) => void;
  /**
   * Changes only the text in the field; the sheet doesn't use it.
   */
  format?: (day: Date) => string;
}

export const DateField = observer(function DateField({
  value,
  onChange,
  format = dayText,
  from,
  to,
  farAway,
  ...frame
}: DateFieldProps) {
  const choose = async () => {
    const day = await pickDay({ title: frame.label, value, from, to, farAway });
    // A sheet closed without a choice gives `undefined`, so the old value stays. The sheet
    // therefore can't be used to clear the field.
    if (day) onChange(day);
  };
  return (
    <FieldButton
      {...frame}
      value={value && <span lang="en">{format(value)}</span>}
      icon={<CalendarDays size={20} />}
      onClick={() => void choose()}
    />
  );
});

interface DateRangeFieldProps extends FieldFrame, Bounds {
  value: DateRange | undefined;
  onChange: (range: DateRange) => void;
}

export const DateRangeField = observer(function DateRangeField({
  value,
  onChange,
  from,
  to,
  farAway,
  ...frame
}: DateRangeFieldProps) {
  const choose = async () => {
    const range = await pickRange({ title: frame.label, value, from, to, farAway });
    if (range) onChange(range);
  };
  return (
    <FieldButton
      {...frame}
      value={value && <span lang="en">{`${dayText(value.start)} – ${dayText(value.end)}`}</span>}
      icon={<CalendarDays size={20} />}
      onClick={() => void choose()}
    />
  );
});

/**
 * Returns a date such as "14 Mar, 2025". In the Bengali app too, dates outside of sentences are in English.
 */
export const dayText = (day: Date) =>
  `${day.getDate()} ${day.toLocaleDateString('en-US', { month: 'short' })}, ${day.getFullYear()}`;

/**
 * What a sheet needs to know: the title goes to the layer, the rest to the calendar.
 */
interface Question<Value> extends Bounds {
  title: string;
  value?: Value | undefined;
}

/** Lets the user choose a day in a sheet; resolves to `undefined` if the sheet is closed without a choice. */
export function pickDay({ title, ...calendar }: Question<Date>) {
  return navigator.sheet<Date>(<DayPick {...calendar} />, { title, width: 420 }).result;
}

/** Lets the user choose a first and a last day in a sheet. The "Done" button appears once both are chosen. */
export function pickRange({ title, value, ...bounds }: Question<DateRange>) {
  return navigator.sheet<DateRange>(<RangePick first={value} {...bounds} />, { title, width: 420 }).result;
}

function DayPick({ value, ...bounds }: Bounds & { value?: Date | undefined }) {
  const layer = useLayer<Date>();
  return (
    <div className="px-5 pt-3 pb-5">
      <Calendar {...bounds} value={value} onChange={(day) => layer.close(day)} />
    </div>
  );
}

const RangePick = observer(function RangePick({
  first,
  ...bounds
}: Bounds & { first: DateRange | undefined }) {
  const layer = useLayer<DateRange>();
  // A draft that the form doesn't see until "Done". It is partial, as it may hold just the first
  // day for a while. `first` is read only when the sheet opens; later changes to it have no
  // effect.
  const [range, setRange] = useState<Partial<DateRange> | undefined>(first);
  const { start, end } = range ?? {};
  // Asks for the days in order: with no start it asks for the first day, with only a start for the
  // last one, and with both it is `undefined`, so nothing is missing.
  const missing = !start ? word('choose_first_day') : !end ? word('choose_last_day') : undefined;
  // Checks both days again, which also proves to the compiler that `close` gets a complete range.
  return (
    <PickFrame missing={missing} onDone={() => start && end && layer.close({ start, end })}>
      <Calendar {...bounds} choose="range" value={range} onChange={setRange} />
    </PickFrame>
  );
});

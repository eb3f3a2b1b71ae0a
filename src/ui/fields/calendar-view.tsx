import './calendar.css';
import { format } from 'date-fns';
import { observer } from 'mobx-react-lite';
import { createContext, useContext } from 'react';
import { DayButton, type DayButtonProps, DayPicker, type DayPickerProps } from 'react-day-picker';
import { bn } from 'react-day-picker/locale/bn';
import { enUS } from 'react-day-picker/locale/en-US';

import { clock } from '#/platform/clock';
import { digits, locales, texts } from '#/ui/texts';
import { word } from '#/ui/words';

export interface DateRange {
  readonly start: Date;
  readonly end: Date;
}

// Too slow to make for each day, and the device's own zone may change meanwhile.
const style = { dateStyle: 'full', timeZone: 'UTC' } as const;
const names = {
  bn: new Intl.DateTimeFormat(locales.bn, style),
  en: new Intl.DateTimeFormat(locales.en, style),
};
/** With its number as it is drawn, so that somebody who speaks to the device can call it. */
const nameOf = (day: Date) =>
  names[texts.language].format(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate()));

// The same at each redraw, or the library begins anew.
const labels: DayPickerProps['labels'] = {
  labelDayButton: (day, { today, selected }) =>
    [today && word('today'), nameOf(day), selected && word('chosen')].filter(Boolean).join(', '),
};
/** The library's own way to write Bengali digits takes a hundred times as long. */
const dateLib: DayPickerProps['dateLib'] = {
  format: (date, pattern, options) => digits(format(date, pattern, options)),
};

interface Bounds {
  /** The first and the last day that can be chosen. */
  from?: Date | undefined;
  to?: Date | undefined;
  /** Offers months and years to jump to, as for a birthday. */
  farAway?: boolean | undefined;
  /** Colours of the dots below a day, for what there is on it; three at most are drawn. */
  marks?: ((day: Date) => readonly string[]) | undefined;
  /** Hears which month shows. */
  onMonth?: ((month: Date) => void) | undefined;
}

type Chosen =
  | { choose?: 'day'; value: Date | undefined; onChange: (day: Date) => void }
  | { choose: 'days'; value: readonly Date[]; onChange: (days: Date[]) => void }
  | {
      choose: 'range';
      /** Has only a start until the second tap. */
      value: Partial<DateRange> | undefined;
      onChange: (range: Partial<DateRange>) => void;
    };

export type CalendarProps = Bounds & Chosen;

export default observer(function CalendarView({
  from,
  to,
  farAway = false,
  marks,
  onMonth,
  ...chosen
}: CalendarProps) {
  const isBengali = texts.language === 'bn';
  const { today } = clock;
  // Where nothing is chosen yet, the choice begins as near to today as it may.
  const opening = from && from > today ? from : to && to < today ? to : today;
  const shared: DayPickerProps = {
    className: 'calendar',
    locale: isBengali ? bn : enUS,
    labels,
    dateLib,
    navLayout: 'around',
    fixedWeeks: true,
    showOutsideDays: true,
    disabled: [...(from ? [{ before: from }] : []), ...(to ? [{ after: to }] : [])],
    startMonth: from ?? (farAway ? new Date(1900, 0) : undefined),
    endMonth: to ?? (farAway ? new Date(today.getFullYear() + 100, 11) : undefined),
    captionLayout: farAway ? 'dropdown' : 'label',
    today,
    ...(onMonth && { onMonthChange: onMonth }),
    ...(marks && { components }),
  };

  if (chosen.choose === 'days') {
    const { value, onChange } = chosen;
    const selected = [...value];
    return (
      <DayPicker
        {...shared}
        mode="multiple"
        defaultMonth={value[0] ?? opening}
        selected={selected}
        onSelect={(days) => onChange(days ?? [])}
      />
    );
  }
  if (chosen.choose === 'range') {
    const { value, onChange } = chosen;
    const selected = value && { from: value.start, to: value.end };
    return (
      <DayPicker
        {...shared}
        mode="range"
        resetOnSelect
        defaultMonth={value?.start ?? opening}
        selected={selected}
        onSelect={(range) =>
          onChange({ ...(range?.from && { start: range.from }), ...(range?.to && { end: range.to }) })
        }
      />
    );
  }
  const { value, onChange } = chosen;
  return (
    <Marks value={marks}>
      <DayPicker
        {...shared}
        mode="single"
        required
        defaultMonth={value ?? opening}
        selected={value}
        onSelect={onChange}
      />
    </Marks>
  );
});

const Marks = createContext<Bounds['marks']>(undefined);

const components = { DayButton: MarkedDay };

/** A day with its dots. A screen reader hears how many things there are. */
function MarkedDay({ children, ...button }: DayButtonProps) {
  const colors = useContext(Marks)?.(button.day.date) ?? [];
  const name = button['aria-label'];
  return (
    <DayButton {...button} aria-label={colors.length > 0 ? `${name}: ${digits(colors.length)}` : name}>
      {children}
      <span aria-hidden className="calendar-marks">
        {colors.slice(0, 3).map((color, index) => (
          // oxlint-disable-next-line react/no-array-index-key
          <span key={index} style={{ background: color }} />
        ))}
      </span>
    </DayButton>
  );
}

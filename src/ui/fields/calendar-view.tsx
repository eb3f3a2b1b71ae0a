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

// Formatters are slow to create, so there is only one per language. They use UTC, because a formatter keeps
// its time zone when the device's changes.
const style = { dateStyle: 'full', timeZone: 'UTC' } as const;
const names = {
  bn: new Intl.DateTimeFormat(locales.bn, style),
  en: new Intl.DateTimeFormat(locales.en, style),
};
/**
 * Returns the full date of a day for screen readers. It has the same digits as the calendar, so that users of
 * voice control can say what they see.
 */
const nameOf = (day: Date) =>
  names[texts.language].format(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate()));

// Defined outside the component, since the library recalculates the calendar whenever `labels` is a new
// object.
const labels: DayPickerProps['labels'] = {
  labelDayButton: (day, { today, selected }) =>
    [today && word('today'), nameOf(day), selected && word('chosen')].filter(Boolean).join(', '),
};
/** Formats dates with Bengali digits. The library's own conversion is a hundred times slower. */
const dateLib: DayPickerProps['dateLib'] = {
  format: (date, pattern, options) => digits(format(date, pattern, options)),
};

interface Bounds {
  /** The first and the last day that can be chosen. */
  from?: Date | undefined;
  to?: Date | undefined;
  /** Whether months and years are chosen from lists, for distant dates such as birthdays. */
  farAway?: boolean | undefined;
  /**
   * Returns the colours of the dots below a day, such as one for each job. Only the first three are drawn.
   */
  marks?: ((day: Date) => readonly string[]) | undefined;
  onMonth?: ((month: Date) => void) | undefined;
}

type Chosen =
  | { choose?: 'day'; value: Date | undefined; onChange: (day: Date) => void }
  | { choose: 'days'; value: readonly Date[]; onChange: (days: Date[]) => void }
  | {
      choose: 'range';
      /** Contains only the first day until the user has chosen the last one. */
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
  // If no day is chosen yet, the calendar opens at today's month, or at that of the nearest day that can be
  // chosen.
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

/** A day's button with coloured dots. Screen readers also read the number of dots. */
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

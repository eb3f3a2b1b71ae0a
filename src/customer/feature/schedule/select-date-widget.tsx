/*
 * Lets the customer tick weekdays and say whether they count for a single week or for each week of
 * a date range. The ticks and the range are local state that starts from `current`. They reach the
 * caller only when `onDone` closes the layer with them, so closing the sheet in another way
 * discards the changes. On each render the current choice is checked, and the first problem found
 * goes to `PickFrame` as `missing`.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { clock } from '#/platform/clock';
import type { DateRange } from '#/shared/time/calendar';
import { addDays, daysList, type Weekday } from '#/shared/time/calendar';
import { CheckBox } from '#/ui/fields/check-box';
import { DateRangeField } from '#/ui/fields/date-field';
import { PickFrame } from '#/ui/fields/pick-frame';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { datesOf } from './repeat-dates';

interface Weekdays {
  readonly weekdays: readonly Weekday[];
  /** First and last day of visits that repeat every week; undefined for a single week. */
  readonly range: DateRange | undefined;
}

/**
 * Lets the customer choose weekdays, for the coming week or for every week of a range. Returns undefined if
 * the sheet is closed.
 */
export const pickWeekdays = (current: Weekdays) =>
  navigator.sheet<Weekdays>(<SelectDateWidget current={current} />, {
    title: t('scheduled_days'),
    width: 480,
  }).result;

/**
 * Both ends count as days of the range, so adding 27 gives 28 days: four full weeks, with each
 * weekday exactly four times.
 */
const comingWeeks = (): DateRange => ({ start: clock.now, end: addDays(clock.now, 27) });

const SelectDateWidget = observer(function SelectDateWidget({ current }: { current: Weekdays }) {
  const layer = useLayer<Weekdays>();
  const [weekdays, setWeekdays] = useState(current.weekdays);
  // If no weekdays are chosen yet, suggest a range of four weeks: customers who choose "weekly" want more
  // than one week.
  const [range, setRange] = useState(current.weekdays.length === 0 ? comingWeeks() : current.range);
  // Kept apart from `range`, because ticking the box clears the range and the date field must
  // still show. It starts ticked if a range was saved or suggested, and unticked if weekdays were
  // saved without one.
  const [everyWeek, setEveryWeek] = useState(range !== undefined);

  // Tries out the choice with `datesOf` to catch a range that contains none of the weekdays, such
  // as Monday with a range from Tuesday to Thursday. Without a range there is nothing to try.
  const isEmpty =
    range && datesOf({ type: 'weekly', range, weekdays, time: undefined, dates: [] }).length === 0;
  // The order matters: with no weekdays the list of dates would be empty too, and the customer
  // would be told to change the range instead of choosing a day.
  const missing =
    weekdays.length === 0
      ? t('select_your_service_booking_date')
      : everyWeek && !range
        ? t('select_the_date_range_you_want_to_repeat_this_cycle_every_week')
        : isEmpty
          ? t('no_scheduled_days_available_inside_picked_date_range')
          : undefined;

  return (
    <PickFrame missing={missing} onDone={() => layer.close({ weekdays, range })}>
      <p className="text-hint mb-3">{t('your_service_booking_date')}</p>
      <div className="grid grid-cols-2 gap-x-4">
        {daysList.map((day) => (
          <CheckBox
            key={day}
            checked={weekdays.includes(day)}
            onChange={(checked) =>
              setWeekdays(checked ? [...weekdays, day] : weekdays.filter((other) => other !== day))
            }
          >
            {t(day)}
          </CheckBox>
        ))}
      </div>
      <div className="bg-soft mt-3 rounded-xl px-4 py-2">
        <CheckBox
          checked={everyWeek}
          onChange={(checked) => {
            setEveryWeek(checked);
            // Cleared in both directions. After unticking, a leftover range would still be
            // returned and mean weekly visits. After ticking, the customer has to pick the range,
            // as the suggested four weeks don't come back.
            setRange(undefined);
          }}
        >
          {t('repeat_this_every_week')}
        </CheckBox>
        {everyWeek ? (
          <DateRangeField
            label={t('date_range')}
            placeholder={t('pick_first_and_last_day')}
            from={clock.today}
            value={range}
            onChange={setRange}
            className="pb-2"
          />
        ) : (
          <p className="text-hint text-small pb-2">{t('you_will_receive_this_services_in_the_upcoming')}</p>
        )}
      </div>
    </PickFrame>
  );
});

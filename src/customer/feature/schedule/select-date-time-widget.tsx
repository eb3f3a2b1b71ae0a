import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { clock } from '#/platform/clock';
import { daysBetween } from '#/shared/time/calendar';
import { CustomTimePicker } from '#/shared/time/custom-time-picker';
import { Calendar } from '#/ui/fields/calendar';
import { dayText } from '#/ui/fields/date-field';
import { PickFrame } from '#/ui/fields/pick-frame';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { atTime, timeToCome, usualTime } from './repeat-dates';
import { timeProblem } from './schedule-controller';

type Dates = readonly Date[];

/** Lets the customer choose days, each with its own time. Returns undefined if the sheet is closed. */
export const pickCustomDates = (current: Dates) =>
  navigator.sheet<Dates>(<SelectDateTimeWidget current={current} />, {
    title: t('scheduled_days'),
    width: 800,
  }).result;

/**
 * Gives a time to each day chosen in the calendar. New days get the same time as the first date, or a later
 * time if the day is today and this time is over.
 */
export const datesFrom = (days: Dates, before: Dates) =>
  days.map(
    (day) => before.find((date) => daysBetween(date, day) === 0) ?? timeToCome(day, before[0] ?? usualTime()),
  );

const SelectDateTimeWidget = observer(function SelectDateTimeWidget({ current }: { current: Dates }) {
  const layer = useLayer<Dates>();
  const [dates, setDates] = useState(current);
  const sorted = dates.toSorted((a, b) => a.getTime() - b.getTime());
  const problem = sorted.map((date) => timeProblem(date, { mayBeNear: true })).find(Boolean);
  const missing = dates.length === 0 ? t('select_your_service_booking_date') : problem;
  return (
    <PickFrame missing={missing} onDone={() => layer.close(dates)}>
      <div className="tablet:grid-cols-2 grid gap-4">
        <Calendar
          choose="days"
          from={clock.today}
          value={dates}
          onChange={(days) => setDates(datesFrom(days, dates))}
        />
        {/* The list has a fixed height: if it grew, it would move the calendar under the finger. */}
        <ul className="tablet:contain-size tablet:h-auto -mx-1 flex h-44 flex-col gap-2 overflow-y-auto px-1">
          {sorted.map((date) => (
            <li key={dayText(date)} className="flex items-center gap-2">
              <CustomTimePicker
                label={dayText(date)}
                value={date}
                onChange={(time) =>
                  setDates(dates.map((other) => (other === date ? atTime(date, time) : other)))
                }
              />
              <button
                type="button"
                aria-label={`${word('remove')}: ${dayText(date)}`}
                className="icon-button text-danger mt-6 size-11"
                onClick={() => setDates(dates.filter((other) => other !== date))}
              >
                <X size={20} />
              </button>
            </li>
          ))}
        </ul>
      </div>
    </PickFrame>
  );
});

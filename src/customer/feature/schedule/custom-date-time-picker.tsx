import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { clock } from '#/platform/clock';
import { TimePickerSpinner } from '#/shared/time/custom-time-picker';
import { dayAndTime } from '#/shared/time/name-of-day';
import { Calendar } from '#/ui/fields/calendar';
import { Choice } from '#/ui/fields/choice';
import { PickFrame } from '#/ui/fields/pick-frame';
import { useLayer } from '#/ui/layer';
import { scrolling } from '#/ui/motion';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { atTime, timeToCome, usualTime } from './repeat-dates';
import { type ScheduleTime, timeProblem } from './schedule-controller';

/** Asks when a service is wanted: as soon as possible, or on a day at a time. Nothing when the sheet is closed. */
export const pickScheduleTime = (current: ScheduleTime | undefined) =>
  navigator.sheet<ScheduleTime>(<CustomDateTimePicker current={current} />, {
    title: t('preferable_time'),
    width: 480,
  }).result;

const CustomDateTimePicker = observer(function CustomDateTimePicker({
  current,
}: {
  current: ScheduleTime | undefined;
}) {
  const layer = useLayer<ScheduleTime>();
  const { instantBooking } = configuration();
  const picked = current instanceof Date ? current : undefined;
  const [kind, setKind] = useState(current === 'asap' ? 'asap' : 'schedule');
  const [day, setDay] = useState(picked);
  const [chosenTime, setTime] = useState(picked);
  const wheels = useRef<HTMLDivElement>(null);
  const time = chosenTime ?? (day ? timeToCome(day, usualTime()) : usualTime());

  const pickDay = (chosen: Date | undefined) => {
    setKind('schedule');
    setDay(chosen);
    // A small phone has no room for both, and the time would never be seen.
    wheels.current?.scrollIntoView({ behavior: scrolling(), block: 'nearest' });
  };
  const pickTime = (chosen: Date) => {
    setKind('schedule');
    setTime(chosen);
  };

  const moment = day && atTime(day, time);
  const problem = moment ? timeProblem(moment) : t('select_your_preferable_booking_time');
  const isNow = kind === 'asap';
  // A month's calendar also has the first days of the next one.
  const chosen = !isNow && moment ? dayAndTime(moment) : undefined;
  return (
    <PickFrame missing={isNow ? undefined : problem} onDone={() => layer.close(isNow ? 'asap' : moment)}>
      {instantBooking && (
        <Choice
          hideLabel
          look="row"
          label={t('preferable_time')}
          value={kind}
          onChange={setKind}
          options={[
            { value: 'asap', label: t('asap') },
            { value: 'schedule', label: t('pick_a_time') },
          ]}
        />
      )}
      <Calendar from={clock.today} value={isNow ? undefined : day} onChange={pickDay} />
      {/* The wheels' blank edge gives way, and most phones need not scroll to the line below them. */}
      <div ref={wheels} className="-mt-4 [clip-path:inset(16px_-8px_-8px)]">
        <TimePickerSpinner
          value={time}
          onChange={pickTime}
          text={isNow ? t('asap') : chosen && `${chosen.day} ${chosen.time}`}
        />
      </div>
    </PickFrame>
  );
});

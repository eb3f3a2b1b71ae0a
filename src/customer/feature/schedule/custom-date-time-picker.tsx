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

/**
 * Asks when the customer wants the service: as soon as possible, or at a certain day and time. Returns
 * undefined if the sheet is closed.
 */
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
    // On a small phone, the wheels for the time are out of sight, so scroll to them.
    wheels.current?.scrollIntoView({ behavior: scrolling(), block: 'nearest' });
  };
  const pickTime = (chosen: Date) => {
    setKind('schedule');
    setTime(chosen);
  };

  const moment = day && atTime(day, time);
  const problem = moment ? timeProblem(moment) : t('select_your_preferable_booking_time');
  const isNow = kind === 'asap';
  // Also show the chosen day as text: the calendar contains some days of the next month, which look the same.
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
      {/* Cuts off the wheels' blank top edge, so that the text below them fits on most phones. */}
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

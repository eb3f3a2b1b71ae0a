import { Clock } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { clock } from '#/platform/clock';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { word } from '#/ui/words';

import { FieldButton, type FieldFrame } from './field-button';
import { PickFrame } from './pick-frame';
import { timeInWords } from './time-in-words';
import { Wheel } from './wheel';

type HourFormat = '12' | '24';

export interface TimeFieldProps extends FieldFrame {
  /** Chosen time. Only its time of day counts; `onChange` keeps the day. */
  value: Date | undefined;
  onChange: (time: Date) => void;
  /** Time that the wheels show until a time is chosen. The default is the current time. */
  begin?: Date;
  hours?: HourFormat;
  format?: (time: Date) => string;
}

export const TimeField = observer(function TimeField({
  value,
  onChange,
  begin,
  hours = '12',
  format,
  ...frame
}: TimeFieldProps) {
  const choose = async () => {
    const time = await pickTime({ title: frame.label, value: value ?? begin, hours });
    if (time) onChange(time);
  };
  return (
    <FieldButton
      {...frame}
      value={value && <span lang="en">{format?.(value) ?? timeText(value, hours)}</span>}
      icon={<Clock size={20} />}
      onClick={() => void choose()}
    />
  );
});

const twoDigits = (number: number) => String(number).padStart(2, '0');

/** Returns a text such as "03:30 PM", or "15:30" with 24 hours. */
export function timeText(time: Date, hours: HourFormat = '12') {
  const hour = time.getHours();
  if (hours === '24') return `${twoDigits(hour)}:${twoDigits(time.getMinutes())}`;
  return `${twoDigits(hour % 12 || 12)}:${twoDigits(time.getMinutes())} ${hour < 12 ? 'AM' : 'PM'}`;
}

interface Question {
  title: string;
  value?: Date | undefined;
  hours?: HourFormat;
}

/** Lets the user choose a time in a sheet; resolves to `undefined` if the sheet is closed without a choice. */
export function pickTime({ title, value, hours }: Question) {
  return navigator.sheet<Date>(<TimePick first={value} hours={hours} />, { title, width: 420 }).result;
}

const TimePick = observer(function TimePick({
  first = clock.now,
  hours,
}: {
  first?: Date;
  hours?: HourFormat;
}) {
  const layer = useLayer<Date>();
  const [time, setTime] = useState(first);
  return (
    <PickFrame onDone={() => layer.close(time)}>
      <TimeWheels value={time} onChange={setTime} hours={hours} />
    </PickFrame>
  );
});

export interface TimeWheelsProps {
  value: Date;
  onChange: (time: Date) => void;
  hours?: HourFormat | undefined;
  /** Text below the hour and minute wheels, in place of the time. It can contain the day too, for example. */
  text?: string | undefined;
}

const upTo = (count: number) => Array.from({ length: count }, (_, index) => index);

/** Wheels for the hour, the minute, and AM or PM, for use in a page or a sheet. */
export const TimeWheels = observer(function TimeWheels({
  value,
  onChange,
  hours = '12',
  text = timeInWords(value) ?? timeText(value, hours),
}: TimeWheelsProps) {
  const hour = value.getHours();
  const set = (hour: number, minute: number) => {
    const time = new Date(value);
    time.setHours(hour, minute, 0, 0);
    onChange(time);
  };
  const onTwelve = hours === '12';
  const shownHours = upTo(onTwelve ? 12 : 24).map((hour) => twoDigits(onTwelve ? hour || 12 : hour));
  const afternoon = hour >= 12;
  return (
    <div className="relative mx-auto max-w-72">
      <div aria-hidden className="bg-soft absolute inset-x-0 top-[88px] h-11 rounded-xl" />
      <div className="relative flex items-center gap-2">
        <Wheel
          endless
          label={word('hour')}
          rows={shownHours}
          value={onTwelve ? hour % 12 : hour}
          onChange={(next) => set(onTwelve && afternoon ? next + 12 : next, value.getMinutes())}
        />
        <span className="text-extra-large font-medium">:</span>
        <Wheel
          endless
          label={word('minute')}
          rows={upTo(60).map(twoDigits)}
          value={value.getMinutes()}
          onChange={(minute) => set(hour, minute)}
        />
        {onTwelve && (
          <Wheel
            label="AM / PM"
            rows={['AM', 'PM']}
            value={afternoon ? 1 : 0}
            onChange={(half) => set((hour % 12) + half * 12, value.getMinutes())}
          />
        )}
      </div>
      {/* Shows the time in words too, since many users take 12 AM for noon. */}
      <output className="mt-1 block text-center font-medium">{text}</output>
    </div>
  );
});

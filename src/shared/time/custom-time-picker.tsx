import { observer } from 'mobx-react-lite';

import { configuration } from '#/shared/side/side';
import { TimeField, type TimeFieldProps, TimeWheels, type TimeWheelsProps } from '#/ui/fields/time-field';
import { t } from '#/ui/texts';

import { showTime } from './show';

/** Returns the clock format from the server's settings. */
const hours = () => (configuration().timeFormat === '24' ? '24' : '12');

/** Field for a time of day, in the clock format from the server's settings. */
export const CustomTimePicker = observer(function CustomTimePicker(props: Omit<TimeFieldProps, 'hours'>) {
  return <TimeField placeholder={t('time_hint')} format={showTime} {...props} hours={hours()} />;
});

/** Wheels for a time of day without the field around them, for a page or a sheet. */
export const TimePickerSpinner = observer(function TimePickerSpinner(props: Omit<TimeWheelsProps, 'hours'>) {
  return <TimeWheels {...props} hours={hours()} />;
});

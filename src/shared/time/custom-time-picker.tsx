import { observer } from 'mobx-react-lite';

import { configuration } from '#/shared/side/side';
import { TimeField, type TimeFieldProps, TimeWheels, type TimeWheelsProps } from '#/ui/fields/time-field';
import { t } from '#/ui/texts';

import { showTime } from './show';

/** The business says whether its day has 24 hours or two halves. */
const hours = () => (configuration().timeFormat === '24' ? '24' : '12');

/** A field for a time of day, on the business's clock. */
export const CustomTimePicker = observer(function CustomTimePicker(props: Omit<TimeFieldProps, 'hours'>) {
  return <TimeField placeholder={t('time_hint')} format={showTime} {...props} hours={hours()} />;
});

/** The wheels of such a field alone, to stand in a page or a sheet. */
export const TimePickerSpinner = observer(function TimePickerSpinner(props: Omit<TimeWheelsProps, 'hours'>) {
  return <TimeWheels {...props} hours={hours()} />;
});

/*
 * Shows the chosen time of a one-time service and lets the customer change it. The time is 'asap',
 * a Date or not set, and each state has its own text; the schedule controller holds it, so a new
 * pick renders the answer again.
 */
import { CalendarDays, Zap } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { pickScheduleTime } from './custom-date-time-picker';
import { momentText } from './moment-text';
import { Answer } from './question';
import type { ScheduleController } from './schedule-controller';

/** When something is wanted that is done once. */
export const ServiceSchedule = observer(function ServiceSchedule({
  schedule,
}: {
  schedule: ScheduleController;
}) {
  const { scheduleTime } = schedule;
  const change = async () => {
    // Checked on each press, before the picker opens. The result is the message to show, so any
    // text here ends the change and leaves the time as it was.
    const closed = find(CartController).checkScheduleBookingAvailability();
    if (closed) return showMessage(closed);
    const picked = await pickScheduleTime(scheduleTime);
    // A picker that closes without a result must not erase an earlier choice, so only a real value
    // is stored.
    if (picked) schedule.scheduleTime = picked;
    return undefined;
  };
  return (
    <Answer
      icon={scheduleTime === 'asap' ? <Zap size={20} aria-hidden /> : <CalendarDays size={20} aria-hidden />}
      action={scheduleTime ? undefined : t('choose')}
      onChange={change}
    >
      {scheduleTime === 'asap' && t('asap')}
      {scheduleTime instanceof Date && momentText(scheduleTime)}
      {!scheduleTime && <span className="text-hint">{t('select_schedule_time')}</span>}
    </Answer>
  );
});

import { CalendarDays, Zap } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Answer } from '#/customer/feature/checkout/question';
import type { ProviderData } from '#/shared/provider/provider-model';
import { showDayAndTime } from '#/shared/time/show';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import { pickScheduleTime } from './custom-date-time-picker';
import { type ScheduleController, whyOnlyNow } from './schedule-controller';

/** The time of a job post, or of a booking that isn't repeated, with a button to change it. */
export const ServiceSchedule = observer(function ServiceSchedule({
  schedule,
  provider,
}: {
  schedule: ScheduleController;
  /** The chosen provider. Some providers accept only bookings for "as soon as possible". */
  provider?: ProviderData | undefined;
}) {
  const { scheduleTime } = schedule;
  const change = async () => {
    const closed = whyOnlyNow(provider);
    if (closed) return showMessage(closed);
    const picked = await pickScheduleTime(scheduleTime);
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
      {scheduleTime instanceof Date && <span lang="en">{showDayAndTime(scheduleTime)}</span>}
      {!scheduleTime && <span className="text-hint">{t('select_schedule_time')}</span>}
    </Answer>
  );
});

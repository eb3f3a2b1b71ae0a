/*
 * Lets the customer plan a repeated booking: a choice of how it repeats, the fields for that
 * choice, and the resulting number of visits. The schedule controller holds all the state. Fields
 * write their values into it, and it works out `moments`, the visit times, from them, which the
 * hints, the list and the count then show. Because `moments` depends on the stored values, a new
 * value has to be written before it can be checked.
 */
import { CalendarDays, Pencil, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { couponDaysOf } from '#/customer/feature/checkout/price';
import { clock } from '#/platform/clock';
import { daysList } from '#/shared/time/calendar';
import { CustomTimePicker } from '#/shared/time/custom-time-picker';
import { showDayAndTime } from '#/shared/time/show';
import { Choice } from '#/ui/fields/choice';
import { DateRangeField, dayText } from '#/ui/fields/date-field';
import { FieldButton } from '#/ui/fields/field-button';
import { Expandable } from '#/ui/lists/expandable';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { repeatBookingTypes, timeToCome, usualTime } from './repeat-dates';
import { type ScheduleController, timeProblem } from './schedule-controller';
import { pickCustomDates } from './select-date-time-widget';
import { pickWeekdays } from './select-date-widget';

interface ScheduleProps {
  schedule: ScheduleController;
}

export const RepeatBookingScheduleWidget = observer(function RepeatBookingScheduleWidget({
  schedule,
}: ScheduleProps) {
  // Picking another type also drops the range, weekdays, time and dates, so the fields that appear
  // next start empty.
  const { repeatType } = schedule;
  return (
    <div className="grid gap-4">
      <Choice
        look="row"
        label={t('booking_type')}
        value={repeatType}
        onChange={(type) => schedule.updateSelectedRepeatBookingType(type)}
        options={repeatBookingTypes.map((type) => ({ value: type, label: t(type) }))}
      />
      {repeatType === 'daily' && <DailyRepeatBookingSchedule schedule={schedule} />}
      {repeatType === 'weekly' && <WeeklyRepeatBookingSchedule schedule={schedule} />}
      {repeatType === 'custom' && <CustomRepeatBookingSchedule schedule={schedule} />}
      <Count schedule={schedule} />
    </div>
  );
});

/**
 * The time picker begins at a time that can still be chosen on the first day. At 18:00,
 * `usualTime()` gives 10:00, since three hours later is past its evening limit. If the range
 * starts today, `timeToCome()` makes that 21:00.
 */
const DailyRepeatBookingSchedule = observer(function DailyRepeatBookingSchedule({ schedule }: ScheduleProps) {
  return (
    <div className="tablet:grid-cols-2 grid gap-4">
      <DateRangeField
        label={t('date_range')}
        placeholder={t('pick_first_and_last_day')}
        from={clock.today}
        value={schedule.range}
        onChange={(range) => {
          // The range is stored first, because the check reads `moments`, which follow from it. If
          // the range now starts today and the chosen time is 09:00 but it is already 10:30, the
          // range stays and the time is cleared, so the customer has to choose it again.
          schedule.range = range;
          if (refusesFirstDay(schedule)) schedule.time = undefined;
        }}
      />
      <CustomTimePicker
        label={t('arrival_time')}
        value={schedule.time}
        begin={schedule.range ? timeToCome(schedule.range.start, usualTime()) : usualTime()}
        onChange={(time) => {
          // Remembers the old time, because the new one must be stored before it can be checked.
          // If it is refused, the old time returns and the range stays as it is.
          const before = schedule.time;
          schedule.time = time;
          if (refusesFirstDay(schedule)) schedule.time = before;
        }}
      />
    </div>
  );
});

/** Returns true, and tells the customer, if the time on the first day is over. */
function refusesFirstDay({ moments, time }: ScheduleController) {
  // Without a time, the visits count as midnight, which is over for a range that starts today, so
  // the check waits until a time is chosen. Too little notice is accepted here; only a time that
  // has passed is refused.
  const problem = time && moments[0] && timeProblem(moments[0], { mayBeNear: true });
  showMessage(problem);
  return problem !== undefined;
}

/**
 * Needs no check of the first day: `datesOf` leaves out today if its time is over. Without a
 * range, the visits are those of the coming week.
 */
const WeeklyRepeatBookingSchedule = observer(function WeeklyRepeatBookingSchedule({
  schedule,
}: ScheduleProps) {
  const { weekdays, range } = schedule;
  const choose = async () => {
    const picked = await pickWeekdays({ weekdays, range });
    // Writes each picked value through the controller's setters. Without a result, the earlier
    // choice stays.
    if (picked) Object.assign(schedule, picked);
  };
  return (
    <div className="tablet:grid-cols-2 grid items-start gap-4">
      <FieldButton
        label={t('select_days')}
        placeholder={t('choose')}
        value={daysList
          .filter((day) => weekdays.includes(day))
          .map((day) => t(day))
          .join(', ')}
        hint={range && t('every_week_from_to', { from: dayText(range.start), to: dayText(range.end) })}
        icon={<CalendarDays size={20} />}
        onClick={() => void choose()}
      />
      <CustomTimePicker
        label={t('arrival_time')}
        value={schedule.time}
        begin={usualTime()}
        onChange={(time) => {
          schedule.time = time;
        }}
      />
    </div>
  );
});

const CustomRepeatBookingSchedule = observer(function CustomRepeatBookingSchedule({
  schedule,
}: ScheduleProps) {
  const { moments } = schedule;
  // For single dates, `moments` is sorted, so these are the earliest and the latest visit,
  // whatever the order of picking. With one date, both are the same.
  const [first, last] = [moments[0], moments.at(-1)];
  const choose = async () => {
    // Also used by the edit button of each row, so editing one date opens the picker with all of
    // them.
    const dates = await pickCustomDates(schedule.dates);
    if (dates) schedule.dates = dates;
  };
  return (
    <>
      <FieldButton
        hideLabel
        label={t('pick_date_and_time_for_booking')}
        placeholder={t('pick_date_and_time_for_booking')}
        value={moments.length > 0 && t('dates_are_selected', { count: moments.length })}
        hint={first && last && t('dates_from_to', { from: dayText(first), to: dayText(last) })}
        icon={<CalendarDays size={20} />}
        onClick={() => void choose()}
      />
      {moments.length > 0 && (
        <Expandable title={t('scheduled_list')} className="bg-soft rounded-xl px-4">
          <ul>
            {moments.map((moment) => (
              <li key={moment.getTime()} className="flex items-center gap-1">
                <span lang="en" className="me-auto">
                  {showDayAndTime(moment)}
                </span>
                <button
                  type="button"
                  aria-label={`${t('edit')}: ${showDayAndTime(moment)}`}
                  className="icon-button text-hint size-11"
                  onClick={() => void choose()}
                >
                  <Pencil size={18} />
                </button>
                <button
                  type="button"
                  aria-label={`${word('remove')}: ${showDayAndTime(moment)}`}
                  className="icon-button text-danger -me-3 size-11"
                  onClick={() => {
                    // Compares `Date` objects by identity, which works because `moment` comes from
                    // this very array. The `dates` getter builds new objects each time it is read,
                    // so filtering `schedule.dates` here would remove nothing.
                    schedule.dates = moments.filter((date) => date !== moment);
                  }}
                >
                  <X size={18} />
                </button>
              </li>
            ))}
          </ul>
        </Expandable>
      )}
    </>
  );
});

/** The number of visits of a repeated booking, and for how many of them the coupon gives a discount. */
const Count = observer(function Count({ schedule: { scheduleDaysCount: days } }: ScheduleProps) {
  // Zero means that the choices don't give a visit yet, for example daily without a range.
  if (days === 0) return null;
  // Undefined hides the line about the coupon.
  const couponDays = couponDaysOf(find(CartController).cartList, days);
  return (
    <p role="status" className="text-center">
      {t('you_will_receive_this_services_total', { count: days })}
      {couponDays !== undefined && (
        <span className="text-hint text-small block">
          {t('coupon_will_be_applied_first', { count: couponDays })}
        </span>
      )}
    </p>
  );
});

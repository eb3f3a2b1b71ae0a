/*
 * Edits the opening time, the closing time, the weekly days off and the switch for taking
 * bookings. The controller supplies a form of service hours through a draft, and the fields write
 * each change straight into that form. Times are kept as text in the form and turned into dates
 * just for the time fields. Sending depends on the form's own completeness, which needs both times
 * but neither a day off nor the switch.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { DraftForm, FormCard } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { daysList } from '#/shared/time/calendar';
import { readTimeOfDay } from '#/shared/time/read';
import { writeDate } from '#/shared/time/write';
import { CheckBox } from '#/ui/fields/check-box';
import { Switch } from '#/ui/fields/switch';
import { TimeField } from '#/ui/fields/time-field';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvBusinessSettingController } from './pv-business-setting-controller';
import type { ServiceHours } from './service-hours';

/** Settings for the working hours and days off, and whether the business takes bookings at all. */
export const ServiceAvailabilityTabItemView = observer(function ServiceAvailabilityTabItemView() {
  const settings = find(PvBusinessSettingController);
  const draft = useDraft('service hours', () => settings.beginHours(), { edits: true });
  return (
    <DraftForm
      draft={draft}
      send={(hours) => settings.saveHours(hours)}
      button={t('save_information')}
      isComplete={(hours) => hours.isComplete}
    >
      {(hours, checked) => <Fields hours={hours} checked={checked} />}
    </DraftForm>
  );
});

const Fields = observer(function Fields({ hours, checked }: { hours: ServiceHours; checked: boolean }) {
  // Builds the props that both time fields share, so that start and end are read, written and
  // checked in the same way. An error is passed on once the form has been checked, so a field
  // still empty at first isn't marked at once.
  const timeOf = (name: 'start' | 'end') => ({
    value: readTimeOfDay(hours.values[name]),
    // The stored text uses the clock of 24 hours whatever clock the field shows: a pick of 1:30 PM
    // is written as "13:30". The 12 or 24 setting below affects the display alone.
    onChange: (time: Date) => hours.write({ [name]: writeDate(time, 'HH:mm') }),
    hours: configuration().timeFormat === '24' ? ('24' as const) : ('12' as const),
    placeholder: t('pick_time'),
    error: checked ? hours.problemOf(name) : undefined,
  });
  return (
    <>
      <div className="card p-4">
        <Switch
          label={t('takes_bookings')}
          note={t('service_availability_hint')}
          on={hours.values.takesBookings}
          onChange={(takesBookings) => hours.write({ takesBookings })}
          className="font-medium [&_.text-hint]:font-normal"
        />
      </div>
      <FormCard title={t('service_providing_time')} hint={t('service_availability_hint_text')}>
        <div className="grid grid-cols-2 gap-3">
          <TimeField label={t('works_from')} {...timeOf('start')} />
          <TimeField label={t('works_till')} {...timeOf('end')} />
        </div>
        <fieldset>
          <legend className="text-default mb-1 font-medium">{t('weekend')}</legend>
          <div className="tablet:grid-cols-4 grid grid-cols-2 gap-x-3">
            {daysList.map((day) => (
              <CheckBox
                key={day}
                checked={hours.values.weekends.includes(day)}
                onChange={(isOff) => hours.toggleDay(day, isOff)}
              >
                {t(day)}
              </CheckBox>
            ))}
          </div>
        </fieldset>
      </FormCard>
    </>
  );
});

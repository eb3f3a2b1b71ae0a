/*
 * Shows the booking settings as switches and sends them when the form is saved. `beginBookings`
 * supplies the `BookingSetup` for the draft, the switches change it through `toggle` and
 * `choosePlace`, and `saveBookings` receives the same object.
 */
import { observer } from 'mobx-react-lite';

import { DraftForm, FormCard } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { Switch } from '#/ui/fields/switch';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type BookingSetup, describe } from './booking-setup';
import { PvBusinessSettingController } from './pv-business-setting-controller';

/** Settings for what servicemen may do with bookings, and for the places where the business works. */
export const BookingSetupTabItemView = observer(function BookingSetupTabItemView() {
  const settings = find(PvBusinessSettingController);
  const draft = useDraft('booking settings', () => settings.beginBookings(), { edits: true });
  return (
    <DraftForm draft={draft} send={(setup) => settings.saveBookings(setup)} button={t('save_information')}>
      {(setup) => <Fields setup={setup} />}
    </DraftForm>
  );
});

/**
 * The switches show what the setup holds. When `choosePlace` refuses to turn off the last place,
 * its switch therefore stays on.
 */
const Fields = observer(function Fields({ setup }: { setup: BookingSetup }) {
  return (
    <>
      <FormCard title={t('what_servicemen_may_do')}>
        {setup.rows.map((row) => {
          // A locked permission can't be switched, and its note gives the reason in place of the
          // hint.
          const { title, hint, isLocked } = describe(row);
          // Only exactly 1 is shown as on. A row with the value 2 looks off and keeps its 2 until
          // somebody uses the switch, which makes it 1 or 0.
          return (
            <Switch
              key={row.key}
              label={title}
              note={isLocked ? t('platform_decides_this') : hint}
              on={row.value === 1}
              disabled={isLocked}
              onChange={(on) => setup.toggle(row.key, on)}
            />
          );
        })}
      </FormCard>
      {setup.offersPlaces && (
        <FormCard title={t('where_you_serve')} hint={t('service_location_business_setting_hint')}>
          <Switch
            label={t('at_the_customers')}
            note={t('you_go_to_the_customer')}
            on={setup.customerLocation}
            onChange={(on) => setup.choosePlace('customerLocation', on)}
          />
          <Switch
            label={t('at_your_place')}
            note={t('customer_comes_to_you')}
            on={setup.providerLocation}
            onChange={(on) => setup.choosePlace('providerLocation', on)}
          />
        </FormCard>
      )}
    </>
  );
});

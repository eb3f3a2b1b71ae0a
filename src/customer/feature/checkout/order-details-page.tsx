/*
 * Lays out the questions about when and where the work is done, and keeps no state of its own. The
 * controls are handed the checkout or its schedule, and the choice between one visit and several
 * is written back through `updateSelectedServiceType`. Because the component is an observer, it
 * renders again when a value that it read changes, so `schedule.isRepeat` can swap one schedule
 * widget for the other.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { RepeatBookingScheduleWidget } from '#/customer/feature/schedule/repeat-booking-schedule-widget';
import { ServiceSchedule } from '#/customer/feature/schedule/service-schedule';
import { morvaneSession } from '#/shared/session/session';
import { Choice } from '#/ui/fields/choice';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { CheckOutController } from './check-out-controller';
import { CreateAccountWidget } from './create-account-widget';
import { Question } from './question';
import { ServicePlace } from './service-place';
import { ShowVoucher } from './show-voucher';

/** First step of the checkout: time, place and contact person. */
export const OrderDetailsPage = observer(function OrderDetailsPage({
  checkout,
}: {
  checkout: CheckOutController;
}) {
  // Take `isRepeat` and `serviceType` from this object while rendering, as below, since MobX
  // tracks what an observer reads during its render.
  const { schedule } = checkout;
  // Guests get neither the voucher nor the choice of several visits. That choice also needs
  // `repeatBooking` in the configuration, and the hint has the same condition so that it doesn't
  // explain an absent control.
  const { isLoggedIn } = morvaneSession;
  return (
    <div className="grid grid-cols-1 gap-3">
      <Question
        shakes
        title={t('preferable_time')}
        hint={isLoggedIn && configuration().repeatBooking ? t('take_the_service_hint') : undefined}
        missing={checkout.missing === 'schedule'}
      >
        {isLoggedIn && configuration().repeatBooking && (
          <Choice
            hideLabel
            look="row"
            label={t('take_the_service')}
            value={schedule.serviceType}
            onChange={(type) => schedule.updateSelectedServiceType(type)}
            className="mb-2"
            options={[
              { value: 'regular', label: t('only_once') },
              { value: 'repeat', label: t('multiple_times') },
            ]}
          />
        )}
        {schedule.isRepeat ? (
          <RepeatBookingScheduleWidget schedule={schedule} />
        ) : (
          <ServiceSchedule schedule={schedule} provider={find(CartController).preselectedProvider} />
        )}
      </Question>
      <ServicePlace checkout={checkout} />
      {checkout.offersAccount && <CreateAccountWidget checkout={checkout} />}
      {isLoggedIn && <ShowVoucher checkout={checkout} />}
    </div>
  );
});

import { when } from 'mobx';
import { useEffect } from 'react';

import { BookingDetailsController } from '#/customer/feature/booking/booking-details-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { find } from '#/ui/registry';

/** Lets home say what it has to say once it is known who the customer is, and there is something to book. */
export function useDialogs() {
  useEffect(
    () =>
      when(
        () => !!find(UserController).userInfoModel && !!find(ServiceController).allServiceList.items?.length,
        () => void find(BookingDetailsController).manageDialog(),
      ),
    [],
  );
}

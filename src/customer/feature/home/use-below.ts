import { when } from 'mobx';
import { useEffect } from 'react';

import { BookingDetailsController } from '#/customer/feature/booking/booking-details-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { find } from '#/ui/registry';

import { HomeLists } from './home-lists';
import { listsBelow } from './lists-below';

/**
 * Loads what lies below home's first screen. Once it is known who the customer is, and there is something to book, home
 * says what it has to say.
 */
export function useBelow() {
  useEffect(() => {
    void find(HomeLists).goOn(listsBelow);
    return when(
      () => !!find(UserController).userInfoModel && !!find(ServiceController).allServiceList.items?.length,
      () => void find(BookingDetailsController).manageDialog(),
    );
  }, []);
}

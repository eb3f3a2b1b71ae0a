import { when } from 'mobx';
import { useEffect } from 'react';

import { BookingDetailsController } from '#/customer/feature/booking/booking-details-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { useLayer } from '#/ui/layer';
import { find } from '#/ui/registry';
import { untilIdle } from '#/ui/until-idle';

import { HomeLists } from './home-lists';
import { listsBelow } from './lists-below';

const isKnown = () =>
  !!find(UserController).userInfoModel && !!find(ServiceController).allServiceList.items?.length;

/**
 * Loads the lists in the lower sections of the home page. Then opens a dialog if one is due, such as a
 * reminder of an unpaid booking.
 */
export function useBelow() {
  const layer = useLayer();
  useEffect(() => {
    void find(HomeLists).goOn(listsBelow);
    let shows = true;
    const speak = async () => {
      await when(() => layer.isOnTop && isKnown());
      await untilIdle();
      if (!shows) return;
      // The dialog, such as a reminder of an unpaid booking, may only open on the home page. If another page
      // has been opened meanwhile, wait until the home page shows again.
      if (layer.isOnTop) await find(BookingDetailsController).manageDialog();
      else await speak();
    };
    void speak();
    return () => {
      shows = false;
    };
  }, [layer]);
}

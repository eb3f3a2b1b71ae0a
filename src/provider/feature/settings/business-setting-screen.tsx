/*
 * Shows the business settings as three tabs: information, service hours and bookings. The optional
 * tab parameter is handed on as the tab to begin with, so it should be one of the page values
 * below, such as 'hours'. Each tab's view takes no props and gets its own data.
 */
import { observer } from 'mobx-react-lite';

import { Screen } from '#/ui/screen';
import { TabPages } from '#/ui/tabs/tab-pages';
import { t } from '#/ui/texts';

import { BookingSetupTabItemView } from './booking-setup-tab';
import { BusinessInfoTabItemView } from './business-info-tab';
import { ServiceAvailabilityTabItemView } from './service-availability-tab';

export default observer(function BusinessSettingScreen({ tab }: { tab?: string }) {
  return (
    <Screen title={t('business_settings')} bare width={720}>
      <TabPages
        label={t('business_settings')}
        begin={tab}
        className="desktop:mt-6 desktop:*:first:rounded-xl desktop:*:first:border-b-0"
        pages={[
          { value: 'information', label: t('business_information'), view: <BusinessInfoTabItemView /> },
          { value: 'hours', label: t('service_availability'), view: <ServiceAvailabilityTabItemView /> },
          { value: 'bookings', label: t('bookings'), view: <BookingSetupTabItemView /> },
        ]}
      />
    </Screen>
  );
});

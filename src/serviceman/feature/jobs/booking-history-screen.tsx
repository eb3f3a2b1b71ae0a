/*
 * Shows the job lists of the history tabs by handing them to `JobListFrame`.
 */
import { observer } from 'mobx-react-lite';

import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { JobListFrame } from './job-list-frame';
import { historyTabs, SmBookingRequestController } from './sm-booking-request-controller';

export default observer(function BookingHistoryScreen() {
  const jobs = find(SmBookingRequestController);
  return (
    <JobListFrame
      title={t('history')}
      tabs={historyTabs}
      tab={jobs.historyTab}
      onChange={(tab) => {
        // The tab is kept in the shared controller and not in the component, so it is still
        // selected when the screen is opened again.
        jobs.historyTab = tab;
      }}
    />
  );
});

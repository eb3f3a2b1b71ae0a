import { observer } from 'mobx-react-lite';

import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { JobListFrame } from './job-list-frame';
import { SmBookingRequestController, workTabs } from './sm-booking-request-controller';

/** List of the jobs that the serviceman still has to do. */
export default observer(function BookingListScreen() {
  const jobs = find(SmBookingRequestController);
  return (
    <JobListFrame
      title={t('my_jobs')}
      tabs={workTabs}
      tab={jobs.workTab}
      onChange={(tab) => {
        jobs.workTab = tab;
      }}
    />
  );
});

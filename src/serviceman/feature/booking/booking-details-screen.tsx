/*
 * Shows one booking, or one visit of a series, by giving the shared work screen what differs for a
 * serviceman: the provider card, the series tabs and the way on to his jobs. The work object made
 * from the ids supplies the booking. The provider is read from it on each render, so its card
 * appears once there is a booking that has one.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { places } from '#/serviceman/feature/bottom-nav/places';
import { pages } from '#/serviceman/pages';
import { ProviderInfo } from '#/shared/booking/person-card';
import { workBookingFor } from '#/shared/job/work-booking';
import { WorkScreen } from '#/shared/job/work-screen';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { seriesTabs } from './series-tabs';

interface BookingDetailsProps {
  bookingId?: string;
  /** Id of a single visit, if the booking is a series of visits. */
  subBookingId?: string;
  fromPage?: string;
}

export default observer(function BookingDetailsScreen({ fromPage, ...ids }: BookingDetailsProps) {
  // The initialiser runs on the first render only, so the work object stays the same however often
  // the screen renders.
  const [work] = useState(() => workBookingFor(ids));
  const provider = work?.booking?.provider ?? work?.booking?.booking?.provider;
  return (
    <WorkScreen
      work={work}
      fromPage={fromPage}
      last={provider && <ProviderInfo provider={provider} />}
      seriesTabs={seriesTabs()}
      gone="job_not_yours"
      wayOn={{
        label: t('my_jobs'),
        onClick: () => navigator.replaceAll(pages.root({ pageIndex: places.jobs })),
      }}
    />
  );
});

/*
 * Lists up to five jobs from the dashboard's recent bookings, in the order in which they were
 * sent. `jobsIn` first turns each booking into jobs, so a repeated booking can fill several rows,
 * each leading to the page of its visit. If there are none, a single row says so and the link to
 * the history is left out.
 */
import { observer } from 'mobx-react-lite';

import { jobPage, jobsIn } from '#/serviceman/feature/jobs/job';
import { openHistory } from '#/serviceman/feature/jobs/open-jobs';
import { servicesOf } from '#/shared/booking/booking-card';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import { readInstant } from '#/shared/time/read';
import { showTime } from '#/shared/time/show';
import { Row, Rows } from '#/ui/lists/rows';
import { Picture } from '#/ui/pictures/picture';
import { digits, t } from '#/ui/texts';

const most = 5;

/** The jobs that were last given to the serviceman. */
export const RecentActivitySection = observer(function RecentActivitySection({
  bookings = [],
}: {
  bookings: readonly BookingDetailsContent[] | undefined;
}) {
  // The cut comes after the unfolding, because the limit is for rows and not for bookings. Three
  // bookings, one of them with four visits, give 1 + 4 + 1 = 6 jobs, of which five are shown.
  const jobs = bookings.flatMap((booking) => jobsIn(booking)).slice(0, most);
  return (
    <Rows title={t('my_recent_activities')}>
      {jobs.length === 0 && <Row title={t('your_recent_booking_will_appear_here')} />}
      {jobs.map((job) => {
        // The picture is that of the first service, even if the booking has several.
        const { readableId = '', createdAt, bookingStatus, detail = [] } = job.booking;
        return (
          <Row
            key={job.id}
            to={jobPage(job)}
            picture={
              <Picture src={detail[0]?.service?.thumbnailFullPath} alt="" className="size-10 rounded-lg" />
            }
            title={servicesOf(job.booking)}
            note={
              <>
                #{digits(readableId)} · {t('booking_date')}:{' '}
                <span lang="en">{showTime(readInstant(createdAt), 'd MMM, ')}</span>
              </>
            }
            value={<BookingStatusButtonWidget status={bookingStatus} />}
          />
        );
      })}
      {jobs.length > 0 && <Row title={t('see_all')} onClick={() => openHistory()} />}
    </Rows>
  );
});

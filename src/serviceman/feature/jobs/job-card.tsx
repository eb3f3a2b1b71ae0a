/*
 * Shows one job as a booking card that links to the job's own page, which for a visit differs from
 * that of the whole booking. It adds a line saying whether the work is at the provider's or at the
 * customer's.
 */
import { MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { BookingItemCard } from '#/shared/booking/booking-card';
import { placeOf } from '#/shared/booking/service-place';
import { t } from '#/ui/texts';

import { type Job, jobPage } from './job';

export const JobCard = observer(function JobCard({ job }: { job: Job }) {
  const { isAtProvider } = placeOf(job.booking);
  return (
    <BookingItemCard
      booking={job.booking}
      to={jobPage(job)}
      facts={
        <p className="mt-1 flex items-center gap-2">
          <MapPin size={17} aria-hidden className="text-accent shrink-0" />
          <span className="truncate">{t(isAtProvider ? 'provider_location' : 'at_the_customers')}</span>
        </p>
      }
    />
  );
});

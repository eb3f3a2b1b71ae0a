import { ChevronRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { side } from '#/shared/side/side';
import { PageLink } from '#/ui/page-link';
import { digits, t } from '#/ui/texts';

import { showVisit } from './booking-card';
import type { RepeatBooking } from './booking-model';
import { BookingStatusButtonWidget } from './booking-status';
import { PaidChip } from './payment-facts';

interface OccurrenceRowProps {
  occurrence: RepeatBooking;
  /** URL of the page about this visit of a repeated booking; undefined if the page can't be opened yet. */
  to: string | undefined;
  children?: ReactNode;
}

/** Row for one visit of a repeated booking. */
export const OccurrenceRow = observer(function OccurrenceRow({
  occurrence,
  to,
  children,
}: OccurrenceRowProps) {
  const { readableId = '', serviceSchedule, bookingStatus, totalBookingAmount, servicemanId } = occurrence;
  const lacksServiceman = side().role === 'provider' && bookingStatus === 'accepted' && !servicemanId;
  const visit = showVisit(serviceSchedule) || `#${digits(readableId)}`;
  return (
    <li
      className={`border-line flex items-center gap-2 border-t py-3 first:border-0 ${to ? 'card-link' : ''}`}
    >
      <div className="min-w-0 flex-1">
        <p lang="en" dir="ltr" className="text-start font-medium">
          {to ? (
            <PageLink to={to} className="card-cover">
              {visit}
            </PageLink>
          ) : (
            visit
          )}
        </p>
        <p className="text-small text-hint">
          #{digits(readableId)} · <span dir="ltr">{PriceConverter.exactly(totalBookingAmount)}</span>
          {to && lacksServiceman && ` · ${t('no_serviceman_yet')}`}
        </p>
        <p className="mt-1.5 flex flex-wrap gap-1.5">
          {/* Visits that can't be opened yet show no status, because all of them are still to come. */}
          {to && <BookingStatusButtonWidget status={bookingStatus} />}
          <PaidChip booking={occurrence} />
        </p>
      </div>
      {children ? (
        <div className="relative z-1 -me-2.5">{children}</div>
      ) : (
        to && <ChevronRight size={18} aria-hidden className="text-hint/70 shrink-0" />
      )}
    </li>
  );
});

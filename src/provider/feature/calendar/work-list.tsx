import { observer } from 'mobx-react-lite';

import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import { LateMark } from '#/shared/booking/late-mark';
import type { CrmCalendarItem } from '#/shared/crm/crm-models';
import { CrmStatus } from '#/shared/crm/crm-status';
import { showTime } from '#/shared/time/show';
import { PageLink } from '#/ui/page-link';
import { digits, t } from '#/ui/texts';

import { calendarPage, isBooking } from './calendar-item';

interface WorkListProps {
  items: readonly CrmCalendarItem[];
  /** Text to show if the list is empty. */
  nothing: string;
  colorOf?: (item: CrmCalendarItem) => string;
  /** Whether to show a warning at work that should have started by now. */
  warns?: boolean;
}

/** List of the bookings and jobs of one day. */
export const WorkList = ({ items, nothing, colorOf, warns = false }: WorkListProps) =>
  items.length > 0 ? (
    <ul>
      {items.map((item) => (
        <WorkRow key={item.id} item={item} color={colorOf?.(item)} warns={warns} />
      ))}
    </ul>
  ) : (
    <p className="text-hint px-4 pb-4">{nothing}</p>
  );

export const notStarted = ['pending', 'accepted', 'processing'];

/** Row of one booking or job, with time, title, customer and serviceman. */
const WorkRow = observer(function WorkRow({
  item,
  color,
  warns,
}: {
  item: CrmCalendarItem;
  color: string | undefined;
  warns: boolean;
}) {
  const { title = '', customerName, servicemanName, status = '', scheduledAt } = item;
  // Show that a serviceman is missing only before the job starts. If it has started without one, the provider
  // does the job personally.
  const who = servicemanName ?? (notStarted.includes(status) && t('no_serviceman_yet'));
  return (
    <li className="border-line not-last:border-b">
      <PageLink
        to={calendarPage(item)}
        className="hover:bg-hover flex min-h-16 items-center gap-3 px-4 py-2.5 outline-offset-[-2px]"
      >
        {color && (
          <span aria-hidden className="h-9 w-1 shrink-0 rounded-full" style={{ background: color }} />
        )}
        <span className="flex min-w-0 flex-1 flex-wrap items-center gap-x-3 gap-y-1">
          <b lang="en" dir="ltr" className="text-small w-[4.6em] shrink-0">
            {showTime(scheduledAt)}
          </b>
          <span className="large-letters:*:first:basis-full flex min-w-0 flex-1 basis-[5.5rem] flex-wrap items-center gap-x-3 gap-y-1">
            <span className="min-w-0 flex-1 basis-[5.5rem]">
              <span className="line-clamp-2 leading-snug font-medium">{digits(title)}</span>
              <span className="text-hint text-small block">
                {[customerName, who].filter(Boolean).join(' · ')}
              </span>
              {warns && notStarted.includes(status) && <LateMark due={scheduledAt} />}
            </span>
            {isBooking(item) ? <BookingStatusButtonWidget status={status} /> : <CrmStatus status={status} />}
          </span>
        </span>
      </PageLink>
    </li>
  );
});

import { PvApiClient } from '#/provider/api/api-client';
import { pages } from '#/provider/pages';
import { ask } from '#/shared/api/ask';
import { withQuery } from '#/shared/api/path';
import { many, type Of, record, text } from '#/shared/records/record';
import { readCrmTime } from '#/shared/time/read';
import { writeDay } from '#/shared/time/write';
import { find } from '#/ui/registry';

/** A piece of work in the provider's calendar. */
export const PvCrmCalendarItem = record({
  id: text,
  title: text,
  /** "marketplace_booking", or "crm_job" for what the provider has entered. */
  kind: text,
  customerName: text,
  status: text,
  servicemanName: text,
  /** On the CRM's clock. */
  scheduledAt: text,
});
export type PvCrmCalendarItem = Of<typeof PvCrmCalendarItem>;

/** The provider's bookings from one day to another, the earliest first; canceled ones are no work. */
export function askForBookings(from: Date, to: Date) {
  const address = withQuery('/api/v1/provider/crm/jobs/calendar', { from: writeDay(from), to: writeDay(to) });
  return ask(find(PvApiClient).getData(address), (content) =>
    many(PvCrmCalendarItem)
      .read(content)
      ?.filter(({ kind, status }) => kind === 'marketplace_booking' && status !== 'canceled')
      .toSorted((one, other) => startOf(one) - startOf(other)),
  );
}

const startOf = ({ scheduledAt }: PvCrmCalendarItem) => readCrmTime(scheduledAt)?.getTime() ?? 0;

export const calendarPage = ({ id }: PvCrmCalendarItem) =>
  pages.bookingDetails({ bookingId: id, fromPage: 'crm_calendar' });

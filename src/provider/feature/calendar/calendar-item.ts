import { PvCrmRepo } from '#/provider/feature/crm/pv-crm-repo';
import { pages } from '#/provider/pages';
import { ask } from '#/shared/api/ask';
import { CrmCalendarItem } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { writeDay } from '#/shared/time/write';
import { find } from '#/ui/registry';

export const isBooking = ({ kind }: CrmCalendarItem) => kind === 'marketplace_booking';

/**
 * Loads the provider's bookings and CRM jobs between two days, sorted by time. Those for which `counts`
 * returns false are left out.
 */
export const askForWork = (from: Date, to: Date, counts: (item: CrmCalendarItem) => boolean = () => true) =>
  ask(find(PvCrmRepo).getCalendar(writeDay(from), writeDay(to)), (content) =>
    many(CrmCalendarItem)
      .read(content)
      ?.filter((item) => item.scheduledAt && counts(item))
      .toSorted((one, other) => Number(one.scheduledAt) - Number(other.scheduledAt)),
  );

/** Loads the bookings between two days, without canceled ones. */
export const askForBookings = (from: Date, to: Date) =>
  askForWork(from, to, (item) => isBooking(item) && item.status !== 'canceled');

export const calendarPage = (item: CrmCalendarItem) =>
  isBooking(item)
    ? pages.bookingDetails({ bookingId: item.id, fromPage: 'crm_calendar' })
    : pages.crmJob({ id: item.id ?? '' });

/*
 * Draws the events from historyOf as a vertical timeline, in the order they arrive. An event's
 * kind picks its icon and, together with the status and the type of user, its sentence. A visit's
 * new time is read as a wall-clock time, but the moment of the change as an instant, so the two
 * readers can't be swapped.
 */
import { CalendarClock, Check, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { side } from '#/shared/side/side';
import { readInstant, readWallClock } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { t, type TextKey, translate } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { type BookingEvent, historyOf } from './history';

/**
 * Needs an entry for each kind of BookingEvent, as the icon is rendered without a fallback.
 */
const icons = { placed: Plus, status: Check, schedule: CalendarClock };

/** Timeline of a booking, beginning with the order. */
export const HistoryStatus = observer(function HistoryStatus({
  booking,
}: {
  booking: BookingDetailsContent;
}) {
  return (
    <ol>
      {historyOf(booking).map((event, index) => {
        const Icon = icons[event.kind];
        return (
          // The order of the list never changes, so the index can be the key.
          // oxlint-disable-next-line react/no-array-index-key
          <li key={index} className="group flex gap-4">
            <span className="flex flex-col items-center">
              <span className="bg-filled text-on-primary grid size-[30px] shrink-0 place-items-center rounded-full">
                <Icon size={16} aria-hidden />
              </span>
              <span className="bg-filled w-0.5 flex-1 group-last:hidden" />
            </span>
            <div className="min-w-0 flex-1 pt-1 pb-6 group-last:pb-0">
              <p className="font-medium">{sentence(event)}</p>
              {event.schedule && (
                <p lang="en" dir="ltr" className="text-start">
                  {showDayAndTime(readWallClock(event.schedule))}
                </p>
              )}
              {event.name && <p className="text-hint">{event.name}</p>}
              <p lang="en" dir="ltr" className="text-small text-hint text-start">
                {showDayAndTime(readInstant(event.at))}
              </p>
            </div>
          </li>
        );
      })}
    </ol>
  );
});

/**
 * A status that has no entry here gets the general text "by_changed".
 */
const deeds: Partial<Record<string, TextKey>> = {
  pending: 'by_set_pending',
  accepted: 'by_accepted',
  ongoing: 'by_started',
  completed: 'by_completed',
  canceled: 'by_canceled',
};

function sentence({ kind, status, userType = '' }: BookingEvent) {
  // Just customers are addressed as "you", and only on their own side; others are named by their
  // type.
  const isOwn = userType === 'customer' && side().userType === userType;
  const user = isOwn ? t('you') : userType ? translate(userType) : t('somebody');
  // These two kinds carry no status, so they must return before the lookup below, which would give
  // them "by_changed".
  if (kind === 'placed') return t('by_booked', { user });
  if (kind === 'schedule') return t('by_moved', { user });
  // Has to come before the lookup, which would otherwise word a customer's acceptance like a
  // provider's.
  if (status === 'accepted' && userType === 'customer') return t('by_took_offer', { user });
  return t(deeds[status ?? ''] ?? 'by_changed', { user });
}

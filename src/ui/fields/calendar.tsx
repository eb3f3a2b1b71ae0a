import { type Touch, type TouchEvent, useRef } from 'react';

import { Fetched } from '#/ui/fetched';
import { LoadingView } from '#/ui/status/status-views';

import type { CalendarProps } from './calendar-view';

export type { CalendarProps, DateRange } from './calendar-view';

const view = () => import('./calendar-view');

/** Distance that a finger has to move sideways to change the month, in px. */
const swipeDistance = 50;

/** A calendar in which the user chooses a day, several days or a range. */
export function Calendar(props: CalendarProps) {
  const start = useRef<Touch>(undefined);
  const end = ({ changedTouches, currentTarget }: TouchEvent<HTMLElement>) => {
    const touch = changedTouches[0];
    if (!touch || !start.current) return;
    const across = touch.clientX - start.current.clientX;
    const down = touch.clientY - start.current.clientY;
    if (Math.abs(across) < Math.max(swipeDistance, 2 * Math.abs(down))) return;
    const arrow = across < 0 ? '.rdp-button_next' : '.rdp-button_previous';
    currentTarget.querySelector<HTMLElement>(arrow)?.click();
  };
  return (
    <div
      className="touch-pan-y"
      onTouchStart={({ touches }) => {
        start.current = touches.length === 1 ? touches[0] : undefined;
      }}
      onTouchEnd={end}
    >
      <Fetched load={view} values={props} waiting={<Waiting />} />
    </div>
  );
}

/** Placeholder until the calendar has loaded, as high as the calendar. */
function Waiting() {
  return (
    <div className="flex h-[356px]">
      <LoadingView />
    </div>
  );
}

import type { CalendarProps } from './calendar-view';
import { Fetched } from './fetched';
import { LoadingView } from './status-views';

export type { CalendarProps, DateRange } from './calendar-view';

const view = () => import('./calendar-view');

/** A month to choose a day, several days or a range from. */
export function Calendar(props: CalendarProps) {
  return <Fetched load={view} values={props} waiting={<Waiting />} />;
}

/** As high as the month that takes its place. */
function Waiting() {
  return (
    <div className="flex h-[356px]">
      <LoadingView />
    </div>
  );
}

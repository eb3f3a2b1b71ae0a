/*
 * Shows what is known about the point under a map's pin: its address, grey lines while that is
 * awaited, or the reason why the point can't be picked. The components read this from the status
 * and place of one `MapPoint`, and leave it to the point to try again after a failure. The footer
 * joins the summary with a button that passes the place on.
 */
import { MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { MapPoint, PlaceInZone } from '#/shared/place/map-point';
import { Button } from '#/ui/button';
import { Skeleton } from '#/ui/status/skeleton';
import { t, type TextKey } from '#/ui/texts';
import { word } from '#/ui/words';

/**
 * A status without an entry, such as "ready" or "moving", shows no message.
 */
const problems: Partial<Record<MapPoint['status'], TextKey>> = {
  empty: 'choose_your_place',
  failed: 'zone_not_checked',
  outside: 'service_not_available_in_this_area',
  otherZone: 'this_service_not_available',
};

/** Message that says why the point under the pin can't be picked, if there is a reason. */
export const PointProblem = observer(function PointProblem({ point }: { point: MapPoint }) {
  const problem = problems[point.status];
  // The status element stays on the page even when empty, because screen readers reliably announce
  // only changes inside a live region that already exists.
  return (
    <div role="status">
      {problem && (
        <p className={`pb-2 ${point.status === 'empty' ? 'text-hint' : 'text-danger'}`}>
          {t(problem)}{' '}
          {point.status === 'failed' && (
            <button
              type="button"
              className="link -my-3 px-1 py-3 font-medium"
              onClick={() => void point.retry()}
            >
              {word('try_again')}
            </button>
          )}
        </p>
      )}
    </div>
  );
});

interface PointFootProps {
  point: MapPoint;
  button: string;
  onPick: (place: PlaceInZone) => void;
}

/** Footer of a map: the address under the pin, and the button that picks it. */
export const PointFoot = observer(function PointFoot({ point, button, onPick }: PointFootProps) {
  // Picking needs both the status "ready", which enables the button, and a place, which `onPick`
  // receives.
  return (
    <div className="bg-card border-line tablet:flex-row tablet:items-center flex flex-col gap-3 border-t p-4 pb-[calc(var(--safe-bottom)+16px)]">
      <div className="min-w-0 flex-1">
        <PointSummary point={point} />
      </div>
      <Button
        className="tablet:min-w-72"
        disabled={point.status !== 'ready'}
        onClick={() => point.place && onPick(point.place)}
      >
        {button}
      </Button>
    </div>
  );
});

/**
 * Status and place are looked at separately: the status decides on the grey lines, the place on
 * the address. A place without an address gets a text saying that the location is unknown.
 */
const PointSummary = observer(function PointSummary({ point }: { point: MapPoint }) {
  const { status, place } = point;
  const waits = status === 'moving' || status === 'locating';
  return (
    <div className="flex min-h-12 items-center gap-3">
      <MapPin size={22} className="text-accent shrink-0" aria-hidden />
      <div className="min-w-0 flex-1">
        {waits && (
          <>
            <Skeleton className="mb-2 h-3.5 w-4/5" />
            <Skeleton className="h-3.5 w-2/5" />
          </>
        )}
        <p role="status" className="line-clamp-3 wrap-anywhere">
          {place && (place.address ?? t('unknown_location_found'))}
        </p>
        <PointProblem point={point} />
      </div>
    </div>
  );
});

/*
 * Draws one button for each entry in `work.steps` and sends the chosen status to the server. The
 * request is handed to `work.change`, and the buttons follow `work.steps` whenever that changes,
 * since the component is an observer.
 */
import { observer } from 'mobx-react-lite';

import { path } from '#/shared/api/path';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import type { WorkBooking } from './work-booking';

/** Moves a booking on. Shows nothing where there is no next step. */
export const StatusBar = observer(function StatusBar({ work }: { work: WorkBooking }) {
  if (work.steps.length === 0) return null;
  const go = (status: string) => {
    // One visit of a repeated booking has its own endpoint, and `work.id` must belong to the same
    // kind.
    const address = work.kind === 'occurrence' ? 'single-repeat-status-update' : 'status-update';
    const fields = { booking_status: status, _method: 'put', booking_otp: '' };
    const request = side()
      .client()
      .postMultipartData(`${side().api}/booking/${address}${path`/${work.id}`}`, fields);
    void work.change(request, 'status_update_success_200');
  };
  return (
    <div className="flex gap-2.5 *:flex-1">
      {work.steps.map((status, place) => (
        <Button key={status} look={place === 0 ? 'filled' : 'outlined'} onClick={() => go(status)}>
          {t(status)}
        </Button>
      ))}
    </div>
  );
});

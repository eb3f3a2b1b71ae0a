/*
 * Lists a booking's extras as a card, and renders nothing for other kinds of work or an empty
 * list.
 */
import { observer } from 'mobx-react-lite';

import { ExtraLine } from '#/shared/booking/extra-line';
import { t } from '#/ui/texts';

import type { WorkBooking } from './work-booking';

/** What was needed beside the booked services. Only a booking alone has extras. */
export const ExtrasSection = observer(function ExtrasSection({ work }: { work: WorkBooking }) {
  // A booking that isn't there yet and one without `extras` both end up as an empty list, so the
  // check below covers them.
  const { extras = [] } = work.booking ?? {};
  if (work.kind !== 'regular' || extras.length === 0) return null;
  return (
    <section className="card p-4">
      <h2 className="text-large mb-3 font-bold">{t('extras_title')}</h2>
      <ul>
        {extras.map((extra) => (
          <ExtraLine key={extra.id} extra={extra} />
        ))}
      </ul>
    </section>
  );
});

/*
 * Lists the extras of a booking and links them to the two things that can be done here:
 * `openAddExtraSheet` to request more, and `askToCancel` to withdraw one. What is offered depends
 * on the status of the booking, the status of each extra and the role of the signed-in side. The
 * card follows `work.booking`, so a reloaded booking shows up without further steps.
 */
import { Plus, Wrench, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { ExtraLine, extraTitle } from '#/shared/booking/extra-line';
import { type BookingExtra, extrasOf, isPending } from '#/shared/booking/extra-model';
import { PriceConverter } from '#/shared/money/price-converter';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

import { openAddExtraSheet } from './add-extra-sheet';
import { cancelExtra } from './extras-form';
import type { WorkBooking } from './work-booking';

/** Card with the extra work of a job, and a button to request more. Repeated bookings have no extra work. */
export const ExtrasSection = observer(function ExtrasSection({ work }: { work: WorkBooking }) {
  const { bookingStatus } = work.booking ?? {};
  const extras = extrasOf(work.booking);
  // More work can be requested while the booking is accepted or ongoing. Without a booking the
  // status is undefined, and the button is left out.
  const mayAdd = bookingStatus === 'accepted' || bookingStatus === 'ongoing';
  // A completed booking with two extras still shows them, but without the button. With no extras
  // it shows no card, while an ongoing one shows the hint and the button.
  if (work.kind !== 'regular' || (extras.length === 0 && !mayAdd)) return null;
  return (
    <section className="card p-4">
      <h2 className="text-large flex items-center gap-2 font-bold">
        <Wrench size={20} aria-hidden className="text-accent" />
        {t('extras_title')}
      </h2>
      {extras.length === 0 && <p className="text-hint mt-0.5">{t('extras_empty_hint')}</p>}
      <ul className="mt-3">
        {extras.map((extra) => (
          <ExtraLine key={extra.id} extra={extra}>
            {isPending(extra) && side().role === 'provider' && (
              <div className="flex justify-end">
                <Button
                  small
                  look="plain"
                  className="!text-danger -me-2 -mb-2"
                  icon={<X size={17} aria-hidden />}
                  onClick={() => askToCancel(work, extra)}
                >
                  {t('extra_cancel')}
                </Button>
              </div>
            )}
          </ExtraLine>
        ))}
      </ul>
      {mayAdd && (
        <Button
          wide
          look="outlined"
          className="mt-3"
          icon={<Plus size={19} aria-hidden />}
          onClick={() => openAddExtraSheet(work)}
        >
          {t('add_extra')}
        </Button>
      )}
    </section>
  );
});

/**
 * Names the extra and its total in the question, so the user sees which request gets withdrawn. It
 * is offered to providers for pending extras.
 */
const askToCancel = (work: WorkBooking, extra: BookingExtra) =>
  confirm({
    title: t('extra_cancel_q'),
    description: `${extraTitle(extra)} = ${PriceConverter.exactly(extra.total)}`,
    yes: t('extra_cancel'),
    danger: true,
    // Returns nothing, since `false` would keep the dialog open. It has to close even if cancelling fails:
    // the customer may have answered meanwhile.
    run: async () => {
      await cancelExtra(work, extra);
    },
  });

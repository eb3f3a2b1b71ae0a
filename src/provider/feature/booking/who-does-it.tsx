/*
 * Shows who does a job, and leads to the assignment of a serviceman. The booking's status and the
 * presence of a serviceman's user decide between a card with that person, a card that asks for an
 * assignment, and nothing at all. Both buttons open the same assignment for `work`.
 */
import { UserPlus, UserRoundCog } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { openAssignment } from '#/provider/feature/servicemen/assign-serviceman';
import { ServiceManInfo } from '#/shared/booking/person-card';
import type { WorkBooking } from '#/shared/job/work-booking';
import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

/** The serviceman of a job, with a button to assign or to replace him. */
export const WhoDoesIt = observer(function WhoDoesIt({ work }: { work: WorkBooking }) {
  const { bookingStatus = 'pending', serviceman } = work.booking ?? {};
  if (bookingStatus === 'pending') return null;
  // The person stays visible in every status except pending, but can be replaced only while the
  // job is accepted or ongoing. For a completed job the card has no button.
  if (serviceman?.user) {
    const isOpen = bookingStatus === 'accepted' || bookingStatus === 'ongoing';
    return (
      <ServiceManInfo user={serviceman.user}>
        {work.lacksServiceman && (
          <p className="bg-warning/16 mt-4 rounded-[10px] px-3.5 py-2.5">{t('he_does_not_work_now')}</p>
        )}
        {isOpen && (
          <Button
            wide
            look={work.lacksServiceman ? 'filled' : 'outlined'}
            className="mt-4"
            icon={<UserRoundCog size={18} aria-hidden />}
            onClick={() => openAssignment(work)}
          >
            {t('send_somebody_else')}
          </Button>
        )}
      </ServiceManInfo>
    );
  }
  // With nobody assigned, only an accepted job asks for somebody. An ongoing or completed one
  // shows nothing.
  if (bookingStatus !== 'accepted') return null;
  return (
    <section className="card p-4">
      <h2 className="text-large font-bold">{t('provider-serviceman')}</h2>
      <p className="text-hint">{t('nobody_assigned')}</p>
      <Button
        wide
        className="mt-4"
        icon={<UserPlus size={18} aria-hidden />}
        onClick={() => openAssignment(work)}
      >
        {t('Assign_service_man')}
      </Button>
    </section>
  );
});

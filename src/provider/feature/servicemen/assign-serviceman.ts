/*
 * Assigns a serviceman to a job: the provider picks one from the list, confirms, and the request
 * is sent. `agree` decides whether the list closes, and `assignServiceman` makes the change and
 * tells how to verify it.
 */
import { Images } from '#/provider/images';
import { change } from '#/shared/api/change';
import { changeOnYes } from '#/shared/api/change-on-yes';
import type { WorkBooking } from '#/shared/job/work-booking';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { chooseServiceman } from './choose-serviceman';
import { PvServicemanRepo } from './pv-serviceman-repo';
import { nameOf, type ServicemanModel } from './serviceman-model';

/** Lets the provider choose a serviceman for a job, or replace him. */
export const openAssignment = (work: WorkBooking) =>
  chooseServiceman({
    current: work.booking?.serviceman?.id,
    async agree(serviceman) {
      const outcome = await changeOnYes({
        picture: Images.serviceManImage,
        title: t('are_you_want_to_assign', { name: nameOf(serviceman) }),
        run: () => assignServiceman(work, serviceman),
      });
      // Load the job again after a failure, so that `isOpen` below judges its present status.
      if (outcome === false) await work.load();
      // Also close the list if the job has ended meanwhile, because nobody can be assigned any more.
      return outcome || !isOpen(work);
    },
  });

/**
 * A job whose booking isn't loaded counts as not open.
 */
const isOpen = ({ booking }: WorkBooking) => ['accepted', 'ongoing'].includes(booking?.bookingStatus ?? '');

export function assignServiceman(work: WorkBooking, serviceman: ServicemanModel) {
  const { id } = serviceman;
  // Read before the request, because afterwards the job may already have the new serviceman.
  const isAnother = work.booking?.serviceman !== undefined;
  const type = work.kind === 'occurrence' ? 'repeat' : 'regular';
  return change(find(PvServicemanRepo).assignServiceman(work.id, type, id), {
    codes: ['serviceman_assign_success_200'],
    about: work.about,
    subject: `serviceman of ${work.id}`,
    // Compares ids, so a job that has a different serviceman by now doesn't count as done.
    isDone: () => work.isNow((now) => now.serviceman?.id === id),
    doneText: t(isAnother ? 'service_man_re_assigned_successfully' : 'service_man_assigned_successfully'),
    lostText: t('serviceman_not_sent', { name: nameOf(serviceman) }),
  });
}

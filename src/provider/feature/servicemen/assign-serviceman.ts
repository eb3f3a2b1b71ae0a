import { Images } from '#/provider/images';
import { oneAtATime } from '#/shared/form/one-at-a-time';
import type { WorkBooking } from '#/shared/job/work-booking';
import { confirm } from '#/ui/confirm';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { chooseServiceman } from './choose-serviceman';
import { PvServicemanRepo } from './pv-serviceman-repo';
import { nameOf, type ServicemanModel } from './serviceman-model';

/** Sends somebody to a job, or somebody else than before. */
export const openAssignment = oneAtATime((work: WorkBooking) =>
  chooseServiceman({
    current: work.booking?.serviceman?.id,
    agree: (serviceman) =>
      confirm({
        picture: Images.serviceManImage,
        title: t('are_you_want_to_assign', { name: nameOf(serviceman) }),
        run: () => assignServiceman(work, serviceman),
      }),
  }),
);

export async function assignServiceman(work: WorkBooking, { id }: Pick<ServicemanModel, 'id'>) {
  const isAnother = work.booking?.serviceman !== undefined;
  const type = work.kind === 'occurrence' ? 'repeat' : 'regular';
  const request = find(PvServicemanRepo).assignServiceman(work.id, type, id);
  if (!(await work.change(request, 'serviceman_assign_success_200'))) return;
  const told = isAnother ? 'service_man_re_assigned_successfully' : 'service_man_assigned_successfully';
  showMessage(t(told), { type: 'success', toast: true });
}

import { atStart } from '#/platform/process';
import { Images } from '#/provider/images';
import { confirm } from '#/ui/confirm';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvBookingDetailsController } from './pv-booking-details-controller';

let asked: Set<string>;
atStart(() => {
  asked = new Set();
});

/** Asks once at a time about each booking, however often its button is tapped. */
async function askAbout(key: string, question: Parameters<typeof confirm>[0]) {
  if (asked.has(key)) return false;
  asked.add(key);
  let isDone = false;
  const run = async () => {
    isDone = Boolean(await question.run?.());
  };
  await confirm({ ...question, run, dismissible: false });
  asked.delete(key);
  return isDone;
}

export const PvAcceptBookingDialog = {
  /** Takes a booking once the provider has said yes, and then opens a page, if one is given. */
  async show(id: string, { opens }: { opens?: string } = {}) {
    const isAccepted = await askAbout(`accept-${id}`, {
      picture: Images.serviceManImage,
      title: t('want_accept_this_booking?'),
      description: t('accept_booking_hint_text'),
      yes: t('accept'),
      run: () => find(PvBookingDetailsController).acceptBookingRequest(id),
    });
    if (isAccepted && opens) navigator.to(opens);
  },
};

export const PvIgnoreBookingDialog = {
  /** Leaves a booking to others once the provider has said yes. True when that is done. */
  show: (id: string) =>
    askAbout(`ignore-${id}`, {
      picture: Images.warning,
      title: t('are_you_sure_to_ignore_the_booking_request'),
      description: t('once_you_ignore_the_request'),
      yes: t('ignore'),
      danger: true,
      run: () => find(PvBookingDetailsController).ignoreBookingRequest(id),
    }),
};

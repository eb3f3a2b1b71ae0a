import { Pencil, Trash2, UserRoundCheck, UserRoundX } from 'lucide-react';

import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { oneAtATime } from '#/shared/form/one-at-a-time';
import { confirm } from '#/ui/confirm';
import { showMenu } from '#/ui/menu';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvServicemanSetupController } from './pv-serviceman-setup-controller';
import { nameOf, type ServicemanModel } from './serviceman-model';

/** Whether the provider's plan lets the team be changed; says so itself when not. */
const mayChange = () => find(PvBusinessSubscriptionController).openTrialEndBottomSheet();

export const addServiceman = () => {
  if (mayChange()) navigator.to(pages.addServiceman({}));
};

const switchStatus = oneAtATime((id: string, isActive: boolean) =>
  find(PvServicemanSetupController).changeServicemanStatus(id, isActive),
);

interface MenuOptions {
  beside: Element;
  /** Called once he is no longer of the team. */
  onDeleted?: () => void;
}

/** Offers what a provider can do about somebody of the team. */
export function manageServiceman(serviceman: ServicemanModel, { beside, onDeleted }: MenuOptions) {
  if (!mayChange()) return;
  const { id, user } = serviceman;
  const isActive = user.isActive === true;
  const Switch = isActive ? UserRoundX : UserRoundCheck;
  void showMenu(
    [
      {
        label: t('edit'),
        icon: <Pencil size={20} aria-hidden />,
        onClick: () => navigator.to(pages.addServiceman({ id })),
      },
      {
        label: t(isActive ? 'make_inactive' : 'make_active'),
        icon: <Switch size={20} aria-hidden />,
        onClick: () => switchStatus(id, !isActive),
      },
      {
        label: t('delete'),
        icon: <Trash2 size={20} aria-hidden />,
        danger: true,
        onClick: async () => {
          if (await askToDelete(id)) onDeleted?.();
        },
      },
    ],
    { title: nameOf(serviceman), beside },
  );
}

async function askToDelete(id: string) {
  let isDone = false;
  await confirm({
    picture: Images.serviceManImage,
    title: t('delete_this_service_man'),
    description: t('this_operation_cannot_be_undone'),
    yes: t('delete'),
    danger: true,
    run: async () => {
      isDone = await find(PvServicemanSetupController).deleteServiceman(id);
    },
  });
  return isDone;
}

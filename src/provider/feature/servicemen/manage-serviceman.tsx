/*
 * Offers the actions on one serviceman, and the way to add a new one. All of them depend on the
 * provider's plan: the menu asks `mayChange` once before it opens, so its actions don't ask again,
 * while `addServiceman` asks for itself. The changes go through the setup controller, and those
 * that take a serviceman off work or out of the team need a confirmation first.
 */
import { Pencil, Trash2, UserRoundCheck, UserRoundX } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { whenDone } from '#/shared/api/change';
import { changeOnYes } from '#/shared/api/change-on-yes';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { MenuButton } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvServicemanSetupController } from './pv-serviceman-setup-controller';
import { nameOf, type ServicemanModel } from './serviceman-model';

/**
 * Returns whether the provider's plan is active, which is needed to change the team. If not, a sheet says so.
 */
const mayChange = () => find(PvBusinessSubscriptionController).openTrialEndBottomSheet();

export const addServiceman = () => {
  if (mayChange()) navigator.to(pages.addServiceman({}));
};

interface ManageProps {
  serviceman: ServicemanModel;
  className?: string;
  onDeleted?: () => void;
}

/** Menu to edit, deactivate or remove a serviceman. */
export const ManageServiceman = observer(function ManageServiceman({
  serviceman,
  className = '',
  onDeleted,
}: ManageProps) {
  const team = find(PvServicemanSetupController);
  const { id, user } = serviceman;
  // An unknown status counts as inactive, so the menu then offers to activate him.
  const isActive = user.isActive === true;
  const Switch = isActive ? UserRoundX : UserRoundCheck;
  const askToSwitchOff = () =>
    confirm({
      picture: Images.serviceManImage,
      title: t('switch_off_serviceman', { name: nameOf(serviceman) }),
      description: `${t('he_cannot_sign_in_meanwhile')} ${t('his_open_jobs_need_others')}`,
      yes: t('make_inactive'),
      // Passes the wanted status, although the request only toggles. The controller loads the
      // current status first and sends nothing if it already matches.
      run: () => team.changeServicemanStatus(id, false),
    });
  const askToDelete = () =>
    changeOnYes({
      picture: Images.serviceManImage,
      title: t('delete_this_service_man', { name: nameOf(serviceman) }),
      description: `${t('this_operation_cannot_be_undone')} ${t('his_open_jobs_need_others')}`,
      yes: t('remove_from_team'),
      danger: true,
      run: () => team.deleteServiceman(id),
    });
  return (
    <MenuButton
      label={nameOf(serviceman)}
      className={`icon-button size-11 ${className}`}
      mayOpen={mayChange}
      actions={[
        {
          label: t('edit'),
          icon: <Pencil size={20} aria-hidden />,
          onClick: () => navigator.to(pages.addServiceman({ id })),
        },
        {
          label: t(isActive ? 'make_inactive' : 'make_active'),
          icon: <Switch size={20} aria-hidden />,
          // Only switching off asks first, because he then can't sign in and his open jobs need
          // others. Switching on is sent at once.
          onClick: () => (isActive ? askToSwitchOff() : team.changeServicemanStatus(id, true)),
        },
        {
          label: t('remove_from_team'),
          icon: <Trash2 size={20} aria-hidden />,
          danger: true,
          // `onDeleted` runs only once the deletion is done, not when the provider declines or the
          // request fails.
          onClick: () => whenDone(askToDelete(), () => onDeleted?.()),
        },
      ]}
    />
  );
});

/*
 * Opens a welcome sheet if the auth controller's flag asks for it, and toggles that flag when the
 * customer confirms.
 */
import { observer } from 'mobx-react-lite';

import { AuthController } from '#/customer/feature/auth/auth-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Welcomes a customer who was invited by a friend, once, and only while the home page is on top. */
export function openReferWelcome() {
  const top = navigator.layers.at(-1);
  const isHome = pages.home.in(navigator.address) ?? pages.root.in(navigator.address);
  // The top layer must be a page, so the sheet doesn't open over a dialog or another sheet. The
  // flag is checked last, after the address and the layer.
  if (!isHome || top?.kind !== 'page' || !find(AuthController).getIsShowReferralBottomSheet()) return;
  navigator.sheet(<ReferWelcomeDialog />, {
    title: t('welcome_to', { name: 'Morvane' }),
    icon: <img src={Images.welcomeIcon} alt="" className="h-32" />,
    dismissible: false,
    width: 600,
  });
}

const ReferWelcomeDialog = observer(function ReferWelcomeDialog() {
  const layer = useLayer();
  // The sheet is not dismissible, so closing is left to this button, which keeps the toggle and
  // the closing together.
  const close = () => {
    find(AuthController).toggleReferralBottomSheetShow();
    layer.close();
  };
  return (
    <div className="flex flex-col items-center gap-6 px-8 pt-2 pb-8 text-center">
      <p className="text-hint text-pretty">{t('welcome_message_for_refer')}</p>
      <Button className="min-w-36" onClick={close}>
        {t('okay')}
      </Button>
    </div>
  );
});

/*
 * Shows a sheet that thanks the user after a suggestion. `thank` can be called from outside a
 * component, because it hands the sheet to the navigator.
 */
import { observer } from 'mobx-react-lite';

import { SharedImages } from '#/shared/images/pictures';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

const WelcomeBottomSheet = observer(function WelcomeBottomSheet() {
  // The sheet's own layer, so that the button closes this sheet without knowing who opened it.
  const layer = useLayer();
  return (
    <div className="flex flex-col gap-5 px-5 pt-2 pb-5 text-center">
      <p className="text-hint text-balance">{t('welcome_message_for_suggest_service')}</p>
      <Button wide onClick={() => layer.close()}>
        {t('okay')}
      </Button>
    </div>
  );
});

/** Thanks the user for a suggestion, and says where the answer will appear. */
export const thank = () =>
  navigator.sheet(<WelcomeBottomSheet />, {
    title: t('thank_you_for_your_suggestion'),
    picture: SharedImages.suggestServiceIcon,
  });

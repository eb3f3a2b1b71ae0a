/*
 * Congratulates a new pro member, in a dialog on wide windows and in a sheet on others. Both show
 * the same widget, which closes whichever of the two it sits in.
 */
import { X } from 'lucide-react';

import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { Images } from '../util/images';

export const SubscriptionHelper = {
  /** Welcomes the customer who has just become a pro member. */
  showSuccessDialog() {
    // The title is hidden because the widget writes the same words itself.
    const options = { title: t('you_are_now_a_pro_member'), hideTitle: true };
    const view = <SubscriptionSuccessWidget />;
    return layout.isDesktop
      ? navigator.dialog(view, { ...options, width: 450 })
      : navigator.sheet(view, options);
  },
};

function SubscriptionSuccessWidget() {
  // The layer comes from the context, so the widget needn't know whether it is a dialog or a
  // sheet.
  const layer = useLayer();
  // The slash before the image's path makes it start at the root, or it would depend on the
  // current page's URL.
  return (
    <div className="relative flex flex-col items-center gap-4 px-5 pt-12 pb-14 text-center">
      <button
        type="button"
        aria-label={word('close')}
        onClick={() => layer.close()}
        className="icon-button absolute end-3 top-3"
      >
        <X size={20} />
      </button>
      <img src={`/${Images.subscriptionIcon}`} alt="" width={70} height={70} />
      <p className="text-extra-large font-bold">{t('you_are_now_a_pro_member')} 🎉</p>
      <p className="text-hint">{t('welcome_to_exclusive_benefits_and_savings')}</p>
    </div>
  );
}

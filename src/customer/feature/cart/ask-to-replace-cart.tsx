import { Images } from '#/customer/images';
import { confirm } from '#/ui/panels/confirm';
import { t, type TextKey } from '#/ui/texts';

/**
 * Asks whether to replace the cart, because all its services must have the same subcategory. Returns true
 * once `replace` has succeeded.
 */
export const askToReplaceCart = (
  replace: () => Promise<boolean>,
  reason: TextKey = 'you_have_service_from_other_sub_category',
) =>
  confirm({
    picture: Images.warning,
    title: t('are_you_sure_to_reset'),
    description: t(reason),
    danger: true,
    run: replace,
  });

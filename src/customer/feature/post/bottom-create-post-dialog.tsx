import { observer } from 'mobx-react-lite';

import { RouteHelper } from '#/customer/route-helper';
import { Images } from '#/customer/util/images';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/** Invites the customer to post what no service on the list covers. */
export const openBottomCreatePost = () =>
  navigator.sheet(<BottomCreatePostDialog />, {
    title: t('post_your_needs'),
    icon: <img src={Images.bottomCreatePostMan} alt="" className="size-30 object-contain" />,
    width: 600,
  });

const BottomCreatePostDialog = observer(function BottomCreatePostDialog() {
  const layer = useLayer();
  const open = () => {
    layer.close();
    navigator.to(RouteHelper.getCreatePostScreen());
  };
  return (
    <div className="flex flex-col items-center gap-8 px-8 pt-3 pb-8 text-center">
      <p className="text-hint">{t('post_your_needs_bottom')}</p>
      <Button className="min-w-50 rounded-full" onClick={open}>
        {t('create_post')}
      </Button>
    </div>
  );
});

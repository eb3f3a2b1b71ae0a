import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import type { Service } from '#/shared/service/service-model';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/**
 * Invites the customer to write a post to all providers, for a need that no service covers or with special
 * wishes for a service.
 */
export const openBottomCreatePost = (service?: Service) =>
  navigator.sheet(<BottomCreatePostDialog service={service} />, {
    title: t('post_your_needs'),
    picture: Images.bottomCreatePostMan,
    width: 600,
  });

const BottomCreatePostDialog = observer(function BottomCreatePostDialog({
  service,
}: {
  service: Service | undefined;
}) {
  const layer = useLayer();
  const open = () => {
    layer.close();
    navigator.to(pages.createPost({ serviceId: service?.id, service }));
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

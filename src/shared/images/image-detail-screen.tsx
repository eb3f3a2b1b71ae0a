import { observer } from 'mobx-react-lite';

import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { NotFoundView } from '#/ui/status/not-found-view';
import { digits, t } from '#/ui/texts';

import { ImageList } from './image-list';
import { imagePages } from './image-pages';
import { isOwnPicture } from './own-picture';

interface ImageDetailProps {
  imageList: readonly string[];
  index: number;
  appBarTitle?: string;
  createdAt?: string;
  /**
   * Whether the app itself has opened the page. If a link has opened it, only pictures from Morvane's servers
   * are shown.
   */
  fromApp?: boolean;
}

/** Page with all pictures of a message or booking. */
export default observer(function ImageDetailScreen({
  imageList,
  index,
  appBarTitle = t('pictures'),
  createdAt,
  fromApp,
}: ImageDetailProps) {
  if (!fromApp && !imageList.every(isOwnPicture)) return <NotFoundView />;
  const count = `${digits(imageList.length)} ${t('images')}`;
  return (
    <Screen title={appBarTitle} subtitle={createdAt ? `${count} • ${createdAt}` : count}>
      <ImageList
        images={imageList}
        index={index}
        onOpen={(image) =>
          navigator.to(imagePages.zoomImage({ title: appBarTitle, image, createdAt, fromApp: true }))
        }
      />
    </Screen>
  );
});

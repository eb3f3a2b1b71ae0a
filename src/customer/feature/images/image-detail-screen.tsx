/*
 * Lists pictures under a title with their count, and opens the chosen one in the zoom screen,
 * which gets the same title and date.
 */
import { observer } from 'mobx-react-lite';

import { CustomerScreen } from '#/customer/common/customer-screen';
import { RouteHelper } from '#/customer/route-helper';
import { ImageList } from '#/shared/images/image-list';
import { navigator } from '#/ui/navigator';
import { digits, t } from '#/ui/texts';

interface ImageDetailProps {
  imageList: readonly string[];
  index: number;
  appBarTitle?: string;
  /**
   * Text ready to show, since it goes into the subtitle as it is.
   */
  createdAt?: string;
}

/** All pictures of a message or booking. */
export default observer(function ImageDetailScreen({
  imageList,
  index,
  appBarTitle = t('images'),
  createdAt,
}: ImageDetailProps) {
  // Three pictures and a `createdAt` of `Monday` give the count, a bullet and `Monday`. If
  // `createdAt` is missing or empty, the count stands alone.
  const count = `${digits(imageList.length)} ${t('images')}`;
  return (
    <CustomerScreen title={appBarTitle} subtitle={createdAt ? `${count} • ${createdAt}` : count}>
      <ImageList
        images={imageList}
        index={index}
        onOpen={(imagePath) =>
          navigator.to(RouteHelper.getZoomImageScreen({ image: appBarTitle, imagePath, createdAt }))
        }
      />
    </CustomerScreen>
  );
});

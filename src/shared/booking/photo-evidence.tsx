/*
 * Shows the photos of a completed service as a row that scrolls sideways, each one a button that
 * opens it larger. What a tap opens depends on the role of the current side.
 */
import { observer } from 'mobx-react-lite';

import { openImageDialog } from '#/shared/images/image-dialog';
import { imagePages } from '#/shared/images/image-pages';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

/** Photos of the finished work. */
export const BookingPhotoEvidence = observer(function BookingPhotoEvidence({
  photos = [],
}: {
  photos: readonly string[] | undefined;
}) {
  // An undefined list becomes empty through the default above, so in both cases the whole card
  // disappears, heading included.
  if (photos.length === 0) return null;
  const title = t('completed_service_picture');
  // Customers get a dialog with just the tapped photo. Other roles go to a page that receives the
  // whole list, so `index` must be the position in the same unfiltered `photos` array.
  const show = (image: string, index: number) =>
    side().role === 'customer'
      ? openImageDialog({ image, title })
      : navigator.to(imagePages.imageList({ imageList: photos, index, appBarTitle: title, fromApp: true }));
  return (
    <section className="card p-4">
      <h2 className="text-large mb-3 font-bold">{title}</h2>
      <ul className="no-scrollbar -mx-4 flex gap-2.5 overflow-x-auto px-4">
        {photos.map((image, index) => (
          // oxlint-disable-next-line react/no-array-index-key
          <li key={index}>
            <button
              type="button"
              aria-label={t('open_image', { number: index + 1 })}
              onClick={() => show(image, index)}
              className="block overflow-hidden rounded-lg"
            >
              <Picture src={image} alt="" className="h-[70px] w-30" />
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
});

/*
 * Shows the pictures of an identity document as a grid of tiles, followed by an add button while
 * there is room. A tile opens its picture in a dialog and offers the buttons that fit its state:
 * undo for a picked file, change and remove for a stored picture. The changes go to the
 * `IdentityImages` object that the parent passes in. It puts a new list in place of the old one,
 * and the observers here render again.
 */
import { ImagePlus, Pencil, Trash2, Undo2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useId } from 'react';

import { useFileAddress } from '#/shared/files/file-address';
import { fileRules } from '#/shared/files/file-rules';
import { FileValidationHelper, imageFormats } from '#/shared/files/file-validation';
import { openImageDialog } from '#/shared/images/image-dialog';
import { confirm } from '#/ui/panels/confirm';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import type { IdentityImage, IdentityImages } from './identity-images';

interface IdentityImagesProps {
  images: IdentityImages;
  error?: string | undefined;
}

/** Field for the pictures of an identity document, with buttons to add, replace and remove them. */
export const IdentityImagesField = observer(function IdentityImagesField({
  images,
  error,
}: IdentityImagesProps) {
  // Ties the error text to the add button for screen readers. When the list is full, that button
  // is gone, but the error text still shows.
  const id = useId();
  // The list may change while the picker is open, so `images.add` checks the room again. With a
  // limit of 5 and five pictures present, a sixth file is ignored.
  const add = async () => {
    const file = await FileValidationHelper.validateAndPickImage();
    if (file) images.add(file);
  };
  // A stored picture has its address as key, so its tile survives a replacement. A new one has no
  // address and gets its position and file name, such as `2 front.jpg`, which keeps two files of
  // the same name apart.
  return (
    <fieldset>
      <legend className="text-default font-medium">
        {t('identity_pictures')}
        <span className="text-danger"> *</span>
      </legend>
      <p className="text-hint text-small mt-0.5 mb-2">{fileRules(imageFormats)}</p>
      <div className="grid grid-cols-[repeat(auto-fill,minmax(140px,1fr))] gap-3">
        {images.images.map((image, position) => (
          <OneImage key={image.stored ?? `${position} ${image.picked?.name}`} images={images} image={image} />
        ))}
        {images.hasRoom && (
          <button
            type="button"
            onClick={() => void add()}
            data-invalid={Boolean(error) || undefined}
            aria-describedby={error && id}
            className="border-hint/40 text-hint hover:bg-hover data-invalid:border-danger flex aspect-3/2 flex-col items-center justify-center gap-1.5 rounded-xl border-[1.5px] border-dashed p-3"
          >
            <ImagePlus size={24} strokeWidth={1.5} aria-hidden />
            <span className="text-default">{t('add_image')}</span>
          </button>
        )}
      </div>
      {error && (
        <p id={id} className="text-danger text-small mt-1">
          {error}
        </p>
      )}
    </fieldset>
  );
});

const OneImage = observer(function OneImage({
  images,
  image,
}: {
  images: IdentityImages;
  /**
   * Must be the very object from `images.images`, not a copy, because replace, undo and remove
   * find the entry by identity.
   */
  image: IdentityImage;
}) {
  const { stored, picked } = image;
  // The picked file comes first, so a replacement is shown here instead of the stored picture.
  const address = useFileAddress(picked ?? stored);
  const title = t('identity_pictures');
  // The entry keeps its `stored` address next to the new file, which is what lets undo bring the
  // old picture back. If the entry has left the list while the picker was open, nothing matches
  // and the file is dropped.
  const replace = async () => {
    const file = await FileValidationHelper.validateAndPickImage();
    if (file) images.replace(image, file);
  };
  // Only stored pictures without a picked file get this question; a picked file is dropped by
  // `undo` at once. Removing takes the entry off the list, and its file name then appears in
  // `images.deleted`.
  const remove = () =>
    confirm({
      title: t('remove_this_picture'),
      yes: t('remove'),
      danger: true,
      run: () => images.remove(image),
    });
  // With both `picked` and `stored`, undo returns to the old picture. With `picked` alone, the
  // same call removes the tile, hence the other icon and label. If the rules keep stored pictures,
  // `mayChange` is false for them and their buttons are hidden.
  return (
    <div className="border-line relative overflow-hidden rounded-xl border">
      <button
        type="button"
        aria-label={title}
        className="block w-full outline-offset-[-3px]"
        onClick={() => openImageDialog({ image: address, title })}
      >
        <Picture key={address} src={address} alt="" className="aspect-3/2 w-full" />
      </button>
      <div className="absolute end-1 top-1 flex" hidden={!images.mayChange(image)}>
        {picked ? (
          <Round label={t(stored ? 'keep_the_old_picture' : 'remove')} onClick={() => images.undo(image)}>
            {stored ? <Undo2 size={18} /> : <Trash2 size={18} />}
          </Round>
        ) : (
          <>
            <Round label={t('change_picture')} onClick={() => void replace()}>
              <Pencil size={18} />
            </Round>
            <Round label={t('remove')} onClick={() => void remove()}>
              <Trash2 size={18} className="text-danger" />
            </Round>
          </>
        )}
      </div>
    </div>
  );
});

interface RoundProps {
  /**
   * The children are just icons, so this is the name that screen readers announce.
   */
  label: string;
  onClick: () => void;
  children: ReactNode;
}

/** Round button with a background of its own, so that it is visible on any picture. */
const Round = ({ label, onClick, children }: RoundProps) => (
  <button type="button" aria-label={label} onClick={onClick} className="grid size-11 place-items-center">
    <span className="bg-card shadow-card grid size-8 place-items-center rounded-full">{children}</span>
  </button>
);

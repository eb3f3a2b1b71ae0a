/*
 * Shows a profile picture as a button that opens the image picker. The parent owns the picked
 * file: it receives it through `onPick` and passes it back as `picked`, which then takes the place
 * of the stored picture.
 */
import { Camera } from 'lucide-react';

import { SharedImages } from '#/shared/images/pictures';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import { useFileAddress } from './file-address';
import { FileValidationHelper } from './file-validation';

interface PortraitProps {
  stored: string | undefined;
  picked: File | undefined;
  onPick: (picture: File) => void;
}

/** A profile picture that can be changed by a tap. */
export function PortraitField({ stored, picked, onPick }: PortraitProps) {
  // Undefined without a pick, and also on the first render after one, until the object URL exists.
  // The stored picture is shown meanwhile.
  const address = useFileAddress(picked);
  const pick = async () => {
    const picture = await FileValidationHelper.validateAndPickImage();
    // A cancelled or refused pick gives undefined, and the earlier picture stays.
    if (picture) onPick(picture);
  };
  return (
    <button
      type="button"
      aria-label={t('change_picture')}
      onClick={() => void pick()}
      className="relative mx-auto rounded-full"
    >
      <Picture
        src={address ?? stored}
        alt=""
        placeholder={SharedImages.userPlaceHolder}
        className="size-28 rounded-full"
      />
      <span className="bg-filled text-on-primary border-card absolute end-0 bottom-0 grid size-10 place-items-center rounded-full border-3">
        <Camera size={18} aria-hidden />
      </span>
    </button>
  );
}

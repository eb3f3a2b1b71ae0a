/*
 * Shows one picture as a button that opens the file picker, with the label and file rules above it
 * and an error below. The parent owns the state: a chosen file goes out through `onPick` and shows
 * up here once the parent passes it back as `picked`.
 */
import { ImagePlus, Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { useFileAddress } from '#/shared/files/file-address';
import { fileRules } from '#/shared/files/file-rules';
import { FileValidationHelper, imageFormats } from '#/shared/files/file-validation';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

interface PictureFieldProps {
  label: string;
  stored: string | undefined;
  /**
   * Takes precedence over `stored` in the preview.
   */
  picked: File | undefined;
  /**
   * Called only when the picker returns a file, so ending it without one leaves the current
   * picture in place.
   */
  onPick: (picture: File) => void;
  /** Recommended aspect ratio. */
  shape: '1:1' | '3:1';
  starred?: boolean;
  error?: string | undefined;
}

/** Field for one picture of the business, such as its logo. */
export const PictureField = observer(function PictureField({
  label,
  stored,
  picked,
  onPick,
  shape,
  starred = false,
  error,
}: PictureFieldProps) {
  const id = useId();
  // Look, spoken name and content of the button all depend on this address. Without one, it is a
  // dashed box that invites to add an image.
  const address = useFileAddress(picked ?? stored);
  const pick = async () => {
    const picture = await FileValidationHelper.validateAndPickImage();
    if (picture) onPick(picture);
  };
  // `shape` goes into the text of the rules and also sets the size: `1:1` gives a fixed square,
  // `3:1` the full width at that ratio. `data-invalid` has to be undefined rather than false,
  // because React would write out `data-invalid="false"` and the red border would match that, too.
  return (
    <fieldset>
      <legend className="text-default font-medium">
        {label}
        {starred && <span className="text-danger"> *</span>}
      </legend>
      <p className="text-hint text-small mt-0.5 mb-2">{fileRules(imageFormats, { shape })}</p>
      <button
        type="button"
        aria-label={`${label}: ${t(address ? 'change_picture' : 'add_image')}`}
        onClick={() => void pick()}
        data-invalid={Boolean(error) || undefined}
        aria-describedby={error && id}
        className={`data-invalid:border-danger relative block overflow-hidden rounded-xl border-[1.5px] ${
          address ? 'border-line' : 'border-hint/40 hover:bg-hover border-dashed'
        } ${shape === '1:1' ? 'size-28' : 'aspect-3/1 w-full'}`}
      >
        {address ? (
          <>
            <Picture key={address} src={address} alt="" className="size-full" />
            <span className="bg-card shadow-card absolute end-1.5 top-1.5 grid size-8 place-items-center rounded-full">
              <Pencil size={18} aria-hidden />
            </span>
          </>
        ) : (
          <span className="text-hint flex size-full flex-col items-center justify-center gap-1.5">
            <ImagePlus size={24} strokeWidth={1.5} aria-hidden />
            {t('add_image')}
          </span>
        )}
      </button>
      {error && (
        <p id={id} className="text-danger text-small mt-1">
          {error}
        </p>
      )}
    </fieldset>
  );
});

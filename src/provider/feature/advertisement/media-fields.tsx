/*
 * Provides the fields for an advertisement's logo, cover and video. All three wrap `MediumFrame`,
 * which draws either a dashed box that opens the picker or the chosen medium with a button to
 * remove it. The wrappers add the shape, the hint, the picker and the preview. No file is kept
 * here: a choice or removal goes up through `onChange`, and the new `medium` comes back as a prop.
 */
import { ImagePlus, Video, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useId } from 'react';

import { Film } from '#/shared/advertisement/film';
import { useFileAddress } from '#/shared/files/file-address';
import { fileRules } from '#/shared/files/file-rules';
import { formatFileSize } from '#/shared/files/file-size';
import { FileValidationHelper, imageFormats, videoFormats } from '#/shared/files/file-validation';
import { configuration } from '#/shared/side/side';
import { Picture } from '#/ui/pictures/picture';
import { digits, t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { word } from '#/ui/words';

import type { Medium } from './advertisement-form';

interface FieldProps {
  /**
   * Any value that counts as true is shown as a filled field. It need not be a `File`: the video
   * field checks for that before it reads a name and size.
   */
  medium: Medium;
  /**
   * Gets the picked file, or `undefined` when the medium is removed.
   */
  onChange: (medium: File | undefined) => void;
  label: string;
  error: string | undefined;
}

interface FrameProps extends FieldProps {
  /** Shape of the box that opens the file picker: `square`, or a CSS class for another aspect ratio. */
  shape: string;
  icon: ReactNode;
  ask: string;
  hint: ReactNode;
  pick: () => Promise<File | undefined>;
  /**
   * The preview, drawn only while there is a medium.
   */
  children: ReactNode;
}

/** Field for one file: an empty box to pick it, then the file with a button to remove it. */
const MediumFrame = observer(function MediumFrame(props: FrameProps) {
  // A filled field has no picker, so replacing a file means removing it first. Both buttons have
  // `type="button"`, because a plain button inside the surrounding form would submit it. An error
  // takes the place of the hint under the box, and `aria-describedby` ties that line to the field
  // for screen readers.
  const { medium, onChange, label, error, shape, icon, ask, hint, pick, children } = props;
  const id = useId();
  const [, run] = useRun();
  // If `pick` gives no file, `onChange` must not be called, since `undefined` would mean a
  // removal.
  const choose = async () => {
    const file = await pick();
    if (file) onChange(file);
  };
  return (
    <fieldset aria-describedby={`${id}-note`}>
      <legend className="text-default mb-1.5 font-medium">
        {label}
        <span className="text-danger"> *</span>
      </legend>
      {medium ? (
        <div className={`relative ${shape === 'square' ? 'w-32' : ''}`}>
          {children}
          <button
            type="button"
            aria-label={`${word('remove')}: ${label}`}
            onClick={() => onChange(undefined)}
            className="absolute end-0 top-0 grid size-11 place-items-center"
          >
            <span className="bg-card text-danger shadow-panel grid size-8 place-items-center rounded-full">
              <X size={18} aria-hidden />
            </span>
          </button>
        </div>
      ) : (
        <button
          type="button"
          data-invalid={Boolean(error) || undefined}
          onClick={() => run(choose)}
          className={`border-hint/40 text-hint hover:bg-hover data-invalid:border-danger data-invalid:text-danger flex flex-col items-center justify-center gap-1.5 rounded-xl border-[1.5px] border-dashed p-3 text-center ${shape === 'square' ? 'size-32' : `w-full ${shape}`}`}
        >
          {icon}
          <span className="text-default">{ask}</span>
        </button>
      )}
      <p id={`${id}-note`} className={`text-small mt-1.5 ${error ? 'text-danger' : 'text-hint'}`}>
        {error ?? hint}
      </p>
    </fieldset>
  );
});

/**
 * The shape "square" is a special value that `MediumFrame` compares with, not a CSS class. It
 * gives the box a fixed size, the same as the picture's, so the field keeps its size when a file
 * is picked.
 */
export const LogoField = observer(function LogoField(props: FieldProps) {
  // Called on every render, also without a medium, because React hooks must not depend on a
  // condition.
  const address = useFileAddress(props.medium);
  return (
    <MediumFrame
      {...props}
      shape="square"
      icon={<ImagePlus size={24} strokeWidth={1.5} aria-hidden />}
      ask={t('add_image')}
      hint={fileRules(imageFormats, { shape: '1:1' })}
      pick={FileValidationHelper.validateAndPickImage}
    >
      <Picture src={address} alt="" className="size-32 rounded-xl" />
    </MediumFrame>
  );
});

/**
 * The box and the picture use the same aspect class, so the layout does not jump when one replaces
 * the other. Change both together.
 */
export const CoverField = observer(function CoverField(props: FieldProps) {
  const address = useFileAddress(props.medium);
  return (
    <MediumFrame
      {...props}
      shape="aspect-20/9"
      icon={<ImagePlus size={28} strokeWidth={1.5} aria-hidden />}
      ask={t('add_image')}
      hint={fileRules(imageFormats, { shape: '2:1' })}
      pick={FileValidationHelper.validateAndPickImage}
    >
      <Picture src={address} alt="" className="aspect-20/9 w-full rounded-xl" />
    </MediumFrame>
  );
});

/**
 * A newly picked film is described by its name and size, such as "shop.mp4 · …". With a stored
 * film or an empty field, the hint gives the allowed formats, the shape and the configured upload
 * limit instead.
 */
export const VideoField = observer(function VideoField(props: FieldProps) {
  const { medium } = props;
  const address = useFileAddress(medium);
  return (
    <MediumFrame
      {...props}
      shape="aspect-video"
      icon={<Video size={32} strokeWidth={1.5} aria-hidden />}
      ask={t('upload_video_message')}
      hint={
        medium instanceof File
          ? `${medium.name} · ${digits(formatFileSize(medium.size))}`
          : fileRules(videoFormats, { shape: '16:9', most: configuration().maxVideoUploadSize })
      }
      pick={FileValidationHelper.validateAndPickVideo}
    >
      <Film address={address} />
    </MediumFrame>
  );
});

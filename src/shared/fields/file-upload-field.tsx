/*
 * Draws a question whose answer is a list of files, and changes that list directly on the
 * `FieldAnswer` it is given. The list mixes strings, which name files on the server, with `File`
 * objects picked on this device, so the helpers accept both. A new file passes the format and size
 * checks of `FileValidationHelper` before it joins the list. Each change assigns a new array,
 * because `answer.files` is observed by reference and a change inside the array would not redraw
 * the field.
 */
import { FileText, ImagePlus, Paperclip, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useId } from 'react';

import { useFileAddress } from '#/shared/files/file-address';
import { fileRules } from '#/shared/files/file-rules';
import { FileValidationHelper, imageFormats } from '#/shared/files/file-validation';
import { configuration } from '#/shared/side/side';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { word } from '#/ui/words';

import type { FieldAnswer } from './field-answer';

interface FileUploadProps {
  answer: FieldAnswer;
  label: string;
  starred: boolean;
  error?: string | undefined;
}

/**
 * Extensions for each family that a question may name in `fileFormat`: `['pdf', 'document']`
 * becomes pdf, doc and docx. An unlisted family adds nothing, and if no extension remains, the
 * empty list allows every format.
 */
const families: Record<string, readonly string[]> = {
  image: imageFormats,
  pdf: ['pdf'],
  document: ['doc', 'docx'],
};

/**
 * Without a slash `lastIndexOf` gives -1, so the slice starts at 0 and keeps the whole name.
 */
const nameOf = (file: File | string) =>
  typeof file === 'string' ? file.slice(file.lastIndexOf('/') + 1) : file.name;
/**
 * `Scan.PDF` gives `pdf`. A name without a dot gives the whole name in lower case.
 */
const extensionOf = (file: File | string) => nameOf(file).split('.').at(-1)?.toLowerCase() ?? '';
const isPicture = (file: File | string) => (imageFormats as readonly string[]).includes(extensionOf(file));

/** Form field whose answer is a list of files, with buttons to add and remove them. */
export const FileUploadField = observer(function FileUploadField({
  answer,
  label,
  starred,
  error,
}: FileUploadProps) {
  const { files, mostFiles, field } = answer;
  const formats = (field.fileFormat ?? []).flatMap((family) => families[family] ?? []);
  // The length is checked first because `every` is true for an empty list, and a field that takes
  // any file must not ask for an image. The added dot turns a format into a name that `isPicture`
  // can read.
  const onlyPictures = formats.length > 0 && formats.every((format) => isPicture(`.${format}`));
  const id = useId();
  const [, run] = useRun();
  const pick = async () => {
    // Gives undefined if the user cancels or the file is refused. The helper has then shown any
    // message itself, so the answer just stays as it was.
    const file = await FileValidationHelper.validateAndPickFile(formats);
    // Reads `answer.files` again instead of `files`, since the list may have changed while the
    // chooser was open. The slice keeps the earliest files, up to `mostFiles`.
    if (file) answer.files = [...answer.files, file].slice(0, mostFiles);
  };
  const remove = (position: number) => {
    // `toSpliced` copies the list. The array may be the very one that the answer keeps as `stored`
    // and later compares with the server's files, so it must not be changed in place.
    answer.files = files.toSpliced(position, 1);
  };
  const Icon = onlyPictures ? ImagePlus : Paperclip;

  // The add button is drawn only while there is room, which is for one file if the question sets
  // no quantity. `data-invalid` becomes undefined rather than false, because the style applies
  // whenever the attribute is present.
  return (
    <fieldset>
      <legend className="text-default font-medium wrap-anywhere">
        {label}
        {starred && <span className="text-danger"> *</span>}
      </legend>
      <p className="text-hint text-small mt-0.5 mb-2">{fileRules(formats)}</p>
      <div className="flex flex-col gap-2.5">
        {files.map((file, position) => (
          // Two files may have the same name.
          // oxlint-disable-next-line react/no-array-index-key
          <FileRow key={`${position} ${nameOf(file)}`} name={nameOf(file)} onRemove={() => remove(position)}>
            {isPicture(file) ? <Preview file={file} /> : <Kind of={extensionOf(file)} />}
          </FileRow>
        ))}
        {files.length < mostFiles && (
          <button
            type="button"
            onClick={() => run(pick)}
            data-invalid={Boolean(error) || undefined}
            aria-describedby={error && id}
            className="border-hint/40 text-hint hover:bg-hover data-invalid:border-danger flex min-h-20 flex-col items-center justify-center gap-1.5 rounded-xl border-[1.5px] border-dashed p-3"
          >
            <Icon size={24} strokeWidth={1.5} aria-hidden />
            <span className="text-default">{t(onlyPictures ? 'add_image' : 'click_to_add')}</span>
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

/**
 * The button's label includes the file name, so that screen readers can tell the rows' buttons
 * apart.
 */
function FileRow({ name, onRemove, children }: { name: string; onRemove: () => void; children: ReactNode }) {
  return (
    <div className="border-line flex items-center gap-3 rounded-xl border p-2">
      {children}
      <span className="text-default min-w-0 flex-1 break-words">{name}</span>
      <button
        type="button"
        className="icon-button text-danger size-11"
        aria-label={`${word('remove')}: ${name}`}
        onClick={onRemove}
      >
        <X size={20} />
      </button>
    </div>
  );
}

function storedAt(name: string) {
  const { additionalDataImageBaseUrl: folder } = configuration();
  // Full web addresses stay as they are, as do all names if no folder is configured. Otherwise
  // `nid.png` becomes the folder, a slash and `nid.png`.
  return /^https?:/.test(name) || !folder ? name : `${folder}/${name}`;
}

function Preview({ file }: { file: File | string }) {
  const address = useFileAddress(typeof file === 'string' ? storedAt(file) : file);
  // A picked file has no address on the first render, since its object URL is made in an effect.
  // The key mounts a new `Picture` once the address is there, so no state from the earlier one
  // remains.
  return <Picture key={address} src={address} alt="" className="size-16 rounded-lg" />;
}

function Kind({ of }: { of: string }) {
  return (
    <span className="bg-soft text-hint grid size-16 shrink-0 place-items-center content-center gap-0.5 rounded-lg">
      <FileText size={24} strokeWidth={1.5} aria-hidden />
      <span className="text-tiny font-medium uppercase">{of}</span>
    </span>
  );
}

/*
 * Shows what a message draft holds before it is sent: pictures as thumbnails, documents as cards
 * with name and size. The draft owns the files, and nothing is copied into local state.
 * `RemoveButton` calls `draft.remove`, and both components are observers, so the list follows the
 * draft.
 */
import { FileText, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { ImageSize } from '#/shared/files/file-size';
import { PickedImage } from '#/shared/files/picked-image';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import type { MessageDraft } from './message-draft';

/**
 * The visible circle measures 28 px, while the button around it measures 44 px, so that it is
 * easier to hit with a finger.
 */
const cross = 'bg-card border-line grid size-7 place-items-center rounded-full border';

/** Files picked for the message, each with a button to remove it. */
export const PickedFiles = observer(function PickedFiles({ draft }: { draft: MessageDraft }) {
  const { images, documents, isOverLimit, isPreparing } = draft;
  // While photos are being prepared, this line replaces the whole list, including files picked
  // earlier and their remove buttons.
  if (isPreparing)
    return (
      <output className="text-hint flex items-center gap-2 px-4 pt-3">
        <Spinner size={18} />
        {t('preparing_photos')}
      </output>
    );
  // Has to come after the check of `isPreparing`; otherwise the spinner would be missing while the
  // first photos are prepared and the draft has no files yet.
  if (images.length + documents.length === 0) return null;
  return (
    <div className="px-3 pt-2">
      <ul className="no-scrollbar flex gap-1 overflow-x-auto">
        {images.map(({ key, file }) => (
          <li key={key} className="relative pe-2.5 pt-2.5">
            <PickedImage file={file} className="size-[65px]" />
            <RemoveButton file={file} draft={draft} className="absolute -end-1.5 -top-1.5" />
          </li>
        ))}
        {documents.map((file) => (
          <li
            key={`${file.name} ${file.lastModified}`}
            className="bg-card border-line me-2 flex w-52 shrink-0 items-center gap-2 rounded-lg border py-2 ps-3"
          >
            <FileText size={24} strokeWidth={1.6} aria-hidden className="text-accent shrink-0" />
            <span className="min-w-0 flex-1">
              <b className="block truncate font-medium">{file.name}</b>
              <span dir="ltr" className="text-small text-hint block text-start">
                {ImageSize.getFileSizeFromPlatformFileToString(file)}
              </span>
            </span>
            <RemoveButton file={file} draft={draft} />
          </li>
        ))}
      </ul>
      {isOverLimit && <p className="text-small text-danger pt-1">• {t('can_not_select_more_than')}</p>}
    </div>
  );
});

interface RemoveButtonProps {
  file: File;
  draft: MessageDraft;
  /**
   * Places the button: over the corner of a thumbnail, or by default in the row of a document
   * card.
   */
  className?: string;
}

const RemoveButton = observer(function RemoveButton({ file, draft, className = '' }: RemoveButtonProps) {
  return (
    <button
      type="button"
      aria-label={`${word('remove')}: ${file.name}`}
      onClick={() => draft.remove(file)}
      className={`grid size-11 shrink-0 place-items-center ${className}`}
    >
      <span className={cross}>
        <X size={15} />
      </span>
    </button>
  );
});

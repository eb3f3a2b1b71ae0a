import { FileText } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';

import { download } from '#/platform/files';
import { safeLink } from '#/platform/links';
import { imagePages } from '#/shared/images/image-pages';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { digits, t } from '#/ui/texts';

import type { ConversationData, ConversationFile } from './conversation-models';
import { nameOf } from './peer';

/**
 * Returns whether the file is a picture. The app uploads pictures of all formats under names that end in
 * ".png".
 */
const isImage = ({ fileType }: ConversationFile) => fileType === 'png' || fileType === 'jpg';

/** Number of pictures shown. The last one is covered by "+N", which counts it and all hidden pictures. */
const mostTiles = 4;

interface AttachmentsProps {
  message: ConversationData;
  isMine: boolean;
  /** Called after a long press or a right click. */
  onHold: () => void;
}

/** A message's pictures, and its other files as download buttons. */
export const Attachments = observer(function Attachments({ message, isMine, onHold }: AttachmentsProps) {
  const { conversationFiles = [], user, createdAt } = message;
  const images = conversationFiles.filter(isImage);
  const files = conversationFiles.filter((file) => !isImage(file));
  const hold = (event: MouseEvent) => {
    event.preventDefault();
    onHold();
  };
  const show = (index: number) =>
    navigator.to(
      imagePages.imageList({
        imageList: images.map(({ address = '' }) => address),
        index,
        appBarTitle: isMine ? t('you') : nameOf(user),
        createdAt: showDayAndTime(readInstant(createdAt)),
        fromApp: true,
      }),
    );
  // The user's own messages are on the right, so fill the rows of their pictures from the right.
  const order = isMine ? '[direction:rtl] rtl:[direction:ltr]' : '';
  return (
    <div className={`flex flex-col gap-2.5 ${isMine ? 'items-end' : 'items-start'}`}>
      {images.length > 0 && (
        <div className={`grid w-[200px] grid-cols-2 gap-2.5 ${order}`}>
          {images.slice(0, mostTiles).map(({ id, address }, index) => (
            <button
              key={id}
              type="button"
              aria-label={t('open_image', { number: index + 1 })}
              onClick={() => show(index)}
              onContextMenu={hold}
              className="relative overflow-hidden rounded-[15px]"
            >
              <Picture src={address} alt="" className="aspect-square w-full" />
              {index === mostTiles - 1 && (
                <span
                  dir="ltr"
                  className="text-over-large absolute inset-0 grid place-items-center bg-black/60 text-white"
                >
                  +{digits(images.length - mostTiles + 1)}
                </span>
              )}
            </button>
          ))}
        </div>
      )}
      {files.length > 0 && (
        <div className={`grid w-[300px] max-w-full grid-cols-2 gap-[5px] ${order}`}>
          {files.map(({ id, address, originalFileName = '', fileSize }) => (
            <button
              key={id}
              type="button"
              dir="ltr"
              aria-label={t('download_file', { name: originalFileName })}
              onClick={() => save(address, originalFileName)}
              onContextMenu={hold}
              className="bg-brand/10 flex h-15 min-w-0 items-center gap-2 rounded-[10px] px-2.5 text-start"
            >
              <FileText size={24} strokeWidth={1.6} aria-hidden className="text-accent shrink-0" />
              <span className="min-w-0 flex-1">
                <b className="block truncate font-medium first-letter:uppercase">{originalFileName}</b>
                <span className="text-small text-hint block truncate">{fileSize}</span>
              </span>
            </button>
          ))}
        </div>
      )}
    </div>
  );
});

/** Downloads a file. Only the last part of `name` is used, since a sender may have put folders into it. */
function save(address: string | undefined, name: string) {
  const link = safeLink(address);
  if (link) download(link, name.split(/[\\/]/).at(-1));
}

/*
 * Renders a message from the outbox: its text, pictures and document names, then a footer that
 * depends on `state`. A failed message gets an alert with the reason and two buttons, which hand
 * the same `outgoing` object back to the outbox, either to `repeat` it or, after a confirmation,
 * to `remove` it. In other states the footer has a clock and a progress text. The component keeps
 * no state of its own.
 */
import { CircleAlert, Clock } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { PickedImage } from '#/shared/files/picked-image';
import { Button } from '#/ui/button';
import { uploading } from '#/ui/fields/uploading';
import { confirm } from '#/ui/panels/confirm';
import { digits, t } from '#/ui/texts';

import type { Outbox, Outgoing } from './outbox';

interface OutgoingProps {
  outgoing: Outgoing;
  outbox: Outbox;
}

/** A message that is being sent. If that fails, it stays until the user sends it again or deletes it. */
export const OutgoingBubble = observer(function OutgoingBubble({ outgoing, outbox }: OutgoingProps) {
  const { written, state, reason } = outgoing;
  const { text, images, documents } = written;
  // Picks the progress text: 2 pictures and 1 document make 3, which gives `uploading_files`; a
  // single file gives `uploading_file`, and a message without files `sending`.
  const count = images.length + documents.length;
  // Any state other than 'failed' gets the clock, but the percentage also needs 'sending', because
  // `uploading.part` comes from a shared module and not from this message. The percentage is
  // rounded down: 0.999 shows as 99, so 100 appears only once the part reaches 1.
  const hasFailed = state === 'failed';
  // Asks before deleting: the button is next to "Send again", and photos from the camera would be lost.
  const discard = async () => {
    // If the user declines, nothing is changed and the failed message keeps both buttons.
    const question = { title: t('discard_message_q'), yes: t('discard_message'), danger: true };
    if (await confirm(question)) outbox.remove(outgoing);
  };
  return (
    <article className="relative mt-3.5 flex flex-col items-end gap-1.5">
      <span className="sr-only">
        {t('you')}
        {images.length > 0 && `, ${t('pictures')}: ${digits(images.length)}`}
      </span>
      {text && (
        <p
          className={`max-w-[80%] rounded-[25px] px-4 py-2 wrap-anywhere whitespace-pre-line ${hasFailed ? 'outline-danger bg-brand/10 outline-1 -outline-offset-1' : 'bg-filled text-white'}`}
        >
          {text}
        </p>
      )}
      {images.length > 0 && (
        <div className="flex max-w-[80%] flex-wrap justify-end gap-2">
          {images.map(({ key, file }) => (
            <PickedImage key={key} file={file} className="size-[65px]" />
          ))}
        </div>
      )}
      {documents.map((file) => (
        <p key={file.name} className="bg-brand/10 max-w-[80%] truncate rounded-xl px-3 py-2">
          {file.name}
        </p>
      ))}
      {hasFailed ? (
        <div role="alert" className="flex max-w-full flex-wrap items-center justify-end gap-x-1">
          <span className="text-danger text-small flex min-w-0 items-center gap-1.5">
            <CircleAlert size={16} aria-hidden className="shrink-0" />
            {reason || t('message_not_sent')}
          </span>
          <Button small look="plain" className="min-h-11" onClick={() => void outbox.repeat(outgoing)}>
            {t('send_again')}
          </Button>
          <Button small look="plain" className="min-h-11" onClick={discard}>
            {t('discard_message')}
          </Button>
        </div>
      ) : (
        <p className="text-small text-hint flex items-center gap-1.5">
          <Clock size={13} aria-hidden />
          {count > 1 ? t('uploading_files', { count }) : t(count ? 'uploading_file' : 'sending')}
          {count > 0 && state === 'sending' && uploading.part !== undefined && (
            <span>{digits(Math.floor(uploading.part * 100))}%</span>
          )}
        </p>
      )}
    </article>
  );
});

import { ImagePlus, Paperclip, SendHorizontal, Tag } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef } from 'react';

import { side } from '#/shared/side/side';
import { Chip } from '#/ui/chip';
import { showMessage } from '#/ui/messages';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';

import type { Conversation } from './conversation';
import { PickedFiles } from './picked-files';

/** Makes the field as high as its text in browsers without `field-sizing`, such as older Safari versions. */
function fitHeight(field: HTMLTextAreaElement | null) {
  if (!field || CSS.supports('field-sizing', 'content')) return;
  field.style.height = 'auto';
  field.style.height = `${field.scrollHeight}px`;
}

/** The message field, with buttons for photos, documents and a price offer. */
export const SendMessage = observer(function SendMessage({ conversation }: { conversation: Conversation }) {
  const { draft } = conversation;
  const { makeOffer } = side();
  const [, pick] = useRun();
  const field = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => fitHeight(field.current), [draft.text]);
  const send = () => {
    if (draft.isEmpty && !draft.isPreparing) showMessage(t('write_a_message_first'), { type: 'info' });
    else void conversation.send();
  };
  return (
    <form
      className="bottom-bar border-line bg-page shrink-0 border-t pb-(--safe-bottom)"
      onSubmit={(event) => {
        event.preventDefault();
        send();
      }}
    >
      {conversation.isDeserted && <p className="text-hint px-4 pt-2">{t('nobody_reads_this_chat')}</p>}
      <PickedFiles draft={draft} />
      {makeOffer && conversation.peer?.userType?.includes('customer') && (
        <div className="px-2 pt-2">
          <Chip
            tone="success"
            icon={<Tag size={16} aria-hidden />}
            onClick={() => pick(() => makeOffer(conversation))}
          >
            {t('crm_send_custom_offer')}
          </Chip>
        </div>
      )}
      <div className="flex items-end gap-2 p-2">
        <div className="text-box min-w-0 flex-1 items-end !gap-0 rounded-3xl !pe-1">
          <textarea
            ref={field}
            aria-label={t('type_a_message')}
            placeholder={t('type_a_message')}
            rows={1}
            autoCapitalize="sentences"
            value={draft.text}
            onChange={(event) => {
              draft.text = event.target.value;
            }}
            onKeyDown={(event) => {
              // Enter sends the message in wide windows only. While `isComposing`, it confirms a word of the
              // input method.
              if (
                event.key !== 'Enter' ||
                event.shiftKey ||
                event.nativeEvent.isComposing ||
                !layout.isDesktop
              )
                return;
              event.preventDefault();
              send();
            }}
            className="text-input field-sizing-content max-h-[calc(3lh+20px)] resize-none"
          />
          <button
            type="button"
            aria-label={t('send_photos')}
            onClick={() => pick(() => draft.pickImages())}
            className="icon-button text-hint"
          >
            <ImagePlus size={21} strokeWidth={1.7} />
          </button>
          <button
            type="button"
            aria-label={t('send_documents')}
            onClick={() => pick(() => draft.pickDocuments())}
            className="icon-button text-hint"
          >
            <Paperclip size={20} strokeWidth={1.7} />
          </button>
        </div>
        <button
          type="submit"
          aria-label={t('send_message')}
          aria-busy={conversation.waitsForPhotos}
          // Keeps the focus in the text field, so that the phone's keyboard stays open.
          onPointerDown={(event) => event.preventDefault()}
          // Ignores the second click of a double click: the field is empty by then, and the app would ask for
          // a text.
          onClick={(event) => event.detail > 1 && event.preventDefault()}
          className="bg-filled text-on-primary grid size-12 shrink-0 place-items-center rounded-full"
        >
          {conversation.waitsForPhotos ? (
            <Spinner size={21} className="text-current" />
          ) : (
            <SendHorizontal size={21} className="rtl:-scale-x-100" />
          )}
        </button>
      </div>
    </form>
  );
});

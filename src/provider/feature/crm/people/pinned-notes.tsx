/*
 * Lists the notes from `open.pinned` at the top of a customer's page, each as a button that opens
 * the note for editing. The plus button opens a new note of type 'instruction', which the note
 * form pins from the start. The component keeps no state of its own: as an observer it draws again
 * when the loads behind `pinned` change.
 */
import { Pin, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

import { openNoteSheet } from './note-sheet';
import type { OpenCustomer } from './open-customer';

/** Notes that everybody should read before going to the customer. */
export const PinnedNotes = observer(function PinnedNotes({ open }: { open: OpenCustomer }) {
  const { pinned, id: customerId } = open;
  // Without such notes the whole section is left out, including its plus button.
  if (pinned.length === 0) return null;
  return (
    <section>
      <div className="flex items-center justify-between">
        <h2 className="text-large font-bold">{t('crm_pinned_instructions')}</h2>
        <button
          type="button"
          aria-label={t('crm_add_note')}
          onClick={() => openNoteSheet({ customerId, type: 'instruction' })}
          className="icon-button text-brand size-11"
        >
          <Plus size={22} />
        </button>
      </div>
      <ul className="flex flex-col gap-2">
        {pinned.map((note) => (
          <li key={note.id}>
            <button
              type="button"
              onClick={() => openNoteSheet({ customerId, id: note.id })}
              className="bg-warning/12 flex min-h-12 w-full items-start gap-3 rounded-xl px-4 py-3 text-start"
            >
              <Pin size={18} strokeWidth={1.9} aria-hidden className="text-warning mt-0.5 shrink-0" />
              <span className="min-w-0 wrap-anywhere whitespace-pre-line">{note.body}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
});

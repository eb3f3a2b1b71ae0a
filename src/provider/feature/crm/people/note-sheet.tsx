import { observer } from 'mobx-react-lite';

import { clock } from '#/platform/clock';
import { ask, ReadFailure } from '#/shared/api/ask';
import { CrmNote, noteTypes } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { many } from '#/shared/records/record';
import { SelectField } from '#/ui/fields/select-field';
import { Switch } from '#/ui/fields/switch';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type Records, useRecord } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';

interface Values {
  type: string;
  body: string;
  isPinned: boolean;
  /** Time when the form for a new note was opened, in ms. */
  since: number | undefined;
}

class NoteForm extends Fields<Values> {
  /** Adds `since` only once there is a text, because form drafts store only changes. */
  override get written() {
    const { since, ...others } = this.values;
    return others.body ? { ...others, since } : others;
  }

  get content() {
    const { type, body, isPinned, since } = this.values;
    return { type, body: body.trim(), is_pinned: isPinned, since };
  }
}

/** Allowed difference between the clocks of device and server, in ms. */
const clockTolerance = 60_000;

/** Returns the functions that load, save and delete the notes about a customer. */
export function noteRecords(customerId: string): Records<CrmNote, NoteForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'note',
    form: ({ id, type = 'note', body = '', isPinned = false }) =>
      new NoteForm({ type, body, isPinned, since: id ? undefined : +clock.now }),
    async list(sent) {
      const notes = await ask(repo.getNotes(customerId), many(CrmNote).read);
      if (!sent || notes instanceof ReadFailure) return notes;
      // The caller looks for the note that was just sent. An older note may have the same text, such as
      // "Didn't pick up", so leave out notes from before the form was opened.
      const first = Number(sent.since) - clockTolerance;
      return notes.filter(({ createdAt }) => createdAt !== undefined && +createdAt >= first);
    },
    save: (known, content) => repo.saveNote(customerId, known?.id, { ...content, since: undefined }),
    remove: (id) => repo.deleteNote(id),
  };
}

interface NoteSheetProps {
  customerId: string;
  /** Type that is selected at first in a new note. */
  type?: string;
  /** Id of the note to change; missing for a new one. */
  id?: string | undefined;
}

export const openNoteSheet = (props: NoteSheetProps) =>
  navigator.sheet(<NoteSheet {...props} />, { title: t(props.id ? 'crm_edit_note' : 'crm_add_note') });

const NoteSheet = observer(function NoteSheet({ customerId, type: first = 'note', id }: NoteSheetProps) {
  const { draft, save } = useRecord(() => noteRecords(customerId), {
    id,
    about: `${first} for ${customerId}`,
    first: () => ({ type: first, isPinned: first === 'instruction' }),
  });
  return (
    <SheetForm draft={draft} send={save} button={t('save')} isComplete={({ content }) => content.body !== ''}>
      {(form, checked) => {
        const { type, isPinned } = form.values;
        return (
          <>
            <SelectField
              label={t('crm_note_type')}
              value={type}
              options={noteTypes.map((value) => ({ value, label: t(`crm_note_type_${value}`) }))}
              onChange={(type) => form.write({ type, isPinned: isPinned || type === 'instruction' })}
            />
            <TextField
              starred
              rows={4}
              label={t('crm_note')}
              {...form.field('body')}
              error={checked && !form.content.body ? t('crm_required') : undefined}
            />
            <Switch
              label={t('crm_pin_on_top')}
              on={isPinned}
              onChange={(isPinned) => form.write({ isPinned })}
            />
          </>
        );
      }}
    </SheetForm>
  );
});

import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';

import { ask } from '#/shared/api/ask';
import { NewEntry } from '#/shared/api/new-entry';
import { changeCrm } from '#/shared/crm/crm-answer';
import { crmNow } from '#/shared/crm/crm-clock';
import { CrmNote, noteTypes } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { SelectField } from '#/ui/select-field';
import { Switch } from '#/ui/switch';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { SheetWriting } from '../kept-writing';
import { PvCrmRepo } from '../pv-crm-repo';

interface NoteSheetProps {
  customerId: string;
  /** What a new note begins as. */
  type?: string;
  /** The note to change. */
  note?: CrmNote;
}

/** Writes something down about a customer. */
export const openNoteSheet = (props: NoteSheetProps) =>
  navigator.sheet(<NoteSheet {...props} />, { title: t(props.note ? 'crm_edit_note' : 'crm_add_note') });

/** "Didn't pick up" may be written every day: only one from just now can be the one that got no answer. */
const isNew = ({ createdAt }: CrmNote) => createdAt !== undefined && +crmNow() - +createdAt < 3_600_000;

const NoteSheet = observer(function NoteSheet({ customerId, type: first = 'note', note }: NoteSheetProps) {
  const layer = useLayer();
  const repo = find(PvCrmRepo);
  const [writing] = useState(
    () =>
      new SheetWriting(`note ${note?.id ?? `${first} for ${customerId}`}`, {
        type: note?.type ?? first,
        body: note?.body ?? '',
        isPinned: note ? (note.isPinned ?? false) : first === 'instruction',
      }),
  );
  const [entry] = useState(
    () =>
      new NewEntry(
        {
          send: (arrived, written) => repo.saveNote(customerId, arrived?.id, written),
          list: () => ask(repo.getNotes(customerId), many(CrmNote).read),
          isSame: (row, sent) => row.type === sent.type && row.body === sent.body && isNew(row),
        },
        writing.isOld,
      ),
  );
  const { type, body, isPinned } = writing.values;
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);

  const save = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (!body.trim() || busy) return;
    setBusy(true);
    const written = { type, body: body.trim(), is_pinned: isPinned };
    const isSaved = await changeCrm(note ? repo.saveNote(customerId, note.id, written) : entry.send(written));
    setBusy(false);
    if (!isSaved) return;
    writing.forget();
    layer.close();
  };

  return (
    <form noValidate onSubmit={(event) => void save(event)} className="flex flex-col gap-4 px-5 pt-3 pb-5">
      <TextField
        starred
        rows={4}
        label={t('crm_note')}
        value={body}
        onChange={(text) => writing.write({ body: text })}
        error={checked && !body.trim() ? t('crm_required') : undefined}
      />
      <SelectField
        label={t('crm_note_type')}
        value={type}
        options={noteTypes.map((value) => ({ value, label: t(`crm_note_type_${value}`) }))}
        onChange={(chosen) => writing.write({ type: chosen, isPinned: isPinned || chosen === 'instruction' })}
      />
      <Switch
        label={t('crm_pin_on_top')}
        on={isPinned}
        onChange={(pinned) => writing.write({ isPinned: pinned })}
      />
      <Button type="submit" wide busy={busy}>
        {t('save')}
      </Button>
    </form>
  );
});

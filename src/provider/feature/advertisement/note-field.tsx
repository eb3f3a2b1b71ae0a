import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';

import { TextField } from '#/ui/fields/text-field';
import { t, type TextKey } from '#/ui/texts';

/** Why an advertisement stops; the server wants to know. */
export class Note {
  @observable accessor text = '';
  @observable accessor isMissing = false;

  /** The text, or nothing and a word about it. */
  read() {
    const text = this.text.trim();
    this.isMissing = !text;
    return text;
  }
}

interface Props {
  note: Note;
  label: TextKey;
  missing: TextKey;
}

export const NoteField = observer(function NoteField({ note, label, missing }: Props) {
  return (
    <TextField
      className="text-ink mt-4 text-start"
      label={t(label)}
      rows={3}
      value={note.text}
      onChange={(text) => {
        note.text = text;
      }}
      error={note.isMissing && !note.text.trim() ? t(missing) : undefined}
    />
  );
});

import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';

import { TextField } from '#/ui/fields/text-field';
import { t, type TextKey } from '#/ui/texts';

/** The reason for pausing or canceling an advertisement, which the server requires. */
export class Note {
  @observable accessor text = '';
  @observable accessor isMissing = false;

  /** Returns the trimmed text. If it is empty, the field shows an error. */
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

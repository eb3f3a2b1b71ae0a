/*
 * Keeps uploaded files in the server's state and turns the extra fields of a form into stored
 * values. A file is saved under a new path, and that path is the key under which it is served
 * later. Form values are looked up by the field's title, since that is the key under which the app
 * sends them.
 */
import { refuse } from './answer.ts';
import type { Ask } from './ask.ts';
import type { AdditionalField } from './configuration.ts';
import { bareName } from './records/files.ts';
import { listOf } from './request.ts';
import { newId, type AdditionalValue } from './state.ts';
import { textIn, say } from './words.ts';

const folder = '/storage/app/public/';

/** Stores an uploaded file and returns its path. */
export function store({ state, backend }: Ask, file: File): string {
  // One limit holds for files of every type. A file of exactly that size still passes.
  if (file.size > backend.configuration('customer').max_video_upload_size) {
    refuse(400, say('ফাইলটি বেশি বড়', 'The file is too large'), file.name);
  }
  // Keeps just the last ending: photo.JPG gives .jpg, and a name without an ending gives an empty
  // string. The ending matters later, because the content type is derived from the path.
  const ending = /\.[a-z0-9]+$/i.exec(file.name)?.[0] ?? '';
  // The new id prevents two uploads with the same name from replacing each other.
  const path = `${folder}uploads/${newId()}${ending.toLowerCase()}`;
  state.files.set(path, file);
  return path;
}

/** Returns the files that were sent under a name, also as `name[]` or `name[0]`. */
export const filesOf = (ask: Ask, name: string): File[] =>
  listOf(ask.body[name]).filter((value) => value instanceof File);

/**
 * Stores the first file under the name and ignores further ones. Without a file it returns
 * undefined and stores nothing.
 */
export function storedFile(ask: Ask, name: string): string | undefined {
  const [file] = filesOf(ask, name);
  return file && store(ask, file);
}

/**
 * Returns the values of the extra fields that the administration added to a form. Missing values are cleared.
 */
export function additionalValues(
  ask: Ask,
  fields: AdditionalField[],
  before: AdditionalValue[],
): AdditionalValue[] {
  const sent = ask.body.additional_data;
  const kept = ask.body.existing_additional_data;
  return fields.map((field) => {
    // The title can arrive in either language, depending on the one the sender uses.
    const titles = [textIn('bn', field.title), textIn('en', field.title)];
    const under = (values: unknown) =>
      listOf(
        titles
          .map((title) => (values as Record<string, unknown> | undefined)?.[title])
          .find((value) => value !== undefined),
      );
    // Matched by id, so earlier values survive a change of the field's title.
    const stored = before.find((value) => value.id === field.id)?.value ?? [];
    const keeps = under(kept).map(String);
    // Maps an option in either language back to the full option with both. Text that matches no
    // option stays as it was sent.
    const chosen = (value: string) =>
      field.options.find((option) => [textIn('bn', option), textIn('en', option)].includes(value)) ?? value;
    // Names to keep count just if they were stored before, so a request cannot add a name without
    // its file. With a.png and b.png stored, keeping a.png and sending one new file gives a.png
    // followed by the new name.
    return {
      id: field.id,
      type: field.type,
      title: field.title,
      value: [
        ...stored.filter((name) => typeof name === 'string' && keeps.includes(name)),
        ...under(sent).map((value) =>
          value instanceof File ? bareName(store(ask, value)) : chosen(String(value)),
        ),
      ],
      is_required: field.is_required ? 1 : 0,
      options: field.options,
      file_format: field.file_format,
      quantity: field.quantity,
      placeholder: field.placeholder,
    };
  });
}

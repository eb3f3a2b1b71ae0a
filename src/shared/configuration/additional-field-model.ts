import { flag, integer, many, type Of, type Reader, record, text } from '#/shared/records/record';

const types = [
  'text',
  'number',
  'date',
  'email',
  'phone',
  'file',
  'checkbox',
  'radio',
  'select',
  'textarea',
] as const;

export type AdditionalFieldType = (typeof types)[number];

/** The type of a field. Types that the app doesn't know become a plain text field. */
const type: Reader<AdditionalFieldType> = {
  read: (value) => types.find((known) => known === text.read(value)?.toLowerCase()) ?? 'text',
  write: (known) => known,
};

/** An extra question that Morvane's office has added to a registration form. */
export const AdditionalFieldModel = record({
  id: text,
  /** The label, and the key under which the answer is sent. */
  title: text,
  placeholder: text,
  type,
  isRequired: flag,
  /** Accepted kinds of files: "image", "pdf", "document". */
  fileFormat: many(text),
  options: many(text),
  /** The maximum number of files. */
  quantity: integer,
});
export type AdditionalFieldModel = Of<typeof AdditionalFieldModel>;

/**
 * The user's answer to an extra question of a registration form. It belongs to the question with the same
 * title and type.
 */
export const ProfileAdditionalData = record({ type: text, title: text, value: many(text) });
export type ProfileAdditionalData = Of<typeof ProfileAdditionalData>;

import { useState } from 'react';

import { Answer } from '#/shared/api/answer';
import { ReadFailure } from '#/shared/api/ask';
import { type ChangeOptions, type Outcome, whether } from '#/shared/api/change';
import { NewEntry } from '#/shared/api/new-entry';
import { changeCrm } from '#/shared/crm/change-crm';
import type { Draft, Writable } from '#/shared/form/draft';
import { useDraft } from '#/shared/form/use-draft';
import { text, under } from '#/shared/records/record';
import { t, type TextKey } from '#/ui/texts';

export type Content = Readonly<Record<string, unknown>>;

interface Kept {
  readonly id?: string | undefined;
}

export interface RecordForm extends Writable {
  /** The user's input in the format that the server expects. */
  readonly content: Content;
}

/**
 * Describes one kind of record in the CRM, such as jobs or notes: how to load, compare, save and delete it.
 */
export interface Records<T extends Kept, Form extends RecordForm> {
  /** Name of the kind of record, such as "job". The keys of stored drafts contain it. */
  readonly name: string;
  /** Messages after saving: for a new record, and for a changed one. */
  readonly done?: readonly [TextKey, TextKey];
  form: (record: T) => Form;
  /** Loads all records, or with `sent` at least those with the same values. */
  list: (sent?: Content) => Promise<readonly T[] | ReadFailure>;
  /** Loads one record, or null if it was deleted. If `get` is missing, the record is looked up in `list`. */
  get?: (id: string) => Promise<T | ReadFailure | null>;
  /** Creates a record, or changes the `known` one. */
  save: (known: T | undefined, content: Content) => Promise<Answer>;
  remove: (id: string) => Promise<Answer>;
  /**
   * Returns whether a record has the values that were sent, which shows that the request has worked. Only
   * needed if comparing each field isn't enough.
   */
  isSame?: (record: T, sent: Content) => boolean;
  /**
   * Field (`part`) whose unsaved change is dropped if somebody else finishes the record meanwhile (`by`).
   * Example: the serviceman of a job.
   */
  settled?: { part: string; by: (form: Form) => boolean; text: TextKey };
}

/**
 * Makes values comparable: a missing value equals an empty text or "none", and lists such as tags may have
 * any order.
 */
const comparable = (value: unknown) =>
  Array.isArray(value)
    ? JSON.stringify(
        value.map((one) => JSON.stringify(one)).toSorted((one, other) => one.localeCompare(other)),
      )
    : value === 'none'
      ? ''
      : (value ?? '');

/** Returns whether a record has the values that were sent. Fields that are undefined in the record don't count. */
export const saysSame = (record: Content, sent: Content) =>
  Object.entries(record).every(
    ([key, value]) => value === undefined || comparable(value) === comparable(sent[key]),
  );

/** Returns whether the sent values belong to another customer than the record. */
const isForAnother = ({ customer_id: id }: Content, sent: Content) =>
  sent.customer_id !== undefined && sent.customer_id !== id;

async function oneOf<T extends Kept, Form extends RecordForm>({ get, list }: Records<T, Form>, id: string) {
  if (get) return get(id);
  const all = await list();
  return all instanceof ReadFailure ? all : (all.find((one) => one.id === id) ?? null);
}

export const deleteRecord = <T extends Kept, Form extends RecordForm>(
  records: Records<T, Form>,
  id: string,
  done?: TextKey,
) =>
  changeCrm(records.remove(id), {
    about: { crm: { id } },
    // A record that no longer exists counts as deleted, even if the response was lost or this is a second
    // attempt.
    isDone: () => whether(oneOf(records, id), (now) => now === null),
    doneText: done && t(done),
  });

/** Saves one record of the CRM. With an id it changes an existing record, without an id it creates one. */
export class Writing<T extends Kept, Form extends RecordForm> {
  /** Whether the record was finished when the form last loaded it. */
  readonly known: { current: { isSettled?: boolean } } = { current: {} };
  private answeredId: string | undefined;
  private form: Form | undefined;
  private entry: NewEntry<T> | undefined;

  constructor(
    readonly records: Records<T, Form>,
    private readonly id?: string,
  ) {}

  /** Id of the saved record, if the server has returned it. */
  get savedId() {
    return this.answeredId ?? this.entry?.arrived?.id;
  }

  async begin(first: () => Promise<T | ReadFailure | null> | T, draft?: Draft<Form>) {
    const record = await (this.id ? oneOf(this.records, this.id) : first());
    if (record instanceof ReadFailure || record === null) return record;
    const form = this.records.form(record);
    this.dropSettledChange(form, draft);
    return form;
  }

  private dropSettledChange(newest: Form, draft: Draft<Form> | undefined) {
    const { settled } = this.records;
    if (!settled) return;
    const isNews = settled.by(newest) && this.known.current.isSettled === false;
    this.known.current = { isSettled: settled.by(newest) };
    if (isNews && settled.part in (draft?.changes ?? {}))
      draft?.dropChange(settled.part, newest, t(settled.text));
  }

  private readonly isSame = (record: T, sent: Content) =>
    this.records.isSame?.(record, sent) ?? saysSame(this.records.form(record).content, sent);

  private newEntry(earlier?: Content) {
    const { records, isSame } = this;
    const send = async (arrived: T | undefined, body: Content) => {
      if (arrived && isSame(arrived, body)) return new Answer(200, { content: arrived });
      const isOther = arrived && isForAnother(records.form(arrived).content, body);
      return records.save(isOther ? undefined : arrived, body);
    };
    return new NewEntry<T>({ send, list: records.list, isSame }, earlier);
  }

  readonly isThere = ({ content }: Form) => this.newEntry().isThere(content);

  async save(form: Form, earlier?: Form, how?: ChangeOptions): Promise<Outcome> {
    const { id, records, isSame } = this;
    const { content } = form;
    // `entry` remembers the last created record. A new form object is for another record.
    if (form !== this.form) this.entry = undefined;
    this.form = form;
    this.entry ??= this.newEntry(earlier?.content);
    const { entry } = this;
    const request = id ? records.save({ id } as T, content) : entry.send(content);
    const done = records.done?.[id ? 1 : 0];
    const isSaved = await changeCrm(request, {
      about: { crm: { id } },
      isDone: id
        ? () => whether(oneOf(records, id), (now) => now !== null && isSame(now, content))
        : entry.hasArrived,
      doneText: done && t(done),
      ...how,
    });
    this.answeredId = under('id', text)((await request).content);
    return isSaved;
  }
}

interface About<T> {
  /** Id of the record to change; missing for a new one. */
  id?: string | undefined;
  /**
   * Text that says what a new record belongs to, such as a customer. It is part of the key under which the
   * form draft is stored.
   */
  about?: string;
  /** Returns the first values of a new record. */
  first?: () => Promise<T | ReadFailure | null> | T;
  endsWithPage?: boolean;
}

/** Returns the form draft, which stores unsaved input, and the function that saves the record. */
export function useRecord<T extends Kept, Form extends RecordForm>(
  records: () => Records<T, Form>,
  { id, about = '', first = () => ({}) as T, endsWithPage }: About<T> = {},
) {
  const [writing] = useState(() => new Writing(records(), id));
  const key = `crm ${writing.records.name} ${id ?? about}`;
  const { isThere, known } = writing;
  const kind = id ? { edits: true, known } : { endsWithPage, isThere };
  const draft: Draft<Form> = useDraft(key, () => writing.begin(first, draft), kind);
  const save = (form: Form, earlier?: Form, how?: ChangeOptions) => writing.save(form, earlier, how);
  return { draft, writing, save };
}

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
  /** As the server takes it. */
  readonly content: Content;
}

/** One kind of thing that the provider writes down in the CRM. */
export interface Records<T extends Kept, Form extends RecordForm> {
  /** What its drafts are kept as. */
  readonly name: string;
  /** What the user reads about a new one, and about a changed one. */
  readonly done?: readonly [TextKey, TextKey];
  form: (record: T) => Form;
  /** All of them, or those among which one stands that was sent just now. */
  list: (sent?: Content) => Promise<readonly T[] | ReadFailure>;
  /** Asks for one that may be gone; else it is looked for among all. */
  get?: (id: string) => Promise<T | ReadFailure | null>;
  /** A new one, or a change to one that is known. */
  save: (known: T | undefined, content: Content) => Promise<Answer>;
  remove: (id: string) => Promise<Answer>;
  /** Whether it says all that was sent, where that isn't plain. */
  isSame?: (record: T, sent: Content) => boolean;
  /** A part that others may settle while it is being changed. Who opens the form afterwards may still correct it. */
  settled?: { part: string; by: (form: Form) => boolean; text: TextKey };
}

/** Nothing says as much as an empty text, and tags come in any order. */
const plain = (value: unknown) =>
  Array.isArray(value)
    ? JSON.stringify(
        value.map((one) => JSON.stringify(one)).toSorted((one, other) => one.localeCompare(other)),
      )
    : value === 'none'
      ? ''
      : (value ?? '');

/** Whether a record says what was sent. What it doesn't tell counts as the same. */
export const saysSame = (record: Content, sent: Content) =>
  Object.entries(record).every(([key, value]) => value === undefined || plain(value) === plain(sent[key]));

/** Turned into the next customer's it is no correction. */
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
    // Without an answer, or when it is tried again, it may be gone already.
    isDone: () => whether(oneOf(records, id), (now) => now === null),
    doneText: done && t(done),
  });

/** One record while it is written: something new, or with an id a change to what is there. */
export class Writing<T extends Kept, Form extends RecordForm> {
  /** What the form was begun with; its draft keeps it. */
  readonly known: { current: { isSettled?: boolean } } = { current: {} };
  private answeredId: string | undefined;
  private form: Form | undefined;
  private entry: NewEntry<T> | undefined;

  constructor(
    readonly records: Records<T, Form>,
    private readonly id?: string,
  ) {}

  /** Which one it has become, where the server tells. */
  get savedId() {
    return this.answeredId ?? this.entry?.arrived?.id;
  }

  async begin(first: () => Promise<T | ReadFailure | null> | T, draft?: Draft<Form>) {
    const record = await (this.id ? oneOf(this.records, this.id) : first());
    if (record instanceof ReadFailure || record === null) return record;
    const form = this.records.form(record);
    this.letGo(form, draft);
    return form;
  }

  private letGo(newest: Form, draft: Draft<Form> | undefined) {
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
    // A form that was begun anew is for another record.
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
  /** The one to change. */
  id?: string | undefined;
  /** Whom or what a new one is for. */
  about?: string;
  /** What a new one begins with. */
  first?: () => Promise<T | ReadFailure | null> | T;
  isBrief?: boolean;
}

/** The draft of a record on this page or sheet, and what sends it. */
export function useRecord<T extends Kept, Form extends RecordForm>(
  records: () => Records<T, Form>,
  { id, about = '', first = () => ({}) as T, isBrief }: About<T> = {},
) {
  const [writing] = useState(() => new Writing(records(), id));
  const key = `crm ${writing.records.name} ${id ?? about}`;
  const { isThere, known } = writing;
  const kind = id ? { edits: true, known } : { isBrief, isThere };
  const draft: Draft<Form> = useDraft(key, () => writing.begin(first, draft), kind);
  const save = (form: Form, earlier?: Form, how?: ChangeOptions) => writing.save(form, earlier, how);
  return { draft, writing, save };
}

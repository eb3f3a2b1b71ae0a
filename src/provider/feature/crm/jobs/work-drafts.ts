import type { Answer } from '#/shared/api/answer';
import { ask, Refusal } from '#/shared/api/ask';
import { type EntryWays, NewEntry } from '#/shared/api/new-entry';
import { changeCrm } from '#/shared/crm/crm-answer';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { Draft } from '#/shared/form/old-draft';
import { many, type RecordOf, under } from '#/shared/records/record';
import { find } from '#/ui/registry';
import type { TextKey } from '#/ui/texts';

import { keepWriting } from '../kept-writing';
import { PvCrmRepo } from '../pv-crm-repo';
import { WorkForm } from './work-form';

interface Work {
  readonly id?: string | undefined;
  readonly customer?: CrmCustomer | undefined;
}

/** The jobs or invoices that are being written. They stay until they are saved, wherever the provider looks meanwhile. */
export abstract class WorkDrafts<
  T extends Work,
  Content extends object,
  Form extends WorkForm<T> & { readonly content: Content },
> {
  protected readonly repo = find(PvCrmRepo);
  private readonly drafts = new Map<string, Draft<Form>>();
  private readonly stops: (() => void)[] = [];
  private readonly entries = new WeakMap<Form, NewEntry<T, Content>>();
  /** Those that were saved here: another one may say just the same. */
  private readonly saved = new Set<string | undefined>();

  /** What they are kept as. */
  protected abstract readonly kind: string;

  protected abstract readonly reader: RecordOf<T>;
  protected abstract readonly done: { created: TextKey; updated: TextKey };
  protected abstract begin(record: T | Pick<Work, 'customer'>): Form;
  protected abstract get(id: string): Promise<Answer>;
  /** Among which one stands that was sent just now. */
  protected abstract list(sent: Content): Promise<Answer>;
  protected abstract send(id: string | undefined, content: object): Promise<Answer>;
  protected abstract isSame(record: T, content: Content): boolean;

  /** Of the one with this id, or of a new one for this customer. */
  draftOf(id = '', customerId = '') {
    const key = id || `for ${customerId}`;
    const known = this.drafts.get(key);
    if (known) return known;
    const draft = new Draft(() => this.open(id, customerId));
    this.drafts.set(key, draft);
    this.stops.push(keepWriting(`${this.kind} ${key}`, draft));
    return draft;
  }

  /** Gives what the server has made of it; a new one may come back without its id. */
  async save(draft: Draft<Form>) {
    let saved: T | undefined;
    await draft.save(async (form) => {
      saved = await this.sendOnce(form);
      this.saved.add(saved?.id);
      return saved !== undefined;
    });
    return saved;
  }

  dispose() {
    for (const stop of this.stops) stop();
  }

  private async open(id: string, customerId: string) {
    const record = id
      ? await ask(this.get(id), this.reader.read)
      : { customer: customerId ? await ask(this.repo.getCustomer(customerId), CrmCustomer.read) : undefined };
    if (record instanceof Refusal) return record;
    return record.customer instanceof Refusal ? record.customer : this.begin(record as T);
  }

  private async sendOnce(form: Form) {
    const { id } = form.record;
    const answer = await (id ? this.sendChange(form, id) : this.sendNew(form));
    return answer && this.reader.fromJson(answer.content);
  }

  /** A draft may be old: what was changed elsewhere since stays so, unless the draft changes it too. */
  private async sendChange({ changed }: Form, id: string) {
    const now = await ask(this.get(id), this.reader.read);
    if (now instanceof Refusal) {
      now.tell();
      return undefined;
    }
    return changeCrm(this.send(id, { ...this.begin(now).content, ...changed }), this.done.updated);
  }

  private sendNew(form: Form) {
    const entry = this.entries.get(form) ?? this.newEntry(form.sent as Content | undefined);
    this.entries.set(form, entry);
    const { content } = form;
    form.sent = content;
    return changeCrm(entry.send(content), this.done.created);
  }

  private newEntry(sent: Content | undefined) {
    const ways: EntryWays<T, Content> = {
      send: (arrived, content) =>
        arrived
          ? // Who was new has come into the book with it.
            this.send(arrived.id, { customer_id: arrived.customer?.id, ...content, new_customer: undefined })
          : this.send(undefined, content),
      list: (wanted) => ask(this.list(wanted), under('data', many(this.reader))),
      isSame: (record, wanted) => !this.saved.has(record.id) && this.isSame(record, wanted),
    };
    return new NewEntry(ways, sent !== undefined);
  }
}

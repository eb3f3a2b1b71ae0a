import { succeeded } from '#/shared/api/answer';
import { ask, Refusal } from '#/shared/api/ask';
import { NewEntry } from '#/shared/api/new-entry';
import { showCrmError, tellCrmChange } from '#/shared/crm/crm-answer';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { Draft } from '#/shared/form/old-draft';
import { many, under } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { keepWriting } from '../kept-writing';
import { PvCrmRepo } from '../pv-crm-repo';
import { CustomerForm } from './customer-form';

/** What is being written about customers. It stays until it is saved, wherever the provider looks meanwhile. */
export class CustomerDrafts {
  private readonly repo = find(PvCrmRepo);
  private readonly drafts = new Map<string, Draft<CustomerForm>>();
  private readonly stops: (() => void)[] = [];
  private readonly entries = new WeakMap<CustomerForm, NewEntry<CrmCustomer>>();

  /** Of a customer, or of a new one in this stage. */
  of(id: string | undefined, stage: string) {
    const key = id ?? `new ${stage}`;
    const known = this.drafts.get(key);
    if (known) {
      this.comeBack(known.form.value);
      return known;
    }
    const draft = new Draft(async () => {
      const customer = id ? await ask(this.repo.getCustomer(id), CrmCustomer.read) : {};
      return customer instanceof Refusal ? customer : new CustomerForm(customer, stage);
    });
    this.drafts.set(key, draft);
    this.stops.push(keepWriting(`customer ${key}`, draft));
    return draft;
  }

  /** Gives the id of who has the same phone number already, when that is why it wasn't saved. */
  async save(draft: Draft<CustomerForm>) {
    let existingId: string | undefined;
    const isSaved = await draft.save(async (form) => {
      const { isNew } = form;
      const { id } = form.customer;
      const answer = await (id ? this.sendChange(form, id) : this.entryOf(form).send(form.content));
      if (succeeded(answer)) {
        tellCrmChange(isNew ? 'crm_customer_added' : 'crm_customer_updated');
        return true;
      }
      const [first] = answer.errors;
      if (first?.code === 'duplicate_phone') {
        showMessage(t('crm_duplicate_phone'));
        if (first.existingId !== id) existingId = first.existingId;
      } else showCrmError(answer);
      return false;
    });
    return { isSaved, existingId };
  }

  dispose() {
    for (const stop of this.stops) stop();
  }

  /** A draft may be old: what was changed elsewhere since stays so, unless the draft changes it too. */
  private async sendChange({ changes }: CustomerForm, id: string) {
    const now = await ask(this.repo.getCustomer(id), CrmCustomer.read);
    if (now instanceof Refusal) return now.answer;
    const newest = new CustomerForm(now, 'customer');
    newest.write(changes);
    return this.repo.saveCustomer(id, newest.content);
  }

  /** Who comes back may write about somebody else now, and must not change whom they sent before. */
  private comeBack(form: CustomerForm | undefined) {
    if (!form) return;
    form.isOld = true;
    this.entries.delete(form);
  }

  private entryOf(form: CustomerForm) {
    const known = this.entries.get(form);
    if (known) return known;
    const { repo } = this;
    const entry = new NewEntry<CrmCustomer>(
      {
        send: (arrived, body) => repo.saveCustomer(arrived?.id, body),
        list: async ({ stage, name, phone }) => {
          const search = String(phone ?? name);
          const request =
            stage === 'lead' ? repo.getLeads({ page: 1 }) : repo.getCustomers({ search, page: 1 });
          return ask(request, under('data', many(CrmCustomer)));
        },
        // A namesake's data would be written over.
        isSame: (row, sent) =>
          Object.entries(new CustomerForm(row, 'customer').content).every(([key, value]) =>
            key === 'phone' ? Boolean(value) === Boolean(sent.phone) : alike(value) === alike(sent[key]),
          ),
      },
      form.isOld,
    );
    this.entries.set(form, entry);
    return entry;
  }
}

/** Nothing is as good as an empty text, and tags come in any order. */
const alike = (value: unknown) =>
  Array.isArray(value)
    ? value
        .map(String)
        .toSorted((one, other) => one.localeCompare(other))
        .join()
    : value || '';

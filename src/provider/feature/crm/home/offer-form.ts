import { observable, observableRef } from 'mobx';

import type { Conversation } from '#/shared/chat/conversation';
import { changeCrm } from '#/shared/crm/crm-answer';
import { crmDay, crmNow, crmTime } from '#/shared/crm/crm-clock';
import { CrmLine } from '#/shared/crm/crm-models';
import { many, type Of, one, record, text } from '#/shared/records/record';
import { addDays, daysBetween } from '#/shared/time/calendar';
import { writeDay, writeWallClock } from '#/shared/time/write';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { LineDrafts } from '../jobs/line-drafts';
import { keepWriting } from '../kept-writing';
import { PvCrmRepo } from '../pv-crm-repo';

/** Three days are enough to think about it. */
const usualEnd = () => addDays(crmNow(), 3);

/** What was sent, and the newest message of the chat then: the offer stands above it once it has arrived. */
const Attempt = record({ sent: text, after: text });

const Kept = record({
  title: text,
  description: text,
  items: many(CrmLine),
  scheduledAt: crmTime,
  validUntil: crmDay,
  attempt: one(Attempt),
});

/** An offer while it is written. */
export class OfferForm {
  @observable accessor title = '';
  @observable accessor description = '';
  readonly lines = new LineDrafts([{}]);
  @observable accessor scheduledAt: Date | undefined;
  /** Its last day. */
  @observable accessor validUntil: Date | undefined = usualEnd();
  @observable accessor state: 'written' | 'underway' | 'sent' = 'written';
  /** There while nobody knows whether it has arrived. */
  @observableRef accessor attempt: Of<typeof Attempt> | undefined;
  private readonly begun = JSON.stringify(this.toJson());

  get titleProblem() {
    return this.title.trim() ? undefined : t('crm_required');
  }

  get total() {
    return this.lines.all.reduce((sum, line) => sum + line.total, 0);
  }

  toJson() {
    const { title, description, lines, scheduledAt, validUntil } = this;
    return {
      title: title.trim(),
      description: description.trim(),
      items: lines.all.map((line) => line.toJson()),
      scheduled_at: scheduledAt ? writeWallClock(scheduledAt) : null,
      valid_until: validUntil ? writeDay(validUntil) : null,
    };
  }

  get isChanged() {
    return this.state !== 'sent' && JSON.stringify(this.toJson()) !== this.begun;
  }

  /** All that a new start of the app needs to go on with it. */
  get changes() {
    const items = this.lines.all.map((line) => line.toJobJson());
    return { ...this.toJson(), items, attempt: this.attempt };
  }

  restore(changes: unknown) {
    const { title = '', description = '', items, scheduledAt, validUntil, attempt } = Kept.fromJson(changes);
    Object.assign(this, { title, description, scheduledAt, validUntil, attempt });
    this.lines.all = new LineDrafts(items).all;
  }
}

/** The offers that are being written, one for a chat. Each stays until it is sent, wherever the provider looks meanwhile. */
export class OfferForms {
  private readonly forms = new Map<string, OfferForm>();
  private readonly stops: (() => void)[] = [];
  private readonly repo = find(PvCrmRepo);

  of(channelId: string) {
    const form = this.forms.get(channelId) ?? this.begin(channelId);
    // One that has waited for days would be over before the customer reads it.
    if (form.validUntil && daysBetween(crmNow(), form.validUntil) < 0) form.validUntil = usualEnd();
    return form;
  }

  /** True once the customer has it. Who comes back to it while it is on its way can't send it again. */
  async send(conversation: Conversation) {
    const form = this.of(conversation.id);
    if (form.state === 'underway') return false;
    form.state = 'underway';
    const isSent = await this.deliver(form, conversation);
    form.state = isSent ? 'sent' : 'written';
    if (isSent) this.forms.delete(conversation.id);
    return isSent;
  }

  dispose() {
    for (const stop of this.stops) stop();
  }

  private begin(channelId: string) {
    const form = new OfferForm();
    this.forms.set(channelId, form);
    const written = {
      form: { value: form },
      get isChanged() {
        return form.isChanged;
      },
    };
    this.stops.push(keepWriting(`offer ${channelId}`, written));
    return form;
  }

  /** Where nobody knows whether it has arrived, the chat is asked first: nothing is offered twice. */
  private async deliver(form: OfferForm, conversation: Conversation) {
    const { id, messages } = conversation;
    const body = { channel_id: id, ...form.toJson() };
    const sent = JSON.stringify(body);
    const { attempt } = form;
    if (attempt && !(await conversation.refresh())) {
      showMessage(t('connection_to_api_server_failed'));
      return false;
    }
    if (attempt?.sent === sent && hasOfferAfter(attempt.after, body.title, messages.items)) {
      showMessage(t('crm_offer_sent'), { type: 'success', toast: true });
      return true;
    }
    form.attempt = { sent, after: messages.items?.[0]?.id };
    const request = this.repo.sendOffer(body);
    const isSent = Boolean(await changeCrm(request, 'crm_offer_sent'));
    if (!(await request).isFailure) form.attempt = undefined;
    return isSent;
  }
}

/** The newest messages come first. */
function hasOfferAfter(
  after: string | undefined,
  title: string,
  messages: Conversation['messages']['items'] = [],
) {
  const place = messages.findIndex(({ id }) => id === after);
  const newer = messages.slice(0, place < 0 ? messages.length : place);
  return newer.some(({ offer }) => offer?.title === title);
}

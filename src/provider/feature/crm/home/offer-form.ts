import { observable } from 'mobx';

import type { Conversation } from '#/shared/chat/conversation';
import { changeCrm } from '#/shared/crm/crm-answer';
import { crmNow } from '#/shared/crm/crm-clock';
import { addDays, daysBetween } from '#/shared/time/calendar';
import { writeDay, writeWallClock } from '#/shared/time/write';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';
import { LineDrafts } from '../work/line-drafts';

/** Three days are enough to think about it. */
const usualEnd = () => addDays(crmNow(), 3);

/** An offer while it is written. */
export class OfferForm {
  @observable accessor title = '';
  @observable accessor description = '';
  readonly lines = new LineDrafts([{}]);
  @observable accessor scheduledAt: Date | undefined;
  /** Its last day. */
  @observable accessor validUntil: Date | undefined = usualEnd();
  @observable accessor state: 'written' | 'underway' | 'sent' = 'written';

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
}

/** What was sent, and the newest message of the chat then: the offer stands above it once it has arrived. */
interface Attempt {
  readonly sent: string;
  readonly after: string | undefined;
}

/** The offers that are being written, one for a chat. Each stays until it is sent, wherever the provider looks meanwhile. */
export class OfferForms {
  private readonly forms = new Map<string, OfferForm>();
  /** Those that nobody has answered: they may have arrived. */
  private readonly unsure = new WeakMap<OfferForm, Attempt>();
  private readonly repo = find(PvCrmRepo);

  of(channelId: string) {
    const form = this.forms.get(channelId) ?? new OfferForm();
    this.forms.set(channelId, form);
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

  /** Where nobody knows whether it has arrived, the chat is asked first: nothing is offered twice. */
  private async deliver(form: OfferForm, conversation: Conversation) {
    const { id, messages } = conversation;
    const body = { channel_id: id, ...form.toJson() };
    const attempt = { sent: JSON.stringify(body), after: messages.items?.[0]?.id };
    const unsure = this.unsure.get(form);
    if (unsure && !(await conversation.refresh())) {
      showMessage(t('connection_to_api_server_failed'));
      return false;
    }
    const isThere = unsure?.sent === attempt.sent && hasOfferAfter(unsure.after, messages.items);
    if (isThere) showMessage(t('crm_offer_sent'), { type: 'success', toast: true });
    else {
      const request = this.repo.sendOffer(body);
      if (!(await changeCrm(request, 'crm_offer_sent'))) {
        if ((await request).isFailure) this.unsure.set(form, attempt);
        else this.unsure.delete(form);
        return false;
      }
    }
    return true;
  }
}

/** The newest messages come first. */
function hasOfferAfter(after: string | undefined, messages: Conversation['messages']['items'] = []) {
  const place = messages.findIndex(({ id }) => id === after);
  return messages.slice(0, place < 0 ? messages.length : place).some(({ offer }) => offer);
}

import { observable } from 'mobx';

import { changeCrm } from '#/shared/crm/crm-answer';
import { crmNow } from '#/shared/crm/crm-clock';
import { addDays } from '#/shared/time/calendar';
import { writeDay, writeWallClock } from '#/shared/time/write';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';
import { LineDrafts } from '../work/line-drafts';

/** An offer while it is written. */
export class OfferForm {
  @observable accessor title = '';
  @observable accessor description = '';
  readonly lines = new LineDrafts([{}]);
  @observable accessor scheduledAt: Date | undefined;
  /** Its last day. */
  @observable accessor validUntil: Date | undefined = addDays(crmNow(), 3);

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

/** The offers that are being written, one for a chat. Each stays until it is sent, wherever the provider looks meanwhile. */
export class OfferForms {
  private readonly forms = new Map<string, OfferForm>();
  private readonly repo = find(PvCrmRepo);

  of(channelId: string) {
    const form = this.forms.get(channelId) ?? new OfferForm();
    this.forms.set(channelId, form);
    return form;
  }

  async send(channelId: string) {
    const body = { channel_id: channelId, ...this.of(channelId).toJson() };
    const isSent = Boolean(await changeCrm(this.repo.sendOffer(body), 'crm_offer_sent'));
    if (isSent) this.forms.delete(channelId);
    return isSent;
  }
}

import { clock } from '#/platform/clock';
import { Answer } from '#/shared/api/answer';
import { ReadFailure } from '#/shared/api/ask';
import type { Conversation } from '#/shared/chat/conversation';
import { type CrmOffer, effectiveStatus } from '#/shared/chat/crm-offer-model';
import { crmTime } from '#/shared/crm/crm-clock';
import { Fields } from '#/shared/form/fields';
import { addDays, daysBetween } from '#/shared/time/calendar';
import { writeDay, writeWallClock } from '#/shared/time/write';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { Records } from '../crm-records';
import { figuresOf, linesOf, lineToJson, type Line } from '../jobs/lines';
import { PvCrmRepo } from '../pv-crm-repo';

/** Returns the default last day of an offer. Three days are enough for the customer to decide. */
const usualEnd = () => writeDay(addDays(clock.now, 3));

const begin = ({ id, title, description, items = [{}], scheduledAt, validUntil }: CrmOffer) => {
  const [start, end] = [scheduledAt, validUntil].map(crmTime.read);
  return {
    title: title ?? '',
    description: description ?? '',
    lines: linesOf(items) as readonly Line[],
    scheduledAt: start ? writeWallClock(start) : '',
    /** Last day on which the customer can accept the offer. */
    validUntil: end ? writeDay(end) : id ? '' : usualEnd(),
  };
};

export class OfferForm extends Fields<ReturnType<typeof begin>> {
  constructor(offer: CrmOffer) {
    super(begin(offer));
  }

  get total() {
    const figures = this.values.lines.map(figuresOf);
    return figures.reduce((sum, { quantity, unitPrice }) => sum + quantity * unitPrice, 0);
  }

  override restore(changes: Readonly<Record<string, unknown>>) {
    super.restore(changes);
    const end = crmTime.read(this.values.validUntil);
    // A restored draft may be days old. If the offer has expired meanwhile, it gets a new last day.
    if (end && daysBetween(clock.now, end) < 0) this.write({ validUntil: usualEnd() });
  }

  get content() {
    const { title, description, lines, scheduledAt, validUntil } = this.values;
    return {
      title: title.trim(),
      description: description.trim(),
      items: lines.map(lineToJson),
      scheduled_at: scheduledAt || null,
      valid_until: validUntil || null,
    };
  }
}

/** Returns the functions that load, send and withdraw the offers in a chat. */
export function offerRecords(conversation: Conversation): Records<CrmOffer, OfferForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'offer',
    done: ['crm_offer_sent', 'crm_offer_sent'],
    form: (offer) => new OfferForm(offer),
    async list() {
      if (!(await conversation.refresh()))
        return new ReadFailure(new Answer(1, undefined, t('connection_to_api_server_failed')));
      const offers = (conversation.messages.items ?? []).flatMap(({ offer }) => offer ?? []);
      return offers.filter((offer) => effectiveStatus(offer) === 'pending');
    },
    async save(known, content) {
      // The server can't change an offer, so the old one is withdrawn and the corrected one is sent.
      const taken = known && (await repo.withdrawOffer(known.id ?? ''));
      return taken?.isOutage ? taken : repo.sendOffer({ channel_id: conversation.id, ...content });
    },
    remove: (id) => repo.withdrawOffer(id),
  };
}

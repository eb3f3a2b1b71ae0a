/*
 * Draws a price offer inside a chat and lets the user act on it. The status, the user's role and
 * whether the offer is his own decide which buttons appear. Each button calls `answer`, which asks
 * for confirmation, posts the choice and then waits for `onChanged`, through which the chat brings
 * the card up to date. `statusNow` reads the offer back from the server, so that an answer can be
 * checked there and not only by the reply to the request.
 */
import { Tag } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { ask, ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { pageOf } from '#/shared/api/paged-list';
import { path } from '#/shared/api/path';
import { PriceConverter } from '#/shared/money/price-converter';
import { many } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { readCrmTime } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { showMessage } from '#/ui/messages';
import { PageLink } from '#/ui/page-link';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t, type TextKey, times } from '#/ui/texts';

import { ConversationData } from './conversation-models';
import { ConversationRepo } from './conversation-repo';
import { CrmOffer, effectiveStatus } from './crm-offer-model';

/**
 * Text and colour of the chip by the result of `effectiveStatus`. "pending" is left out on purpose
 * of the lookup: it and any unknown status fall back to the pending chip in the card.
 */
const statuses: Record<string, [TextKey, 'success' | 'danger' | 'neutral' | 'warning']> = {
  accepted: ['crm_status_accepted', 'success'],
  declined: ['crm_status_declined', 'danger'],
  withdrawn: ['crm_status_withdrawn', 'neutral'],
  expired: ['crm_status_expired', 'neutral'],
};

interface CrmOfferCardProps {
  offer: CrmOffer;
  /** Whether the user has made the offer. */
  isMine?: boolean;
  /** Called after the user has answered or withdrawn the offer, even if that failed. */
  onChanged: () => Promise<unknown>;
}

/** A provider's price offer. The customer can accept or decline it, and the provider can withdraw it. */
export const CrmOfferCard = observer(function CrmOfferCard({
  offer,
  isMine = false,
  onChanged,
}: CrmOfferCardProps) {
  // The defaults let an incomplete offer still be drawn. `total` is shown as the server gave it
  // and isn't added up from the items, so the two can differ.
  const { title, description, items = [], total = 0, scheduledAt, validUntil } = offer;
  const status = effectiveStatus(offer);
  const [text, tone] = statuses[status] ?? (['crm_status_pending', 'warning'] as const);
  // Relies on the effective status, so an offer whose time has run out loses its buttons even
  // while the server still says "pending". An unknown status has none either, although its chip
  // reads as pending.
  const isOpen = status === 'pending';
  const mayAnswer = isOpen && !isMine && side().role === 'customer';
  // Needs an accepted offer, a job id and a side that has a page for such jobs; if one is absent,
  // no link is drawn.
  const job = status === 'accepted' && offer.crmJobId && side().links.crmJob?.(offer.crmJobId);
  // Id of the title, handed to the accept and decline buttons as what they are about. `useId`
  // keeps it distinct when a chat shows several offers.
  const name = useId();
  // Can't be true together with `mayAnswer`, since one needs the user's own offer and the other
  // somebody else's.
  const mayWithdraw = isOpen && isMine && side().role === 'provider';
  return (
    <section className="bg-card border-brand/40 rounded-xl border p-3">
      <div className="flex items-center gap-2">
        <Tag size={18} aria-hidden className="text-accent shrink-0" />
        <h2 className="text-small min-w-0 flex-1 font-medium">{t('crm_custom_offer')}</h2>
        <Chip tone={tone}>{t(text)}</Chip>
      </div>
      <p id={name} className="mt-1.5 font-bold wrap-anywhere">
        {title}
      </p>
      {description && <p className="text-hint mt-0.5 line-clamp-4 wrap-anywhere">{description}</p>}
      <ul className="mt-2">
        {items.map(({ name = '', quantity = 1, unitPrice = 0 }, index) => (
          // oxlint-disable-next-line react/no-array-index-key
          <li key={index} className="flex justify-between gap-3">
            <span className="min-w-0 wrap-anywhere">{times(name, quantity)}</span>
            <span dir="ltr" className="shrink-0">
              {PriceConverter.exactly(quantity * unitPrice)}
            </span>
          </li>
        ))}
      </ul>
      <p className="border-line mt-2 flex justify-between gap-3 border-t pt-2 font-bold">
        <span>{t('crm_total')}</span>
        <span dir="ltr">{PriceConverter.exactly(total)}</span>
      </p>
      {scheduledAt && (
        <p className="text-small text-hint mt-1">
          {t('crm_scheduled_at')}:{' '}
          <span lang="en" dir="ltr">
            {showDay(readCrmTime(scheduledAt), 'd MMM y, h:mm a')}
          </span>
        </p>
      )}
      {validUntil && (
        <p className="text-small text-hint mt-1">
          {t('crm_valid_until')}:{' '}
          <span lang="en" dir="ltr">
            {showDay(readCrmTime(validUntil), 'd MMM y')}
          </span>
        </p>
      )}
      {mayAnswer && (
        <div className="mt-3 flex gap-2.5 *:flex-1">
          <Button look="soft" about={name} onClick={() => answer(offer, 'decline', onChanged)}>
            {t('crm_decline')}
          </Button>
          <Button about={name} onClick={() => answer(offer, 'accept', onChanged)}>
            {t('crm_accept')}
          </Button>
        </div>
      )}
      {mayWithdraw && (
        <div className="-mb-2 text-end">
          <Button look="plain" className="text-danger" onClick={() => answer(offer, 'withdraw', onChanged)}>
            {t('crm_withdraw')}
          </Button>
        </div>
      )}
      {job && (
        <div className="-mb-2 text-end">
          <PageLink to={job} className="button button-plain">
            {t('crm_view_job')}
          </PageLink>
        </div>
      )}
    </section>
  );
});

/**
 * Each key is also the last part of the address that is posted to, so renaming one changes the
 * request. `status` is what the server must report afterwards: "withdraw" is done once the offer
 * is "withdrawn".
 */
const questions = {
  accept: {
    title: 'crm_accept_offer_q',
    yes: 'crm_accept',
    done: 'crm_offer_accepted',
    status: 'accepted',
  },
  decline: {
    title: 'crm_decline_offer_q',
    yes: 'crm_decline',
    done: 'crm_offer_declined',
    status: 'declined',
  },
  withdraw: {
    title: 'crm_withdraw_offer_q',
    yes: 'crm_withdraw',
    done: 'crm_offer_withdrawn',
    status: 'withdrawn',
  },
} as const;

/**
 * Loads the offer's current status: for customers from the list of their offers, for providers from the
 * newest messages of the chat.
 */
async function statusNow({ id, channelId = '' }: CrmOffer) {
  const { api, role } = side();
  const client = side().client();
  // A provider's lookup covers page 1 of the chat only, so an offer further back isn't found.
  // Messages without an offer are dropped by the `?? []`.
  const offers = await (role === 'customer'
    ? ask(client.getData(`${api}/chat/offers`), many(CrmOffer).read)
    : ask(find(ConversationRepo).getConversation(channelId, 1), (page) =>
        pageOf(ConversationData)
          .read(page)
          ?.data.flatMap(({ offer }) => offer ?? []),
      ));
  // A failed read is passed on as it is, so the caller can tell it from an offer that wasn't in
  // the list, which gives undefined. The status is the server's own, without the expiry that
  // `effectiveStatus` adds.
  return offers instanceof ReadFailure ? offers : offers.find((one) => one.id === id)?.status;
}

/**
 * Asks the user to confirm, then sends the answer to the offer. The dialog stays busy until the card is up to
 * date.
 */
function answer(offer: CrmOffer, what: keyof typeof questions, onChanged: () => Promise<unknown>) {
  const { title, yes, done, status } = questions[what];
  // Accepting offer 12 posts to an address that ends in "/chat/offer/12/accept".
  const address = `${side().api}/chat/offer${path`/${offer.id}/${what}`}`;
  return confirm({
    title: t(title),
    description: what === 'accept' && t('crm_accept_offer_hint'),
    yes: t(yes),
    danger: what !== 'accept',
    run: async () => {
      // The body is empty because the address already says which offer and what answer.
      await change(side().client().postData(address, {}), {
        about: { chat: { channelId: offer.channelId }, crm: {} },
        // Compares with the one status that this answer leads to: after "accept", an offer that
        // reads "declined" doesn't count as done.
        isDone: () => whether(statusNow(offer), (now) => now === status),
        doneText: t(done),
        // Handles only codes that begin with "offer_" and come without a message, and returns true
        // for those. With a message, another code or an empty list of errors it returns false and
        // shows nothing itself.
        refused({ errors: [{ code = '', message = '' } = {}] }) {
          const isOver = code.startsWith('offer_') && !message;
          if (isOver) showMessage(t('crm_offer_not_pending'));
          return isOver;
        },
      });
      await onChanged();
    },
  });
}

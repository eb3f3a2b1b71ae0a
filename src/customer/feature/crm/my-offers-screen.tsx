/*
 * Lists the offers from the customer's chats, with a row of chips that filters them by status. The
 * server does the filtering, so each choice of a chip sends a new request into the same `Load`.
 * News about chats, a pull to refresh and a change on an offer card all reload with the status
 * that is chosen at that time. Each row adds the provider's name and a link to the chat above the
 * shared offer card.
 */
import { MessageCircle, Tag } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { ApiClient } from '#/customer/api/api-client';
import { pages } from '#/customer/pages';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { withQuery } from '#/shared/api/path';
import { CrmOfferCard } from '#/shared/chat/crm-offer-card';
import { CrmOffer } from '#/shared/chat/crm-offer-model';
import { SharedImages } from '#/shared/images/pictures';
import { useFresh } from '#/shared/news/use-fresh';
import { many } from '#/shared/records/record';
import { Chip } from '#/ui/chip';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

/**
 * Pairs of the status sent to the server and the key of the chip's text. The undefined status
 * stands for no filter, and the type of the `status` state is derived from this list, so a new
 * pair is enough to add a chip.
 */
const statuses = [
  [undefined, 'all'],
  ['pending', 'crm_status_pending'],
  ['accepted', 'crm_status_accepted'],
  ['declined', 'crm_status_declined'],
  ['expired', 'crm_status_expired'],
] as const;

/** Offers that providers have made in chats with the customer. */
export default observer(function CuCrmMyOffersScreen() {
  const [offers] = useState(() => new Load<readonly CrmOffer[]>());
  const [status, setStatus] = useState<(typeof statuses)[number][0]>();
  // Takes the status as a parameter because `choose` must load before React has rendered with the
  // new one. Without a status the query stays empty, so offers of all statuses are asked for.
  const load = (wanted: typeof status) =>
    offers.from(() =>
      ask(
        find(ApiClient).getData(withQuery('/api/v1/customer/chat/offers', wanted ? { status: wanted } : {})),
        many(CrmOffer).read,
      ),
    );
  useFresh(() => load(status), ['chat', 'crm']);
  const choose = (next: typeof status) => {
    // Empties the list only if the filter changes, so that pending offers don't stand under the
    // "accepted" chip while the new ones load. Tapping the chosen chip again keeps the list and
    // just reloads it.
    if (next !== status) offers.set(undefined);
    setStatus(next);
    // Passes `next`, since `status` in this closure is still the old value after `setStatus`.
    void load(next);
  };
  return (
    <Screen title={t('crm_my_offers')} cards width={720} onRefresh={() => load(status)}>
      <div className="no-scrollbar -mx-4 mb-4 flex gap-2 overflow-x-auto px-4 *:shrink-0">
        {statuses.map(([value, label]) => (
          <Chip key={label} chosen={value === status} onClick={() => choose(value)}>
            {t(label)}
          </Chip>
        ))}
      </div>
      <Loaded load={offers}>
        {(list) =>
          list.length === 0 ? (
            <EmptyView picture={<Tag />} title={t(status ? 'no_data_found' : 'crm_no_offers')} />
          ) : (
            <ul className="grid gap-5">
              {list.map((offer) => (
                <li key={offer.id}>
                  <OfferRow offer={offer} onChanged={() => load(status)} />
                </li>
              ))}
            </ul>
          )
        }
      </Loaded>
    </Screen>
  );
});

interface OfferRowProps {
  offer: CrmOffer;
  onChanged: () => Promise<unknown>;
}

const OfferRow = observer(function OfferRow({ offer, onChanged }: OfferRowProps) {
  // Both may be missing: without a company name the heading says that the account is closed, and
  // without a channel there is no link to the chat.
  const { provider, channelId } = offer;
  return (
    <>
      <div className="mb-1.5 flex min-h-11 items-center gap-2.5">
        <Picture
          src={provider?.logoFullPath}
          alt=""
          placeholder={SharedImages.userPlaceHolder}
          className="size-8 rounded-full"
        />
        <h2 className="min-w-0 flex-1 truncate font-medium">
          {provider?.companyName || t('chat_account_closed')}
        </h2>
        {channelId && (
          <PageLink to={pages.chat({ channelId })} className="link flex min-h-11 items-center gap-1.5">
            <MessageCircle size={16} aria-hidden /> {t('crm_open_chat')}
          </PageLink>
        )}
      </div>
      <CrmOfferCard offer={offer} onChanged={onChanged} />
    </>
  );
});

/*
 * Draws one advertisement as a card, with its number, title, type, creation day, run and a menu of
 * actions. Everything shown is derived on render from the `AdvertisementData` passed in, and the
 * components keep no state of their own. `observer` redraws them when observable data that they
 * read changes. The status chip is a separate component, which the card includes only when its
 * caller asks for it.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { readInDhaka, readInstant } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { PageLink } from '#/ui/page-link';
import { MenuButton } from '#/ui/panels/menu';
import { StatusChip } from '#/ui/status/status-chip';
import { digits, t, translate } from '#/ui/texts';

import { getPopupMenuList } from './advertisement-actions';
import { type AdvertisementData, getAdvertisementStatus, isAdvertisementExpired } from './advertisement-data';

interface Props {
  advertisement: AdvertisementData;
}

/** Returns the first and last day, such as "5 Mar, 2025 – 10 Mar, 2025". */
export const runOf = ({ startDate, endDate }: AdvertisementData) =>
  [startDate, endDate].map((date) => showDay(readInDhaka(date))).join(' – ');

/** Status of an advertisement, with "expired" beside it when its last day is over. */
export const AdvertisementStatus = observer(function AdvertisementStatus({ advertisement }: Props) {
  // The chip and the note beside it come from two separate checks. An approved advertisement that
  // ran from three days ago until yesterday still reads as "approved", while
  // `isAdvertisementExpired` is true, so "(expired)" appears next to the chip. The comparison with
  // `status` below keeps the word from showing twice when the status itself is "expired".
  const status = getAdvertisementStatus(advertisement);
  return (
    <span className="flex shrink-0 flex-wrap items-center justify-end gap-x-2">
      {isAdvertisementExpired(advertisement) && status !== 'expired' && (
        <span className="text-hint text-small">({t('expired')})</span>
      )}
      <StatusChip status={status}>{translate(status)}</StatusChip>
    </span>
  );
});

export const AdvertisementItem = observer(function AdvertisementItem({
  advertisement,
  showStatus,
}: Props & { showStatus: boolean }) {
  // The defaults stand in for absent fields, so the link, the number and the type get a string in
  // any case. `title` has no default because the heading falls back to `name` when it is missing
  // or empty.
  const { id = '', readableId = '', title, type = '', createdAt } = advertisement;
  const name = `${t('ad')} #${digits(readableId)}`;
  // The list may be empty for an advertisement that allows no action. The menu button is left out
  // then, so that no empty menu can be opened.
  const actions = getPopupMenuList(advertisement);
  return (
    <article className="card card-link flex h-full flex-col p-4">
      <div className="flex items-start gap-2">
        <div className="min-w-0 flex-1">
          <div className="flex flex-wrap items-center justify-between gap-x-3 gap-y-1">
            <span className="text-hint text-small wrap-anywhere">{name}</span>
            {showStatus && <AdvertisementStatus advertisement={advertisement} />}
          </div>
          <h2 className="mt-1 font-medium wrap-anywhere">
            <PageLink to={pages.advertisement({ advertisementId: id })} className="card-cover">
              {title || name}
            </PageLink>
          </h2>
          <p className="text-hint text-small">{translate(type)}</p>
        </div>
        {actions.length > 0 && (
          <span className="relative z-1 -me-2.5 -mt-2.5">
            <MenuButton label={name} actions={actions} />
          </span>
        )}
      </div>
      <dl className="border-line text-small mt-3 grid grid-cols-[auto_1fr] gap-x-3 gap-y-1 border-t pt-3">
        <dt className="text-hint">{t('ad_created')}</dt>
        <dd lang="en" className="text-end">
          {showDay(readInstant(createdAt))}
        </dd>
        <dt className="text-hint">{t('duration')}</dt>
        <dd lang="en" className="text-end">
          {runOf(advertisement)}
        </dd>
      </dl>
    </article>
  );
});

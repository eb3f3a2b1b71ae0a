/*
 * Draws one offered sub-category as a card: picture, name, day of subscribing, a menu and three
 * booking counts. The link on the name and the first menu action lead to the same page of
 * services, while the other action asks to stop offering the sub-category. The card holds no state
 * of its own and gets everything from `subscription`.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { readInstant } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { MenuButton } from '#/ui/panels/menu';
import { Picture } from '#/ui/pictures/picture';
import { richText } from '#/ui/rich-text';
import { digits, t } from '#/ui/texts';

import { askToCease } from './ask-to-offer';
import { offeredIn, type SubscriptionModelData } from './catalogue-models';

/** Card of a sub-category that the provider offers, with the number of its bookings. */
export const SubscriptionItem = observer(function SubscriptionItem({
  subscription,
}: {
  subscription: SubscriptionModelData;
}) {
  // The empty object lets the next line read from a missing `subCategory` without throwing.
  // `createdAt` gets no default, so the line with the day is left out when there is none.
  const { subCategoryId = '', categoryId = '', subCategory = {}, createdAt } = subscription;
  const { name = '', imageFullPath } = subCategory;
  // `fromPage` matters after the provider unsubscribes there: any value but "category" lets that
  // page close itself, if there is a page to go back to.
  const page = pages.services({ id: subCategoryId, categoryId, name, fromPage: 'subscription_details' });
  // The order here is the order on the card. `as const` keeps the statuses as literal types, since
  // they also serve as text keys. A missing count becomes 0 below and is drawn in the pale hint
  // colour, while a count such as 3 is bold.
  const counts = [
    ['ongoing', subscription.ongoingBookingCount],
    ['completed', subscription.completedBookingCount],
    ['canceled', subscription.canceledBookingCount],
  ] as const;
  return (
    <article className="card card-link p-4">
      <div className="flex items-center gap-3">
        <Picture src={imageFullPath} alt="" className="size-12.5 rounded-lg" />
        <div className="min-w-0 flex-1">
          <h2 className="truncate font-medium">
            <PageLink to={page} className="card-cover">
              {name}
            </PageLink>
          </h2>
          {createdAt && (
            <p className="text-hint text-small">
              {richText(t('subscribed_since'), {
                day: <span lang="en">{showDay(readInstant(createdAt))}</span>,
              })}
            </p>
          )}
        </div>
        <MenuButton
          label={name}
          className="icon-button relative z-1 -me-2.5 size-11"
          actions={[
            {
              label: t('see_services', { count: offeredIn(subCategory) }),
              onClick: () => navigator.to(page),
            },
            {
              label: t('unsubscribe'),
              danger: true,
              // Both ids are passed on, because the state of a sub-category can only be looked up
              // within its category.
              onClick: () => askToCease({ subCategoryId, categoryId, name }),
            },
          ]}
        />
      </div>
      <dl className="mt-3 flex flex-wrap gap-x-5">
        {counts.map(([status, count = 0]) => (
          <div key={status} className="flex flex-row-reverse items-baseline gap-1.5">
            <dt className="text-hint text-small">{t(status)}</dt>
            <dd className={count ? 'font-bold' : 'text-hint'}>{digits(count)}</dd>
          </div>
        ))}
      </dl>
    </article>
  );
});

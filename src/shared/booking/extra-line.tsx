/*
 * Draws an extra work item as a row, and also puts items into words. One table of statuses gives
 * both the chip and the sentences their text, so the two agree. To report changes, a caller keeps
 * the string from extraStates and later passes it to extrasInWords as `before`; items whose id and
 * status are both found there are left out.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { openImageDialog } from '#/shared/images/image-dialog';
import { PriceConverter } from '#/shared/money/price-converter';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Chip } from '#/ui/chip';
import { Picture } from '#/ui/pictures/picture';
import { digits, t, type TextKey, times } from '#/ui/texts';

import type { BookingExtra } from './extra-model';

/**
 * "pending" is left out on purpose of lookup: statusOf supplies it as the fallback. "unanswered"
 * is the status that extrasOf gives to pending items of an ended job.
 */
const statuses: Record<string, [TextKey, 'success' | 'danger' | 'neutral' | 'warning']> = {
  approved: ['extra_status_approved', 'success'],
  rejected: ['extra_status_rejected', 'danger'],
  cancelled: ['extra_status_cancelled', 'neutral'],
  unanswered: ['extra_status_unanswered', 'neutral'],
};

/**
 * A status without an entry, such as "pending" or one unknown here, shows as pending in the
 * warning tone.
 */
const statusOf = (status: string) => statuses[status] ?? (['extra_status_pending', 'warning'] as const);

export const ExtraStatusChip = observer(function ExtraStatusChip({ status }: { status: string }) {
  const [text, tone] = statusOf(status);
  return <Chip tone={tone}>{t(text)}</Chip>;
});

export const extraTitle = ({ name, quantity }: BookingExtra) => times(name, quantity);

const stateOf = ({ id, status }: BookingExtra) => `${id} ${status}`;
/**
 * Two items give "7 pending,8 approved". When item 7 is approved, its state "7 approved" isn't in
 * that string, so extrasInWords describes item 7 and skips item 8. It splits at commas and
 * compares whole entries, so the separator here and the split there must stay the same.
 */
export const extraStates = (extras: readonly BookingExtra[] = []) => extras.map(stateOf).join(',');

/**
 * Describes the extra work items that are new or have a new status since `before`, a list of ids and
 * statuses.
 */
export const extrasInWords = (extras: readonly BookingExtra[] = [], before = '') =>
  extras
    .filter((extra) => !before.split(',').includes(stateOf(extra)))
    .map((extra) => `${t('extras_title')}: ${extraTitle(extra)}, ${t(statusOf(extra.status)[0])}`)
    .join('. ');

interface ExtraLineProps {
  extra: BookingExtra;
  /** Buttons for this extra work item, such as one to cancel it. */
  children?: ReactNode;
}

/** Row of an extra: work or material that wasn't booked, and that the customer has to approve. */
export const ExtraLine = observer(function ExtraLine({ extra, children }: ExtraLineProps) {
  // Quantity, total and status need no defaults, as BookingExtra.read fills them in.
  const { name = '', quantity, unitPrice = 0, total, note, photo, status, createdAt } = extra;
  // The unit price shows just for quantities other than 1, for example 100 × 2.5 before the time.
  // The picture has an empty alt text because its button already carries the label.
  return (
    <li className="border-line border-t py-3 first:border-0 first:pt-0 last:pb-0">
      <div className="flex gap-3">
        {photo && (
          <button
            type="button"
            aria-label={`${name}: ${t('view')}`}
            onClick={() => openImageDialog({ image: photo, title: name })}
            className="h-fit overflow-hidden rounded-lg"
          >
            <Picture src={photo} alt="" className="size-12" />
          </button>
        )}
        <div className="min-w-0 flex-1">
          <div className="flex items-start justify-between gap-3">
            <p id={`extra-${extra.id}`} className="min-w-0 font-medium wrap-anywhere">
              {extraTitle(extra)}
            </p>
            <b dir="ltr" className="shrink-0">
              {PriceConverter.exactly(total)}
            </b>
          </div>
          <div className="mt-0.5 flex flex-wrap items-center justify-between gap-x-3 gap-y-1">
            <p dir="ltr" className="text-small text-hint">
              {quantity !== 1 && `${PriceConverter.exactly(unitPrice)} × ${digits(quantity)} · `}
              <span lang="en">{showDayAndTime(readInstant(createdAt))}</span>
            </p>
            <ExtraStatusChip status={status} />
          </div>
          {note && <p className="text-hint mt-1 line-clamp-3 wrap-anywhere">{note}</p>}
        </div>
      </div>
      {children}
    </li>
  );
});

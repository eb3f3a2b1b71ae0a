/*
 * Lists the edits of a repeated booking in a dialog, with one expandable row for each edit. The
 * booking's own services travel along to each row, because the lines of an edit carry just a
 * service id. A row's heading comes from the old and new quantities and the isMultiple flag. Its
 * subtotal is worked out from the logged lines, while discount and VAT are taken from the edit as
 * stored.
 */
import { observer } from 'mobx-react-lite';

import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Expandable } from '#/ui/lists/expandable';
import { navigator } from '#/ui/navigator';
import { digits, t } from '#/ui/texts';

import { AmountLine } from './amount-line';
import type { BookingDetailsContent, ItemService, RepeatHistory } from './booking-model';
import { BookingHelper } from './repeat-figures';
import { ServiceLines } from './service-lines';

/** Opens a dialog with all edits of a repeated booking. */
export const openEditHistory = ({ repeatHistory = [], detail = [] }: BookingDetailsContent) =>
  navigator.dialog(
    <ul className="divide-line divide-y px-5 pb-5">
      {repeatHistory.map((edit) => (
        <Edit key={edit.id} edit={edit} booked={detail} />
      ))}
    </ul>,
    { title: t('edit_history_log'), width: 520 },
  );

interface EditProps {
  edit: RepeatHistory;
  /** Services of the repeated booking, with the names of their variations: an edit stores only the keys. */
  booked: readonly ItemService[];
}

const Edit = observer(function Edit({ edit, booked }: EditProps) {
  // Defaults keep a row readable when fields are missing. isMultiple has none, so a missing flag
  // reads as an edit of a single visit.
  const {
    readableId = '',
    createdAt,
    oldQuantity = '',
    newQuantity = '',
    isMultiple,
    logDetails = [],
  } = edit;
  // Matches by service id alone, so two variations of one service get the same record. An id that
  // isn't among the booked services gives undefined, and the line is still passed on.
  const serviceOf = (id?: string) => booked.find(({ serviceId }) => serviceId === id)?.service;
  return (
    <li>
      <Expandable
        title={
          <>
            <span className="flex justify-between gap-3 font-medium">
              #{digits(readableId)}
              <span lang="en" dir="ltr">
                {showDayAndTime(readInstant(createdAt))}
              </span>
            </span>
            <span className="text-small text-hint flex justify-between gap-3">
              {t('quantity_changed', { from: digits(oldQuantity), to: digits(newQuantity) })}
              <span>{t(isMultiple ? 'edited_multiple_booking' : 'edited_only_this_single_booking')}</span>
            </span>
          </>
        }
      >
        <dl className="flex flex-col gap-2">
          <ServiceLines lines={logDetails.map((line) => ({ ...line, service: serviceOf(line.serviceId) }))} />
          <AmountLine label={t('sub_total')} amount={BookingHelper.getSubTotalCost({ detail: logDetails })} />
          <AmountLine sign="−" label={t('service_discount')} amount={edit.totalDiscountAmount} />
          <AmountLine sign="+" label={t('service_vat')} amount={edit.totalTaxAmount} />
        </dl>
      </Expandable>
    </li>
  );
});

/*
 * Renders one service of a booking with its picture, name, variant, price and, unless the booking
 * is fixed, a stepper for its quantity. Changes go through the shared `BookingEdit`: a new
 * quantity to `setQuantity`, a removal to `remove`. While `edit.isPricing` holds, the stepper is
 * disabled and the row can't be swiped, so no second change starts from here before the first one
 * is priced.
 */
import { observer } from 'mobx-react-lite';

import { variantOf } from '#/shared/booking/variant';
import { PriceConverter } from '#/shared/money/price-converter';
import { Stepper } from '#/ui/fields/stepper';
import { SwipeRow } from '#/ui/lists/swipe-row';
import { confirm } from '#/ui/panels/confirm';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import type { BookingEdit, EditLine } from './booking-edit';

interface EditedLineProps {
  edit: BookingEdit;
  line: EditLine;
  total: number | undefined;
}

/** Row of a booked service in the edit form. */
export const EditedLine = observer(function EditedLine({ edit, line, total }: EditedLineProps) {
  const { name, service, quantity } = line;
  // Used by the stepper, where a tap too many on the minus side could remove the service. A swipe
  // calls `edit.remove` directly, without this question.
  const ask = () =>
    confirm({
      title: t('are_you_sure_to_delete_this_service'),
      description: name,
      yes: word('remove'),
      danger: true,
      run: () => edit.remove(line),
    });
  const content = (
    <div className="card flex flex-wrap items-center justify-end gap-3 p-3">
      <div className="flex min-w-0 flex-1 basis-[12em] items-center gap-3">
        <Picture src={service?.thumbnailFullPath} alt="" className="size-16 rounded-lg" />
        <div className="min-w-0 flex-1">
          <p className="line-clamp-2 leading-normal font-medium">{name}</p>
          <p className="text-hint text-small line-clamp-1">{variantOf(line)}</p>
          <p dir="ltr" className="text-brand text-start font-medium">
            {PriceConverter.exactly(total)}
          </p>
        </div>
      </div>
      {!edit.isFixed && (
        <Stepper
          label={name}
          value={quantity}
          disabled={edit.isPricing}
          onChange={(value) => void edit.setQuantity(line, value)}
          {...(edit.canRemove && { onRemove: () => void ask() })}
        />
      )}
    </div>
  );
  // The plain row has no swipe at all, so a service that has to stay can't be dragged away.
  if (!edit.canRemove || edit.isPricing) return content;
  return (
    <SwipeRow share={30} label={`${word('remove')}: ${name}`} onDelete={() => edit.remove(line)}>
      {content}
    </SwipeRow>
  );
});

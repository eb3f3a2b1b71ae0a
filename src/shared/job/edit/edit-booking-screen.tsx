/*
 * Binds the screen's inputs to a `BookingEdit`, whose observable fields hold the user's changes
 * until they are saved. `BookingFormScreen` loads the booking, creates the `BookingEdit` and
 * passes it to `Changes`, whose controls write straight into it. On saving, `askFirst` puts its
 * questions while the form follows news about the booking, and only then does `edit.save()` send
 * the result.
 */
import { CalendarClock, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { clock } from '#/platform/clock';
import { whenDone } from '#/shared/api/change';
import { showVisit } from '#/shared/booking/booking-card';
import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { follow } from '#/shared/news/follow';
import { configuration } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { CheckBox } from '#/ui/fields/check-box';
import { pickDay } from '#/ui/fields/date-field';
import { FieldButton } from '#/ui/fields/field-button';
import { SelectField } from '#/ui/fields/select-field';
import { Switch } from '#/ui/fields/switch';
import { pickTime } from '#/ui/fields/time-field';
import { useLayer } from '#/ui/layer';
import { t, translate } from '#/ui/texts';

import { confirmCashReceived, confirmStatus } from '../confirm-status';
import { confirmUnansweredExtras } from '../confirm-unanswered-extras';
import { BookingEdit } from './booking-edit';
import { BookingFormScreen } from './booking-form-screen';
import { EditedLine } from './edited-line';
import { openServicesToAdd } from './services-to-add';

/**
 * Months count from zero, so this is 1 January 2101.
 */
const lastDay = new Date(2101, 0, 1);

interface EditBookingProps {
  kind?: BookingKind;
  id?: string;
  /** Returns the field in which a provider chooses the serviceman. */
  people?: (edit: BookingEdit) => ReactNode;
}

/** Form to change services, time, status and payment of a booking, a series or one of its visits. */
export const EditBookingScreen = observer(function EditBookingScreen({
  kind = 'regular',
  id = '',
  people,
}: EditBookingProps) {
  const layer = useLayer();
  const save = async (edit: BookingEdit) => {
    // `isEnd` and `closesDate` are read before the questions, so whether the page closes depends
    // on the form as it was when saving began.
    const { work, isEnd, closesDate } = edit;
    // During `save`, the form doesn't reload by itself. Keep it up to date while `askFirst` asks the user.
    const stop = follow(['booking'], () => edit.follow(), work.isAbout);
    // Saving posts the status, time and payment together, even those the user left alone. If the
    // user changed only the time and somebody else changes the status during the questions,
    // following takes over the new status, and the old one isn't sent back. `finally` ends the
    // following after a yes, a no or an error.
    const isSure = await askFirst(edit).finally(stop);
    if (!isSure) return false;
    // Closes the page if the booking is now finished, or is a visit that is now paid: neither can be changed
    // any more.
    return whenDone(edit.save(), () => (isEnd || closesDate) && layer.close());
  };
  // `isComplete` holds back saving while a price is requested, because a row gets its new quantity
  // only with the answer. After a change from 2 to 3, `wanted` still contains 2 until then.
  return (
    <BookingFormScreen
      title={t('edit_booking')}
      button={t('update_status')}
      kind={kind}
      id={id}
      isOpen={(work) => work.isEditable}
      begin={(work) => new BookingEdit(work)}
      services={(edit) => edit.content}
      tooLate={(edit) => edit.tooLate}
      isComplete={(edit) => !edit.isPricing}
      send={save}
    >
      {(edit) => <Changes edit={edit} people={people} />}
    </BookingFormScreen>
  );
});

/** Asks before a change that can't be undone. */
async function askFirst(edit: BookingEdit) {
  // The first refusal ends the chain, so later questions aren't asked. A save that neither
  // finishes the job nor closes a visit, such as a new time, skips the comparison of services at
  // the end.
  const { work, status, isFinishing, isEnd, closesDate } = edit;
  if (isFinishing && !(await confirmUnansweredExtras(work))) return false;
  if (!(await confirmStatus(work, status, edit))) return false;
  // Applies to a visit marked as paid whose job goes on, such as one with the status "ongoing".
  // With "completed" or "canceled", only the questions above are asked.
  if (!isEnd && closesDate && !(await confirmCashReceived(edit))) return false;
  // Others may have changed the services during the questions above. Saving would undo their change.
  return !(isFinishing || closesDate) || edit.checkServicesUnchanged();
}

interface ChangesProps {
  edit: BookingEdit;
  people: EditBookingProps['people'];
}

/**
 * Rows and `edit.totals` are matched by position, so both must keep the same order. One new
 * quantity can change the price of other rows, because the coupon is split again: with a coupon of
 * 100 and rows of 300 and 100, tripling the first gives shares of 90 and 10, so the second now
 * costs 90.
 */
const Changes = observer(function Changes({ edit, people }: ChangesProps) {
  // A series gets no fields for time, serviceman, status or payment, and `people` isn't called for
  // it.
  const isSeries = edit.kind === 'series';
  return (
    <>
      {isSeries ? <NextDate edit={edit} /> : <Circumstances edit={edit} people={people?.(edit)} />}
      <section className="card flex flex-col gap-3 p-4">
        <div className="flex min-h-11 items-center justify-between gap-3">
          <h2 className="text-large font-bold">{t('service_list')}</h2>
          {edit.canAdd && (
            <Button
              look="plain"
              icon={<Plus size={18} aria-hidden />}
              disabled={edit.isFixed}
              onClick={() => openServicesToAdd(edit)}
            >
              {t('add_service')}
            </Button>
          )}
        </div>
        {edit.lines.map((line, index) => (
          // Two rows can have the same service and variation, so the key needs the index.
          // oxlint-disable-next-line react/no-array-index-key
          <EditedLine
            key={`${line.serviceId} ${line.variantKey} ${index}`}
            edit={edit}
            line={line}
            total={edit.totals[index]}
          />
        ))}
        {isSeries && edit.work.booking?.nextService && (
          <CheckBox checked={edit.isForAll} onChange={(isForAll) => (edit.isForAll = isForAll)}>
            {t('if_want_to_update_for_all_upcoming_booking')}
          </CheckBox>
        )}
      </section>
    </>
  );
});

/** Card with the next or ongoing visit of a repeated booking. The form changes this visit. */
const NextDate = observer(function NextDate({ edit }: { edit: BookingEdit }) {
  const { next } = edit.work;
  // Without a next visit only this card is left out; the list of services stays.
  if (!next) return null;
  return (
    <section className="card flex items-center gap-3 p-4">
      <CalendarClock size={20} aria-hidden className="text-accent shrink-0" />
      <div className="min-w-0 flex-1">
        <p className="text-hint">
          {t(next.bookingStatus === 'accepted' ? 'next_upcoming' : 'currently_ongoing')}
        </p>
        <p lang="en" dir="ltr" className="text-start font-medium">
          {showVisit(next.serviceSchedule)}
        </p>
      </div>
      <BookingStatusButtonWidget status={next.bookingStatus} />
    </section>
  );
});

const Circumstances = observer(function Circumstances({
  edit,
  people,
}: {
  edit: BookingEdit;
  people: ReactNode;
}) {
  // Cancelling either picker leaves the schedule as it was.
  const reschedule = async () => {
    const now = clock.now;
    const title = t('service_schedule');
    // `from` limits only the day, so an earlier time today can still be picked. `edit.reschedule`
    // catches that.
    const day = await pickDay({ title, value: edit.time, from: now, to: lastDay, farAway: true });
    const time =
      day &&
      (await pickTime({ title, value: edit.time, hours: configuration().timeFormat === '24' ? '24' : '12' }));
    if (!day || !time) return;
    // Seconds become zero, so the current minute counts as past: at 14:30:20, picking 14:30 today
    // shows a message and brings back the booking's own time.
    edit.reschedule(
      new Date(day.getFullYear(), day.getMonth(), day.getDate(), time.getHours(), time.getMinutes()),
    );
  };
  // `mayChangePaid` looks at the loaded booking, not at the switch, so the switch stays visible
  // after the user turns it on and can be turned off again.
  return (
    <section className="card flex flex-col gap-4 p-4">
      <FieldButton
        label={t('service_schedule')}
        value={
          edit.schedule && (
            <span lang="en" dir="ltr">
              {showVisit(edit.schedule)}
            </span>
          )
        }
        icon={<CalendarClock size={20} />}
        onClick={() => void reschedule()}
      />
      {people}
      <SelectField
        label={t('booking_status')}
        value={edit.status}
        onChange={(status) => (edit.status = status)}
        options={edit.statuses.map((value) => ({ value, label: translate(value) }))}
      />
      {edit.mayChangePaid && (
        <Switch
          label={t('payment_status')}
          note={t(edit.isPaid ? 'paid' : 'unpaid')}
          on={edit.isPaid}
          onChange={(isPaid) => (edit.isPaid = isPaid)}
        />
      )}
    </section>
  );
});

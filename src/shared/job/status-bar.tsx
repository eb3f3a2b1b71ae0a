import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { clock } from '#/platform/clock';
import type { BookingStatus } from '#/shared/booking/booking-model';
import { useDraft } from '#/shared/form/use-draft';
import { SharedImages } from '#/shared/images/pictures';
import { configuration, side } from '#/shared/side/side';
import { daysBetween } from '#/shared/time/calendar';
import { dayAndTime } from '#/shared/time/name-of-day';
import { readWallClock } from '#/shared/time/read';
import { Button } from '#/ui/button';
import { SelectField } from '#/ui/fields/select-field';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

import { askForPhoto } from './camera-button-sheet';
import { confirmJobDone, confirmStatus } from './confirm-status';
import { confirmUnansweredExtras } from './confirm-unanswered-extras';
import { sendAndAskCode } from './otp-verification-bottom-sheet';
import { askForPayment } from './payment-receive-dialog';
import type { WorkBooking } from './work-booking';
import { nextSteps } from './work-rules';

const narrow = 'w-[max(112px,5rem)] shrink-0 !px-2 whitespace-nowrap';

/** Buttons that change a booking's status; nothing if no other status is possible. */
export const StatusBar = observer(function StatusBar({ work }: { work: WorkBooking }) {
  const { booking, kind, steps, completion } = work;
  useDraft(`proof of ${work.id}`, () => completion);
  if (!booking?.bookingStatus) return null;
  if (kind === 'series' && side().role === 'provider') return <SeriesStatus status={booking.bookingStatus} />;
  if (steps.length === 0) return null;
  const { status = booking.bookingStatus, isStatusUpdating } = completion;
  if (completion.needsOtp) {
    return (
      <div className="flex gap-2.5">
        <button
          type="button"
          aria-label={t('cancel')}
          disabled={isStatusUpdating}
          onClick={() => completion.choose(undefined)}
          className="icon-button size-11 shrink-0"
        >
          <X size={22} />
        </button>
        <Button className="flex-1" busy={isStatusUpdating} onClick={() => sendAndAskCode(work)}>
          {t('request_for_otp')}
        </Button>
      </div>
    );
  }
  return (
    <div className="flex gap-2.5">
      <SelectField
        hideLabel
        label={t('booking_status')}
        value={status}
        options={[booking.bookingStatus, ...steps, ...stepsTooLate(work)].map((value) => ({
          value,
          label: t(value),
        }))}
        disabled={isStatusUpdating}
        onChange={(chosen) => void choose(work, chosen)}
      />
      {status === booking.bookingStatus ? (
        <Button
          className={narrow}
          // If no serviceman is assigned yet, the main button is the one that assigns him, so this one is
          // only outlined.
          look={side().role === 'provider' && work.lacksServiceman ? 'outlined' : 'filled'}
          busy={isStatusUpdating}
          onClick={() => goOn(work)}
        >
          {t(status === 'accepted' ? 'start_work' : 'finish_work')}
        </Button>
      ) : (
        <Button className={narrow} busy={isStatusUpdating} onClick={() => moveTo(work, status)}>
          {t('change')}
        </Button>
      )}
    </div>
  );
});

/**
 * Returns statuses that stay in the provider's list although it is too late for them: "canceled" for an
 * ongoing job. Choosing one only shows the reason.
 */
function stepsTooLate({ booking, kind, rights }: WorkBooking): BookingStatus[] {
  if (side().role !== 'provider' || booking?.bookingStatus !== 'ongoing') return [];
  const before = nextSteps({ ...booking, bookingStatus: 'accepted' }, kind, rights);
  return before.filter((step) => step === 'canceled');
}

/**
 * Status of a repeated booking, which depends on the status of its visits. If the user chooses "canceled", a
 * dialog explains how to cancel a single visit.
 */
const SeriesStatus = observer(function SeriesStatus({ status }: { status: BookingStatus }) {
  if (status !== 'accepted' && status !== 'ongoing') return null;
  return (
    <SelectField
      hideLabel
      label={t('booking_status')}
      value={status}
      options={[status, 'canceled' as const].map((value) => ({ value, label: t(value) }))}
      onChange={(chosen) => {
        if (chosen === 'canceled') explainCancelling();
      }}
    />
  );
});

const explainCancelling = () =>
  navigator.dialog(<CancelHint />, {
    title: t("you_can't_cancel_full_booking"),
    picture: SharedImages.warning,
    cross: false,
    width: 400,
  });

const CancelHint = observer(function CancelHint() {
  const layer = useLayer();
  return (
    <div className="px-5 pt-2 pb-5 text-center">
      <p className="text-hint mb-6">{t('if_you_face_any_problem_and_want_to_cancel')}</p>
      <Button wide onClick={() => layer.close()}>
        {t('okay')}
      </Button>
    </div>
  );
});

/** Takes the usual next step: starts the job, or finishes it. */
async function goOn(work: WorkBooking) {
  const { completion, steps } = work;
  if (steps[0] === 'ongoing') return start(work);
  if (!(await confirmUnansweredExtras(work))) return false;
  if (askForProof(work)) {
    const { bookingOtpVerification: code, serviceCompletePhotoEvidence: photos } = configuration();
    if (code && !photos) sendAndAskCode(work);
    return undefined;
  }
  // Prevents finishing the job by an accidental tap.
  if (await confirmJobDone(work)) return completion.changeBookingStatus('completed');
  completion.choose(undefined);
  return false;
}

async function moveTo(work: WorkBooking, status: BookingStatus) {
  const { completion } = work;
  if (await confirmStatus(work, status)) return completion.changeBookingStatus(status);
  completion.choose(undefined);
  return false;
}

/** Starts the job. As this can't be undone, it asks first unless the visit is today. */
function start({ booking, completion }: WorkBooking) {
  const visit = readWallClock(booking?.serviceSchedule);
  const run = () => completion.changeBookingStatus('ongoing');
  if (visit && daysBetween(clock.today, visit) === 0) return run();
  return confirm({
    title: t('start_this_job_now'),
    description: visit && t('job_is_not_today', dayAndTime(visit)),
    yes: t('start_work'),
    no: t('not_now'),
    run,
  });
}

async function choose(work: WorkBooking, status: BookingStatus) {
  const isTooLate = status === 'canceled' && work.booking?.bookingStatus === 'ongoing';
  if (isTooLate) showMessage(t('too_late_to_cancel'), { type: 'info' });
  else if (status !== 'completed') work.completion.choose(status);
  else if (await confirmUnansweredExtras(work)) askForProof(work);
}

/**
 * Asks for photos or cash if completing the job needs them. Returns false if the job can be completed at
 * once.
 */
function askForProof(work: WorkBooking) {
  const { completion } = work;
  completion.choose('completed');
  const { serviceCompletePhotoEvidence: photos, bookingOtpVerification: code } = configuration();
  if (photos && completion.pickedPhotoList.length === 0) void askForPhoto(work);
  const isAllAsked = side().role === 'serviceman' && photos === false && code === false;
  const asksForCash = isAllAsked && work.cashDue > 0;
  if (asksForCash) askForPayment(work);
  return photos === true || code === true || asksForCash;
}

import { observable, observableRef } from 'mobx';

import { change, type Outcome, type UnconfirmedChange, whenDone } from '#/shared/api/change';
import { path } from '#/shared/api/path';
import type { BookingDetailsContent, BookingStatus } from '#/shared/booking/booking-model';
import { cashTakenOf, transferOf } from '#/shared/booking/money';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { FileValidationHelper } from '#/shared/files/file-validation';
import type { Writable } from '#/shared/form/draft';
import { PriceConverter } from '#/shared/money/price-converter';
import { configuration, side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { type Layer, navigator } from '#/ui/navigator';
import { t, type TextKey } from '#/ui/texts';

import type { WorkBooking } from './work-booking';

export const mostPhotos = 5;

const doneTexts = {
  pending: 'booking_is_changed',
  accepted: 'now_accepted',
  ongoing: 'work_has_started',
  completed: 'work_has_ended',
  canceled: 'booking_cancelled_successfully',
} as const satisfies Record<BookingStatus, TextKey>;

/** What whoever moves a booking on reads then. */
export const statusDoneText = (status: BookingStatus, kind: BookingKind) =>
  t(status === 'canceled' && kind === 'occurrence' ? 'date_is_canceled' : doneTexts[status]);

/** As the server has it once the cash is taken: all that was added until then is paid with it. */
const paidInCash = (booking: BookingDetailsContent = {}) =>
  booking.isPaid || booking.paymentMethod !== 'cash_after_service'
    ? booking
    : { ...booking, isPaid: true, additionalCharge: 0 };

/**
 * How a booking moves on, and what it takes to complete it: photos of the work, and the code that the customer has. These
 * wait here until the server has taken them, whatever becomes of a sheet, a request or the page's data meanwhile.
 */
export class Completion implements Writable {
  @observable accessor isStatusUpdating = false;
  @observable accessor isWrongOtp = false;
  @observable accessor otp = '';
  @observableRef accessor pickedPhotoList: readonly File[] = [];
  @observable private accessor chosen: BookingStatus | undefined;
  /** The steps of which nobody could tell whether they are done. */
  private readonly unheard = new Map<BookingStatus, UnconfirmedChange>();

  constructor(private readonly work: WorkBooking) {}

  /** The status that the user has chosen, as long as the booking can take it; else its own. */
  get status() {
    const { chosen, work } = this;
    return chosen && work.steps.includes(chosen) ? chosen : work.booking?.bookingStatus;
  }

  get canComplete() {
    return this.work.steps.includes('completed');
  }

  private get isCompleting() {
    return this.canComplete && this.status === 'completed';
  }

  get needsOtp() {
    return this.isCompleting && configuration().bookingOtpVerification === true;
  }

  get takesPhotos() {
    const isAsked = configuration().serviceCompletePhotoEvidence === true;
    return isAsked && (this.isCompleting || (this.canComplete && this.pickedPhotoList.length > 0));
  }

  choose(status: BookingStatus | undefined) {
    this.chosen = status;
  }

  setOtp(code: string) {
    this.otp = code;
    this.isWrongOtp = false;
  }

  async pickPhotoEvidence(camera: boolean) {
    const photo = await FileValidationHelper.validateAndPickImage({ camera, quality: camera ? 0.5 : 0.8 });
    if (photo) this.pickedPhotoList = [...this.pickedPhotoList, photo].slice(0, mostPhotos);
  }

  removePhotoEvidence(photo: File) {
    this.pickedPhotoList = this.pickedPhotoList.filter((other) => other !== photo);
  }

  /** A phone short of memory ends the app while its camera is open. Once the job is done nobody wants them any more. */
  get written() {
    return { photos: this.canComplete ? this.pickedPhotoList : [] };
  }

  restore({ photos }: { photos?: unknown }) {
    if (Array.isArray(photos)) this.pickedPhotoList = photos;
  }

  /** Has the server send the code to the customer. */
  sendBookingOTPNotification(doneText?: string) {
    const address = side().api + path`/booking/opt/notification-send?booking_id=${this.work.id}`;
    return change(side().client().changeByGet(address), { doneText });
  }

  changeBookingStatus(status: BookingStatus) {
    return this.alone(() => this.moveTo(status));
  }

  /**
   * The customer has paid in cash. Only a booking that counts as paid is completed: later it could no longer be. Cash beside a
   * transfer says nothing about that.
   */
  completePaid() {
    const { here } = navigator;
    return this.alone(async () => {
      const { booking = {} } = this.work;
      const isSettled = booking.isPaid === true || transferOf(booking) > 0;
      const paid = isSettled || (await this.changePaymentStatus());
      if (paid === true) return this.moveTo('completed');
      return whenDone(paid, () => !here.isLeft && this.canComplete && this.changeBookingStatus('completed'));
    });
  }

  /** One change at a time, however often its button is tapped. */
  private async alone(act: () => Promise<Outcome>): Promise<Outcome> {
    if (this.isStatusUpdating) return false;
    this.isStatusUpdating = true;
    try {
      return await act();
    } finally {
      this.isStatusUpdating = false;
    }
  }

  private async moveTo(status: BookingStatus): Promise<Outcome> {
    const earlier = this.unheard.get(status);
    if (earlier) {
      // Sent once more, each photo would be there twice.
      const isDone = await earlier.look();
      if (isDone === undefined) showMessage(t('change_not_known'));
      if (isDone !== false) return isDone ?? false;
    }
    const { otp, pickedPhotoList: photos, work } = this;
    const { cashDue, booking } = work;
    this.isWrongOtp = false;
    const address =
      work.kind === 'occurrence'
        ? path`/booking/single-repeat-status-update/${work.id}`
        : path`/booking/status-update/${work.id}`;
    const request = side()
      .client()
      .postMultipartData(
        side().api + address,
        { booking_status: status, _method: 'put', booking_otp: otp },
        photos.map((file) => ({ key: 'evidence_photos[]', file })),
      );
    const isLast = status === 'completed';
    const moved = () => ({ ...(isLast ? paidInCash(work.booking) : work.booking), bookingStatus: status });
    const { topPage } = navigator;
    const done = await change(request, {
      codes: ['status_update_success_200'],
      about: work.about,
      isDone: () => work.isNow((now) => now.bookingStatus === status),
      doneText: statusDoneText(status, work.kind),
      refused: ({ code }) => isLast && code === 'default_403' && this.onCodeRefused(topPage),
    });
    if (typeof done === 'object') {
      this.unheard.set(status, done);
      void done.isDone.then(() => this.unheard.delete(status));
    }
    return whenDone(done, () => {
      // It shows at once, even if it can't be loaded again now.
      if (work.booking?.bookingStatus === booking?.bookingStatus) work.details.value = moved();
      // Known late, it leaves what was prepared for the next step.
      this.pickedPhotoList = this.pickedPhotoList.filter((photo) => !photos.includes(photo));
      if (this.otp === otp) this.otp = '';
      if (this.chosen === status) this.chosen = undefined;
      if (isLast && cashDue > 0) void this.tellCash();
    });
  }

  /** The customer may have paid online meanwhile: only the booking as it is now tells what was taken in cash. */
  private async tellCash() {
    const now = await this.work.load();
    const taken = now?.bookingStatus === 'completed' ? cashTakenOf(now) : 0;
    if (taken === 0) return;
    const cash = t('cash_at_the_end', { amount: PriceConverter.exactly(taken) });
    showMessage(`${t(doneTexts.completed)} · ${cash}`, { type: 'success', toast: true });
  }

  /** The code was wrong, or the business wants one since the app was started. */
  private onCodeRefused(page: Layer | undefined) {
    this.isWrongOtp = this.otp !== '';
    if (!this.isWrongOtp) void this.openCodeSheet(page);
    return true;
  }

  private async openCodeSheet(page: Layer | undefined) {
    const { sendAndAskCode } = await import('./otp-verification-bottom-sheet');
    await side().settings().getConfigData();
    if (page === navigator.topPage) sendAndAskCode(this.work);
  }

  private changePaymentStatus() {
    const { work } = this;
    const address = side().api + path`/booking/payment-status-update/${work.id}`;
    const paid = change(side().client().postData(address, { payment_status: 'paid', _method: 'put' }), {
      about: work.about,
      isDone: () => work.isNow((now) => now.isPaid === true),
      doneText: t('successfully_paid'),
    });
    return whenDone(paid, () => {
      work.details.value = paidInCash(work.booking);
    });
  }
}

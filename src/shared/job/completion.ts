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

/** Returns the message that confirms a new status. */
export const statusDoneText = (status: BookingStatus, kind: BookingKind) =>
  t(status === 'canceled' && kind === 'occurrence' ? 'date_is_canceled' : doneTexts[status]);

/**
 * Returns the booking as it is after a payment in cash. The cash also covers extra work and other price
 * increases.
 */
const paidInCash = (booking: BookingDetailsContent = {}) =>
  booking.isPaid || booking.paymentMethod !== 'cash_after_service'
    ? booking
    : { ...booking, isPaid: true, additionalCharge: 0 };

/**
 * Changes a booking's status, and holds what completing it needs: photos of the work, and a code that the
 * customer tells when the job is done. They stay here until the server has accepted them, even if a sheet is
 * closed or a request fails.
 */
export class Completion implements Writable {
  @observable accessor isStatusUpdating = false;
  @observable accessor isWrongOtp = false;
  @observable accessor otp = '';
  @observableRef accessor pickedPhotoList: readonly File[] = [];
  @observable private accessor chosen: BookingStatus | undefined;
  /** Status changes that may or may not have reached the server. */
  private readonly unconfirmed = new Map<BookingStatus, UnconfirmedChange>();

  constructor(private readonly work: WorkBooking) {}

  /**
   * Status that the user has chosen, if the booking can still take it; otherwise the booking's current
   * status.
   */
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

  /**
   * Photos of the work. They are stored, because phones short of memory end the app while its camera is open.
   */
  get written() {
    return { photos: this.canComplete ? this.pickedPhotoList : [] };
  }

  restore({ photos }: { photos?: unknown }) {
    if (Array.isArray(photos)) this.pickedPhotoList = photos;
  }

  /** Asks the server to send the customer the code that is needed to complete the booking. */
  sendBookingOTPNotification(doneText?: string) {
    const address = side().api + path`/booking/opt/notification-send?booking_id=${this.work.id}`;
    return change(side().client().changeByGet(address), { doneText });
  }

  changeBookingStatus(status: BookingStatus) {
    return this.runOneAtATime(() => this.moveTo(status));
  }

  /**
   * Marks the booking as paid in cash, then completes it, because the payment can't be marked after that. If
   * the customer has already paid or reported a money transfer, only completes the booking.
   */
  completePaid() {
    const { here } = navigator;
    return this.runOneAtATime(async () => {
      const { booking = {} } = this.work;
      const isSettled = booking.isPaid === true || transferOf(booking) > 0;
      const paid = isSettled || (await this.changePaymentStatus());
      if (paid === true) return this.moveTo('completed');
      return whenDone(paid, () => !here.isLeft && this.canComplete && this.changeBookingStatus('completed'));
    });
  }

  /** Runs one change at a time, even if the button is tapped repeatedly. */
  private async runOneAtATime(act: () => Promise<Outcome>): Promise<Outcome> {
    if (this.isStatusUpdating) return false;
    this.isStatusUpdating = true;
    try {
      return await act();
    } finally {
      this.isStatusUpdating = false;
    }
  }

  private async moveTo(status: BookingStatus): Promise<Outcome> {
    const earlier = this.unconfirmed.get(status);
    if (earlier) {
      // An earlier request for this status may have worked. Sending it again would store each photo twice.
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
      this.unconfirmed.set(status, done);
      void done.isDone.then(() => this.unconfirmed.delete(status));
    }
    return whenDone(done, () => {
      // Shows the new status at once, even if reloading the booking fails.
      if (work.booking?.bookingStatus === booking?.bookingStatus) work.details.value = moved();
      // Keep photos that the user has picked since the request was sent.
      this.pickedPhotoList = this.pickedPhotoList.filter((photo) => !photos.includes(photo));
      if (this.otp === otp) this.otp = '';
      if (this.chosen === status) this.chosen = undefined;
      if (isLast && cashDue > 0) void this.tellCash();
    });
  }

  /** Shows how much cash was taken. Loads the booking first: the customer may have paid online meanwhile. */
  private async tellCash() {
    const now = await this.work.load();
    const taken = now?.bookingStatus === 'completed' ? cashTakenOf(now) : 0;
    if (taken === 0) return;
    const cash = t('cash_at_the_end', { amount: PriceConverter.exactly(taken) });
    showMessage(`${t(doneTexts.completed)} · ${cash}`, { type: 'success', toast: true });
  }

  /**
   * Handles the error that the customer's code is wrong or missing. If it is missing, the server has begun to
   * require codes since the app was started, and the user is asked for the code now.
   */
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

import { observable, observableRef } from 'mobx';

import { keptFiles } from '#/platform/kept-files';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { path } from '#/shared/api/path';
import type { BookingDetailsContent, BookingStatus } from '#/shared/booking/booking-model';
import { FileValidationHelper } from '#/shared/files/file-validation';
import { inSentenceCase } from '#/shared/form/string-parser';
import { configuration, side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import type { WorkBooking } from './work-booking';

export const mostPhotos = 5;

type Reached = Partial<Pick<BookingDetailsContent, 'bookingStatus' | 'isPaid'>>;

/**
 * How a booking moves on, and what it takes to complete it: photos of the work, and the code that the customer has. These
 * wait here until the server has taken them, whatever becomes of a sheet, a request or the page's data meanwhile.
 */
export class Completion {
  @observable accessor isStatusUpdating = false;
  @observable accessor isOtpSending = false;
  @observable accessor isWrongOtp = false;
  @observable accessor otp = '';
  @observableRef accessor pickedPhotoList: readonly File[] = [];
  @observable private accessor chosen: BookingStatus | undefined;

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
    if (photo) this.keepPhotos([...this.pickedPhotoList, photo].slice(0, mostPhotos));
  }

  removePhotoEvidence(photo: File) {
    this.keepPhotos(this.pickedPhotoList.filter((other) => other !== photo));
  }

  /** Finds the photos of an earlier visit: a phone short of memory ends the app while its camera is open. */
  async recallPhotos() {
    const kept = await keptFiles.read(this.photosKey);
    // Somebody else may have completed it meanwhile.
    if (Array.isArray(kept) && this.pickedPhotoList.length === 0)
      this.keepPhotos(this.canComplete ? kept : []);
  }

  private get photosKey() {
    return `photos of ${this.work.id}`;
  }

  private keepPhotos(photos: readonly File[]) {
    this.pickedPhotoList = photos;
    void (photos.length > 0 ? keptFiles.keep(this.photosKey, photos) : keptFiles.forget(this.photosKey));
  }

  /** Has the server send the code to the customer once more. */
  async sendBookingOTPNotification() {
    if (this.isOtpSending) return false;
    this.isOtpSending = true;
    try {
      const address = path`/booking/opt/notification-send?booking_id=${this.work.id}`;
      const answer = await side()
        .client()
        .getData(side().api + address);
      if (!succeeded(answer)) ApiChecker.checkApi(answer);
      return succeeded(answer);
    } finally {
      this.isOtpSending = false;
    }
  }

  /** True when the booking has the status now. */
  changeBookingStatus(status: BookingStatus) {
    return this.alone(() => this.moveTo(status));
  }

  /** The customer has paid in cash. Only a booking that counts as paid is completed: later it could no longer be. */
  completePaid() {
    return this.alone(async () => {
      const isPaid = this.work.booking?.isPaid === true || (await this.changePaymentStatus());
      return isPaid && this.moveTo('completed');
    });
  }

  /** One change at a time, however often its button is tapped. */
  private async alone(act: () => Promise<boolean>) {
    if (this.isStatusUpdating) return false;
    this.isStatusUpdating = true;
    try {
      return await act();
    } finally {
      this.isStatusUpdating = false;
    }
  }

  private async moveTo(status: BookingStatus) {
    const { otp, work } = this;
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
        this.pickedPhotoList.map((file) => ({ key: 'evidence_photos[]', file })),
      );
    if (status === 'completed' && otp && (await request).code === 'default_403') {
      this.isWrongOtp = true;
      return false;
    }
    if (!(await this.reach({ bookingStatus: status }, request, 'status_update_success_200'))) return false;
    this.keepPhotos([]);
    this.otp = '';
    this.chosen = undefined;
    return true;
  }

  private async changePaymentStatus() {
    const address = side().api + path`/booking/payment-status-update/${this.work.id}`;
    const body = { payment_status: 'paid', _method: 'put' };
    const isPaid = await this.reach({ isPaid: true }, side().client().postData(address, body));
    if (isPaid) showMessage(t('successfully_paid'), { type: 'success' });
    return isPaid;
  }

  /** Waits until the booking is as wanted. It shows so at once, even if it can't be loaded again now. */
  private async reach(wanted: Reached, request: Promise<Answer>, ...codes: string[]) {
    const { work } = this;
    const isDone = await work.change(request, ...codes);
    if (isDone) work.details.value = { ...work.booking, ...wanted };
    // Only the answer may be lost.
    else if (!isLike(await work.load(), wanted)) return false;
    const message = isDone ? (await request).message : undefined;
    showMessage(inSentenceCase(message ?? '') || t('updated_successfully'), {
      type: 'success',
    });
    return true;
  }
}

const isLike = (booking: BookingDetailsContent | null | undefined, wanted: Reached) =>
  Object.entries(wanted).every(([key, value]) => booking?.[key as keyof Reached] === value);

import { computed, observable, observableRef } from 'mobx';

import { clock } from '#/platform/clock';
import { ask, orSayWhy } from '#/shared/api/ask';
import { change } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { path } from '#/shared/api/path';
import type { BookingDetailsContent, BookingStatus, ItemService } from '#/shared/booking/booking-model';
import { cashDueOf, earlyCashOf, transferOf } from '#/shared/booking/money';
import type { BookingKind } from '#/shared/booking/shown-booking';
import type { Writable } from '#/shared/form/draft';
import { sumOf } from '#/shared/money/poisha';
import { news } from '#/shared/news/news';
import { amount, integer, many, record, text, under } from '#/shared/records/record';
import { Service, variationsIn } from '#/shared/service/service-model';
import { configuration, side } from '#/shared/side/side';
import { readWallClock } from '#/shared/time/read';
import { writeWallClock } from '#/shared/time/write';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import { statusDoneText } from '../completion';
import type { WorkBooking } from '../work-booking';

/** Current price of a booked service, from the server. */
const BookingPriceItem = record({
  serviceId: text,
  serviceName: text,
  variantKey: text,
  quantity: integer,
  serviceCost: amount,
  totalCost: amount,
});

interface Wanted {
  serviceId?: string | undefined;
  variantKey?: string | undefined;
  quantity: number;
}

/** Row of the form: a service in one variation, such as "1–2 rooms". The server sets its price. */
export interface EditLine extends Wanted {
  readonly name: string;
  readonly service: Service | undefined;
  /** Price per unit. */
  serviceCost?: number | undefined;
  /** Price of the whole quantity before the coupon's discount. */
  total: number;
  /** Discount that the coupon gave on this service when it was booked. */
  coupon?: number | undefined;
}

/** Returns the booked services. For a repeated booking, returns the services of its next visit. */
const bookedIn = ({ nextService, detail = [] }: BookingDetailsContent) =>
  nextService?.detail?.length ? nextService.detail : detail;

function lineOf(line: ItemService): EditLine {
  const { serviceId, variantKey, serviceName = '', quantity = 1, serviceCost, totalCost = 0 } = line;
  const { service, overallCouponDiscountAmount: coupon } = line;
  return {
    serviceId,
    variantKey,
    name: serviceName,
    service,
    quantity,
    serviceCost,
    total: totalCost,
    coupon,
  };
}

const bookedTotal = ({ total, coupon = 0 }: EditLine) => sumOf(total, -coupon);

/**
 * Returns the final price of each edited service. The coupon's discount is split in proportion to their
 * prices.
 */
function totalsOf(lines: readonly EditLine[], coupon: number) {
  const costs = lines.map(({ serviceCost = 0, quantity }) => serviceCost * quantity);
  const cost = sumOf(...costs);
  const off = Math.min(coupon, cost);
  let left = off;
  return lines.map(({ total }, index) => {
    // The discount is spread over all services. The last one gets what is left after rounding.
    const share = index === lines.length - 1 ? left : sumOf((off * (costs[index] ?? 0)) / (cost || 1));
    left = sumOf(left, -share);
    return sumOf(total, -share);
  });
}

const written = (lines: readonly Wanted[], absent: '' | null) =>
  JSON.stringify(
    lines.map(({ serviceId, variantKey, quantity }) => ({
      service_id: serviceId ?? absent,
      variant_key: variantKey ?? absent,
      quantity: String(quantity),
    })),
  );

/**
 * Returns the services as one text, to compare them. They are sorted, because the server's order can change.
 */
const contentOf = (lines: readonly Wanted[]) =>
  lines
    .map((line) => written([line], null))
    .toSorted()
    .join();

interface Changeable {
  lines: EditLine[];
  isPaid: boolean;
  status: BookingStatus | undefined;
  schedule: string | undefined;
  serviceman?: { id: string; name: string } | undefined;
}

function changeableOf(booking: BookingDetailsContent): Changeable {
  const { isPaid, bookingStatus, serviceSchedule, serviceman } = booking;
  const series = booking.booking;
  const { id, user } = serviceman ?? series?.serviceman ?? {};
  return {
    lines: bookedIn(booking).map(lineOf),
    isPaid: isPaid === true,
    status: bookingStatus,
    schedule: serviceSchedule ?? series?.serviceSchedule,
    serviceman: id ? { id, name: [user?.firstName, user?.lastName].filter(Boolean).join(' ') } : undefined,
  };
}

/** Returns values to compare the form with the booking on the server. A completed job counts as paid. */
const comparableValues = ({ lines, isPaid, status, schedule, serviceman }: Changeable) => [
  contentOf(lines),
  isPaid || status === 'completed',
  status,
  schedule,
  serviceman?.id,
];

/** Edit form of a booking. Nothing changes on the server before `save`. */
export class BookingEdit implements Writable {
  @observable accessor lines: EditLine[] = [];
  @observable accessor isPaid = false;
  @observable accessor status: BookingStatus | undefined;
  /** Date and time of the job, in Dhaka's time zone and the server's format. */
  @observable accessor schedule: string | undefined;
  /** Assigned serviceman. Only providers can choose another one. */
  @observableRef accessor serviceman: { id: string; name: string } | undefined;
  /** For a repeated booking: whether to change all later visits, not only the next one. */
  @observable accessor isForAll = false;
  @observable accessor isPricing = false;
  /** Services that can be added: those of the same sub-category. */
  readonly services = new Load<readonly Service[]>();

  private readonly booked: string;
  /** Values of the booking when it was last loaded. */
  private known: Changeable;

  constructor(readonly work: WorkBooking) {
    this.known = changeableOf(this.booking);
    Object.assign(this, this.known);
    this.booked = this.content;
  }

  private get booking(): BookingDetailsContent {
    return this.work.booking ?? {};
  }

  get written() {
    const { lines, isPaid, status, schedule, serviceman, isForAll } = this;
    return { lines: lines.map((line) => ({ ...line })), isPaid, status, schedule, serviceman, isForAll };
  }

  restore(changes: Partial<BookingEdit['written']>) {
    const { status } = this;
    Object.assign(this, changes);
    const { tooLate } = this;
    for (const why of Object.values(tooLate)) showMessage(why, { type: 'info' });
    if (tooLate.isPaid) this.isPaid = false;
    // If the status from the form draft is no longer possible, use the booking's own status.
    if (this.status && !this.statuses.includes(this.status)) this.status = status;
  }

  /** Services in the form, as JSON for the server. */
  get wanted() {
    return written(this.lines, null);
  }

  /** Services as text, to compare them with those on the server. */
  get content() {
    return contentOf(this.lines);
  }

  /**
   * Messages about choices that became impossible, because the job has started or the customer has reported a
   * money transfer.
   */
  get tooLate(): { status?: string; isPaid?: string } {
    const { status, isPaid, booking } = this;
    return {
      ...(status === 'canceled' &&
        booking.bookingStatus === 'ongoing' && { status: t('too_late_to_cancel') }),
      ...(isPaid && transferOf(booking) > 0 && { isPaid: t('too_late_for_cash') }),
    };
  }

  get kind(): BookingKind {
    return this.work.kind;
  }

  /** Only single bookings can get more services. In a series, only quantities can change. */
  get canAdd() {
    return this.kind === 'regular';
  }

  /** Whether a service can be removed: a booking must keep at least one. */
  get canRemove() {
    return this.canAdd && this.lines.length > 1;
  }

  /**
   * True if neither services nor quantities can change, because the price is a provider's offer for the whole
   * job. Such a booking has a single service without a variation.
   */
  @computed get isFixed() {
    return this.lines.length === 1 && !this.lines[0]?.variantKey;
  }

  /**
   * Whether the payment status can change: not after an online payment, nor while Morvane's staff checks a
   * money transfer.
   */
  get mayChangePaid() {
    const { isPaid, paymentMethod } = this.booking;
    return isPaid ? paymentMethod === 'cash_after_service' : transferOf(this.booking) === 0;
  }

  /** Whether saving marks a visit of a repeated booking as paid. Paid visits can't be changed any more. */
  get closesDate() {
    return this.kind === 'occurrence' && this.isPaid;
  }

  /** Price of each service after saving. */
  @computed get totals() {
    const isAsBooked = this.content === contentOf(changeableOf(this.booking).lines);
    return isAsBooked ? this.lines.map(bookedTotal) : totalsOf(this.lines, this.coupon);
  }

  private get coupon() {
    return sumOf(...bookedIn(this.booking).map((line) => line.overallCouponDiscountAmount));
  }

  get isEnd() {
    return this.status === 'completed' || this.status === 'canceled';
  }

  get isFinishing() {
    return this.status === 'completed' && this.booking.bookingStatus !== 'completed';
  }

  /**
   * Payment method after saving. If this form marks the booking as paid, it was paid in cash, even if the
   * customer had chosen a transfer.
   */
  private get paymentMethod() {
    const { booking, isPaid } = this;
    return isPaid && !booking.isPaid ? 'cash_after_service' : booking.paymentMethod;
  }

  /** Cash to take from the customer once this edit is saved. */
  get cashDue() {
    const { booking, totals, paymentMethod } = this;
    const before = changeableOf(booking).lines.map(bookedTotal);
    const added = sumOf(...totals, ...before.map((total) => -total));
    return cashDueOf({
      ...booking,
      paymentMethod,
      isPaid: booking.isPaid && this.isPaid,
      totalBookingAmount: sumOf(booking.totalBookingAmount, added),
      additionalCharge: sumOf(booking.additionalCharge, added),
    });
  }

  /** Cash received before the end of the job. If this form marks the booking as paid, it is the whole price. */
  get earlyCash() {
    const { booking, isPaid, paymentMethod } = this;
    return earlyCashOf({
      ...booking,
      paymentMethod,
      isPaid,
      additionalCharge: booking.isPaid ? booking.additionalCharge : 0,
    });
  }

  /**
   * Statuses to choose from. If a job can only be completed with photos or a code from the customer, only the
   * booking's page offers "completed".
   */
  get statuses() {
    const { bookingOtpVerification, serviceCompletePhotoEvidence } = configuration();
    const asksForProof = bookingOtpVerification === true || serviceCompletePhotoEvidence === true;
    return [
      this.booking.bookingStatus ?? 'pending',
      ...this.work.steps.filter((step) => step !== 'completed' || !asksForProof),
    ];
  }

  /** Sets a new time for the visit. If this time is in the past, the form returns to the booking's time. */
  reschedule(time: Date) {
    const isOver = time < clock.now;
    if (isOver) showMessage(t('schedule_time_must_be_after_current_time'));
    this.schedule = isOver ? changeableOf(this.booking).schedule : writeWallClock(time);
  }

  get time() {
    return readWallClock(this.schedule);
  }

  async setQuantity(line: EditLine, quantity: number) {
    const [priced] = (await this.price([{ ...line, quantity }])) ?? [];
    // Changes the service only if the user hasn't removed it during the request.
    if (priced && this.lines.includes(line)) {
      line.quantity = priced.quantity ?? quantity;
      line.total = priced.totalCost ?? line.total;
      line.serviceCost = priced.serviceCost;
    }
  }

  remove(line: EditLine) {
    this.lines = this.lines.filter((other) => other !== line);
  }

  /** Adds variations of a service, such as "1–2 rooms". Returns false if the server gave no price. */
  async add(service: Service, wanted: readonly Wanted[]) {
    const lineOf = ({ serviceId, variantKey }: Partial<Wanted>) =>
      this.lines.find(
        (line) => line.serviceId === serviceId && (line.variantKey ?? '') === (variantKey ?? ''),
      );
    const priced = await this.price(
      wanted.map((one) => ({ ...one, quantity: one.quantity + (lineOf(one)?.quantity ?? 0) })),
    );
    if (!priced) return false;
    for (const { serviceId, serviceName = '', variantKey, quantity = 1, ...price } of priced) {
      const { serviceCost, totalCost: total = 0 } = price;
      const known = lineOf({ serviceId, variantKey });
      if (known) Object.assign(known, { quantity, serviceCost, total });
      else
        this.lines.push({ serviceId, variantKey, name: serviceName, service, quantity, serviceCost, total });
    }
    return true;
  }

  /** Reloads the booking and takes over changes by others, except for values that were changed here. */
  async follow() {
    await this.work.load();
    const { known } = this;
    const now = changeableOf(this.booking);
    if (this.isPaid === known.isPaid) this.isPaid = now.isPaid;
    if (this.status === known.status) this.status = now.status;
    if (this.schedule === known.schedule) this.schedule = now.schedule;
    if (this.serviceman?.id === known.serviceman?.id) this.serviceman = now.serviceman;
    this.known = now;
  }

  /**
   * Checks that nobody else has changed the services: saving sends all of them, and would undo the other
   * change.
   */
  async checkServicesUnchanged() {
    const { work, booked } = this;
    if ((await work.isNow((now) => contentOf(changeableOf(now).lines) === booked)) !== false) return true;
    // Shows a message only if the booking still exists. If the job was given to somebody else, the page
    // itself says that the booking is gone.
    if (await work.isNow(() => true)) showMessage(t('services_have_changed'), { type: 'info' });
    news.tell('booking', work.about.booking);
    return false;
  }

  save() {
    const [before, wanted] = [comparableValues(changeableOf(this.booking)), comparableValues(this)];
    const mine = wanted.map((part, index) => part !== before[index]);
    const { booking, status } = this;
    return change(this.send(), {
      about: this.work.about,
      // A change of only later visits (`isForAll`) can't be checked: the result is undefined.
      isDone: async () =>
        mine.includes(true)
          ? this.work.isNow((now) =>
              // Compare only the values that the user has changed, as others may have changed the rest
              // meanwhile.
              comparableValues(changeableOf(now)).every(
                (part, index) => !mine[index] || part === wanted[index],
              ),
            )
          : undefined,
      doneText:
        status && status !== booking.bookingStatus
          ? statusDoneText(status, this.kind)
          : t('booking_is_changed'),
    });
  }

  loadServices() {
    const limit = side().role === 'serviceman' ? 50 : 100;
    const address = path`/service/data/sub-category-wise?limit=${limit}&offset=1&sub_category_id=${this.booking.subCategoryId}`;
    return this.services.from(() =>
      ask(
        side()
          .client()
          .getData(side().api + address),
        (content) =>
          under(
            'data',
            many(Service),
          )(content)?.map((service) => ({
            ...service,
            variations: variationsIn(service, this.work.ids.zoneId),
          })),
      ),
    );
  }

  /**
   * Requests the price of each service for its whole quantity. If that fails, tells the user and returns
   * undefined.
   */
  private async price(lines: readonly Wanted[]) {
    this.isPricing = true;
    const { zoneId } = this.work.ids;
    const address = path`/booking/service/info?zone_id=${zoneId}&service_info=${written(lines, '')}`;
    const asked = side()
      .client()
      .getData(side().api + address);
    const priced = await orSayWhy(ask(asked, many(BookingPriceItem).read, 'default_200'));
    this.isPricing = false;
    return priced;
  }

  private send() {
    const { bookingId, occurrenceId, zoneId } = this.work.ids;
    const isServiceman = side().role === 'serviceman';
    const { serviceman: before = this.booking.booking?.serviceman } = this.booking;
    const { id: chosen = null } = this.serviceman ?? {};
    const hasLeft = chosen === before?.id && before?.user?.isActive === false;
    const isRegular = this.kind === 'regular';
    const road = isRegular
      ? '/booking/service/edit/update-booking'
      : '/booking/repeat/service/edit/update-booking';
    return side()
      .client()
      .postData(side().api + road, {
        _method: 'put',
        booking_id: bookingId,
        booking_repeat_id: isServiceman ? this.work.id : occurrenceId,
        zone_id: zoneId,
        payment_status: this.isPaid ? '1' : '0',
        // If the serviceman has left the team, send none, because the server would refuse him.
        serviceman_id: isServiceman || hasLeft ? null : chosen,
        booking_status: this.status ?? '',
        service_schedule: this.schedule ?? null,
        service_info: this.wanted,
        ...(!isServiceman && {
          next_all_booking_change: this.kind === 'series' && this.isForAll ? '1' : '0',
        }),
      });
  }
}

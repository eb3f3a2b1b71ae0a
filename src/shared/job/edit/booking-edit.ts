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

/** What some lines cost today. */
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

/** One service in one variation, as it is being changed. Its price is always the server's. */
export interface EditLine extends Wanted {
  readonly name: string;
  readonly service: Service | undefined;
  /** Of one piece. */
  serviceCost?: number | undefined;
  /** Before the coupon. */
  total: number;
  /** What the coupon takes off, as it is booked. */
  coupon?: number | undefined;
}

/** What is booked; of a series, for the date that comes next. */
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

/** What changed lines cost in the end: they share the whole of a coupon by what they cost. */
function totalsOf(lines: readonly EditLine[], coupon: number) {
  const costs = lines.map(({ serviceCost = 0, quantity }) => serviceCost * quantity);
  const cost = sumOf(...costs);
  const off = Math.min(coupon, cost);
  let left = off;
  return lines.map(({ total }, index) => {
    // The last one takes what rounding has left.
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

/** What lines hold, to compare it: a server may name them in another order each time. */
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

/** To compare what is wanted with what the server has. With the end of a job its cash counts as received. */
const sketch = ({ lines, isPaid, status, schedule, serviceman }: Changeable) => [
  contentOf(lines),
  isPaid || status === 'completed',
  status,
  schedule,
  serviceman?.id,
];

/** A booking while it is changed: what is done here reaches nobody before it is saved. */
export class BookingEdit implements Writable {
  @observable accessor lines: EditLine[] = [];
  @observable accessor isPaid = false;
  @observable accessor status: BookingStatus | undefined;
  /** On the wall clock, as the server writes it. */
  @observable accessor schedule: string | undefined;
  /** Only providers send somebody else. */
  @observableRef accessor serviceman: { id: string; name: string } | undefined;
  /** Of a series: all dates that are still to come, not only the next one. */
  @observable accessor isForAll = false;
  @observable accessor isPricing = false;
  /** What can be added: the other services of the same kind. */
  readonly services = new Load<readonly Service[]>();

  private readonly booked: string;
  /** What the booking had when it was last looked at. */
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
    // A step may be out of reach by now.
    if (this.status && !this.statuses.includes(this.status)) this.status = status;
  }

  /** The services as they are sent. */
  get wanted() {
    return written(this.lines, null);
  }

  /** The services, to compare them with what others make of them. */
  get content() {
    return contentOf(this.lines);
  }

  /** What was chosen here, and was ruled out since: the job has started, or the customer has sent a transfer. */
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

  /** Only what is booked once can get other services; the dates of a series change in quantity. */
  get canAdd() {
    return this.kind === 'regular';
  }

  /** A booking never ends up without a service. */
  get canRemove() {
    return this.canAdd && this.lines.length > 1;
  }

  /** A single service without variations is simply booked. */
  @computed get isFixed() {
    return this.lines.length === 1 && !this.lines[0]?.variantKey;
  }

  /** What was paid online stays paid, and only the marketplace finds a transfer. */
  get mayChangePaid() {
    const { isPaid, paymentMethod } = this.booking;
    return isPaid ? paymentMethod === 'cash_after_service' : transferOf(this.booking) === 0;
  }

  /** A date of a series that counts as paid can't be changed any more. */
  get closesDate() {
    return this.kind === 'occurrence' && this.isPaid;
  }

  /** What the lines cost once this is saved. */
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

  /** Only cash is marked as received here, also where a transfer was to come. */
  private get paymentMethod() {
    const { booking, isPaid } = this;
    return isPaid && !booking.isPaid ? 'cash_after_service' : booking.paymentMethod;
  }

  /** What whoever does the job will take in cash, once this is saved. */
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

  /** As on the booking, and also where it is marked as received with this very change: then it is all that the booking costs. */
  get earlyCash() {
    const { booking, isPaid, paymentMethod } = this;
    return earlyCashOf({
      ...booking,
      paymentMethod,
      isPaid,
      additionalCharge: booking.isPaid ? booking.additionalCharge : 0,
    });
  }

  /** Where a code or photos end the job, that is done on the booking's own page. */
  get statuses() {
    const { bookingOtpVerification, serviceCompletePhotoEvidence } = configuration();
    const asksForProof = bookingOtpVerification === true || serviceCompletePhotoEvidence === true;
    return [
      this.booking.bookingStatus ?? 'pending',
      ...this.work.steps.filter((step) => step !== 'completed' || !asksForProof),
    ];
  }

  /** Takes a new time, or goes back to the booking's own when that is over. */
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
    // It may have been taken away meanwhile.
    if (priced && this.lines.includes(line)) {
      line.quantity = priced.quantity ?? quantity;
      line.total = priced.totalCost ?? line.total;
      line.serviceCost = priced.serviceCost;
    }
  }

  remove(line: EditLine) {
    this.lines = this.lines.filter((other) => other !== line);
  }

  /** Adds a service in some of its variations; false when the server gave no price. */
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

  /** Loads the booking again, and takes over what others have changed of it. What was changed here stays. */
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

  /** All services are sent: those that others have changed since it began would be undone. */
  async isUpToDate() {
    const { work, booked } = this;
    if ((await work.isNow((now) => contentOf(changeableOf(now).lines) === booked)) !== false) return true;
    showMessage(t('services_have_changed'), { type: 'info' });
    news.tell('booking', work.about.booking);
    return false;
  }

  save() {
    const [before, wanted] = [sketch(changeableOf(this.booking)), sketch(this)];
    const mine = wanted.map((part, index) => part !== before[index]);
    const { booking, status } = this;
    return change(this.send(), {
      about: this.work.about,
      // Who changes nothing here may want it for all dates, of which this one says nothing.
      isDone: async () =>
        mine.includes(true)
          ? this.work.isNow((now) =>
              // Others may have changed the rest meanwhile.
              sketch(changeableOf(now)).every((part, index) => !mine[index] || part === wanted[index]),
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

  /** Asks what lines cost, each in its whole quantity; nothing, with a message, when that can't be had. */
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
        // One who has left the team would be refused.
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

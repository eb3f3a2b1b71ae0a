import { computed } from 'mobx';

import { PagedList, pageOf } from '#/shared/api/paged-list';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { readWallClock } from '#/shared/time/read';
import type { GrowingList } from '#/ui/lists/more-list';
import { find } from '#/ui/registry';

import { type Job, jobsIn } from './job';
import { type JobQuery, SmBookingRequestRepo } from './sm-booking-request-repo';

const timeOf = ({ booking }: Job) => readWallClock(booking.serviceSchedule)?.getTime() ?? Infinity;

/** The serviceman's jobs with one status, loaded page by page. */
export class JobList implements GrowingList<Job> {
  private readonly bookings = new PagedList<BookingDetailsContent>();
  private readonly repo = find(SmBookingRequestRepo);

  constructor(private readonly query: JobQuery) {}

  private get isAhead() {
    const { status } = this.query;
    return status === 'accepted' || status === 'ongoing';
  }

  /** The jobs. Those still to be done are sorted by time, all others are in the server's order. */
  @computed get items() {
    const { bookings, isAhead } = this;
    if (isAhead && bookings.hasMore && !bookings.failed) return undefined;
    const jobs = bookings.items?.flatMap((booking) => jobsIn(booking, this.query.status));
    return isAhead ? jobs?.toSorted((one, other) => timeOf(one) - timeOf(other)) : jobs;
  }

  get hasMore() {
    return this.bookings.hasMore;
  }

  get loading() {
    return this.bookings.loading;
  }

  get failed() {
    return this.bookings.failed;
  }

  get reason() {
    return this.bookings.reason;
  }

  /** Loads the jobs. The stored ones are shown until the response arrives. */
  async load() {
    await this.bookings.from((page, preview) =>
      DataSyncHelper.ask(
        (source) => this.repo.getBookingList(this.query, page, source),
        pageOf(BookingDetailsContent).read,
      )(preview),
    );
    if (this.isAhead) await this.bookings.rest();
  }

  more() {
    return this.bookings.more();
  }

  retry() {
    return this.bookings.retry();
  }
}

import { observable, observableRef } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { BookingDetailsContent, bookingStatuses } from '#/shared/booking/booking-model';
import type { ServiceType } from '#/shared/booking/service-type-filter';
import { news } from '#/shared/news/news';
import { integer, many, record, text, under } from '#/shared/records/record';
import { DebounceHelper } from '#/shared/time/debounce';
import { find } from '#/ui/registry';

export const requestTabs = ['all', ...bookingStatuses] as const;
export type RequestTab = (typeof requestTabs)[number];

const readCounts = under('bookings_count', many(record({ bookingStatus: text, total: integer })));
const readPage = under('bookings', pageOf(BookingDetailsContent));

/** The bookings that are offered to the provider, and those that the provider has taken. */
export class PvBookingRequestController {
  readonly requests = new PagedList<BookingDetailsContent>();
  @observable accessor tab: RequestTab = 'pending';
  @observable accessor serviceType: ServiceType = 'all';
  /** How many bookings each status has. */
  @observableRef private accessor counts: ReadonlyMap<string | undefined, number> = new Map();
  private latest = 0;
  private readonly apiClient = find(PvApiClient);
  private readonly pause = new DebounceHelper(300);
  private readonly stopHearing = news.on('booking', () => {
    if (this.requests.items || this.requests.loading) this.pause.run(() => void this.getBookingRequestList());
  });

  countOf(tab: RequestTab) {
    if (tab !== 'all') return this.counts.get(tab);
    return this.counts.size > 0 ? [...this.counts.values()].reduce((sum, one) => sum + one, 0) : undefined;
  }

  /** Loads the bookings of the chosen tab and type, or loads them again. */
  getBookingRequestList() {
    const { tab, serviceType } = this;
    const mine = ++this.latest;
    return this.requests.from((page) => {
      const body = { limit: 10, offset: page, booking_status: tab, service_type: serviceType };
      return ask(this.apiClient.postData('/api/v1/provider/booking', body), (content) => {
        const counts = readCounts(content)?.map(
          ({ bookingStatus, total = 0 }) => [bookingStatus, total] as const,
        );
        if (mine === this.latest) this.counts = new Map(counts);
        return readPage(content);
      });
    });
  }

  open(tab: RequestTab, serviceType = this.serviceType) {
    if (tab !== this.tab || serviceType !== this.serviceType) this.requests.clear();
    this.tab = tab;
    this.serviceType = serviceType;
    return this.getBookingRequestList();
  }

  /** Called when a booking turns out to be gone. */
  removeBookingItemFromList(id: string) {
    if (this.tab !== 'all') void this.requests.remove(id);
  }

  /** Takes away a request that the provider has answered. */
  removeRequest(id: string) {
    if (this.tab === 'pending' || this.tab === 'all') void this.requests.remove(id);
  }

  dispose() {
    this.pause.cancel();
    this.stopHearing();
  }
}

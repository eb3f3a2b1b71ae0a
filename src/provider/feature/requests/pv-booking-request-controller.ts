/*
 * Holds the filter, the loaded pages and the counts by status for the request list. Each page is
 * asked for with the tab and type, and its answer brings both bookings and counts. The method
 * choose only changes the filter and empties the list, so loading again is up to the caller.
 */
import { observable, observableRef } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { BookingDetailsContent, bookingStatuses } from '#/shared/booking/booking-model';
import type { ServiceType } from '#/shared/booking/service-type-filter';
import { integer, many, record, text, under } from '#/shared/records/record';
import { find } from '#/ui/registry';

/**
 * These values name the tabs and are also sent to the API as booking_status.
 */
export const requestTabs = ['all', ...bookingStatuses] as const;
export type RequestTab = (typeof requestTabs)[number];

const readCounts = under('bookings_count', many(record({ bookingStatus: text, total: integer })));
const readPage = under('bookings', pageOf(BookingDetailsContent));

/** Booking requests to the provider, and the bookings that the provider has accepted. */
export class PvBookingRequestController {
  readonly requests = new PagedList<BookingDetailsContent>();
  @observable accessor tab: RequestTab = 'pending';
  @observable accessor serviceType: ServiceType = 'all';
  /** Number of bookings by status. */
  @observableRef private accessor counts: ReadonlyMap<string | undefined, number> = new Map();
  private latest = 0;
  private readonly apiClient = find(PvApiClient);

  /**
   * Returns undefined, not 0, while no count is known. For 'all', counts of 3, 5 and 2 give 10.
   */
  countOf(tab: RequestTab) {
    if (tab !== 'all') return this.counts.get(tab);
    return this.counts.size > 0 ? [...this.counts.values()].reduce((sum, one) => sum + one, 0) : undefined;
  }

  getBookingRequestList() {
    // Read once per call, so later pages keep the filter that the first page was asked with.
    const { tab, serviceType } = this;
    // Numbers the calls. Only the latest may write the counts, or a slow answer to an earlier call
    // would replace newer figures.
    const mine = ++this.latest;
    return this.requests.from((page) => {
      const body = { limit: 10, offset: page, booking_status: tab, service_type: serviceType };
      return ask(this.apiClient.readByPost('/api/v1/provider/booking', body), (content) => {
        const counts = readCounts(content)?.map(
          ({ bookingStatus, total = 0 }) => [bookingStatus, total] as const,
        );
        if (mine === this.latest) this.counts = new Map(counts);
        return readPage(content);
      });
    });
  }

  /** Sets which bookings the page shows. */
  choose(tab: RequestTab, serviceType = this.serviceType) {
    // Choosing the same again must end here: the list would be emptied, but the key of Requests
    // would stay the same and not mount it anew.
    if (tab === this.tab && serviceType === this.serviceType) return;
    this.requests.clear();
    this.tab = tab;
    this.serviceType = serviceType;
  }

  /** Removes a request that the provider has answered, or a booking that no longer exists. */
  removeRequest(id: string) {
    void this.requests.remove(id);
  }
}

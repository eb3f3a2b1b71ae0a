/*
 * Sends the provider's changes to a booking to the server: accepting or ignoring a request, moving
 * the place of the service, and cancelling one visit. Each method hands back whatever the API
 * client returns, so the caller deals with the outcome.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { path } from '#/shared/api/path';
import { ServiceAddress } from '#/shared/booking/booking-model';
import { find } from '#/ui/registry';

export class PvBookingDetailsRepo {
  private readonly apiClient = find(PvApiClient);

  acceptBookingRequest(id: string) {
    return this.apiClient.putData(path`/api/v1/provider/booking/request-accept/${id}`, { method: 'put' });
  }

  ignoreBookingRequest(id: string) {
    return this.apiClient.postData(path`/api/v1/provider/booking/request-ignore/${id}`, {});
  }

  changeServiceLocation(place: ServicePlace) {
    // The address travels as JSON text inside the body, so a missing address is sent as the text
    // "null". The choice for all visits is sent as '1' or '0', not as a boolean.
    return this.apiClient.postData('/api/v1/provider/booking/change-service-location', {
      service_address: JSON.stringify(place.address ? ServiceAddress.toJson(place.address) : null),
      service_location: place.location,
      booking_id: place.bookingId,
      booking_repeat_id: place.occurrenceId,
      next_all_booking_change: place.isForAll ? '1' : '0',
    });
  }

  /** Cancels a single visit, if the booking is a series of visits. */
  cancelSubBooking(id: string) {
    return this.apiClient.postData(path`/api/v1/provider/booking/single-repeat-cancel/${id}`, {});
  }
}

interface ServicePlace {
  location: 'customer' | 'provider';
  address: ServiceAddress | undefined;
  bookingId: string;
  occurrenceId: string | null;
  /** Whether the place also changes for all future visits of a repeated booking. */
  isForAll: boolean;
}

/*
 * Holds the requests for booking settings and service hours, and returns the client's answers
 * unread. Both updates are POST requests that carry _method 'put' in the body.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { find } from '#/ui/registry';

import type { BookingSetup } from './booking-setup';
import type { ServiceHours } from './service-hours';

export class PvBusinessSettingRepo {
  private readonly apiClient = find(PvApiClient);

  getBookingSettingsFromServer() {
    return this.apiClient.getData('/api/v1/provider/business-settings/get-business-settings');
  }

  updateBookingSettingIntoServer(settings: BookingSetup['content']) {
    // The settings travel as one JSON string under data, whereas the service hours below are
    // spread into the body as separate fields.
    const body = { _method: 'put', data: JSON.stringify(settings) };
    return this.apiClient.postData('/api/v1/provider/business-settings/set-business-settings', body);
  }

  getServiceAvailabilitySettingsFromServer() {
    return this.apiClient.getData('/api/v1/provider/available-time-schedule');
  }

  updateServiceAvailabilitySettingIntoServer(hours: ServiceHours['content']) {
    return this.apiClient.postData('/api/v1/provider/available-time-schedule', { _method: 'put', ...hours });
  }
}

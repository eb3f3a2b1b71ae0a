/*
 * Loads and saves the business information, the booking settings and the service hours. The begin
 * methods read from the server and wrap the answer in a new form object, and the save methods send
 * such a form back. Each save also gets a check that reads the same data again and compares it
 * with what was sent, so that a change whose answer got lost can still be recognised. Follow-up
 * work, such as completing a tutorial step, is chained to the save with whenDone.
 */
import type { BusinessForm } from '#/provider/feature/business/business-form';
import { PvServiceCategoryController } from '#/provider/feature/catalogue/pv-service-category-controller';
import { PvTutorialController } from '#/provider/feature/profile/pv-tutorial-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvUserRepo } from '#/provider/feature/profile/pv-user-repo';
import { ask, ReadFailure } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { waitForConfiguration } from '#/shared/side/side';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingSettings, BookingSetup } from './booking-setup';
import { PvBusinessSettingRepo } from './pv-business-setting-repo';
import { ServiceAvailability, ServiceHours } from './service-hours';

export class PvBusinessSettingController {
  private readonly repo = find(PvBusinessSettingRepo);
  private readonly profile = find(PvUserProfileController);
  private readonly tutorial = find(PvTutorialController);

  /** The saved settings for bookings, without changes that are still in a form. */
  readonly bookings = new Load<BookingSetup>();

  async beginInformation() {
    // Import the form only here, because it needs the large phone number library.
    const { BusinessForm } = await import('#/provider/feature/business/business-form');
    // Both waits start together, so opening the form takes as long as the slower one and not the
    // sum of the two.
    const [info, isConfigured] = await Promise.all([
      this.profile.fetchProviderInfo(),
      waitForConfiguration(),
    ]);
    // A failure is handed on unchanged, so that the caller can tell a failed read from missing
    // information.
    if (!info || info instanceof ReadFailure) return info;
    // Morvane's settings contain additional questions for this form. Without the settings, return no form,
    // because saving it would delete the answers.
    return isConfigured ? new BusinessForm(info) : undefined;
  }

  saveInformation(form: BusinessForm) {
    const saved = change(find(PvUserRepo).updateProfile(form.sent), {
      about: { profile: {} },
      isDone: () => whether(this.beginInformation(), (now) => form.isIn(now)),
      doneText: t('updated_successfully'),
    });
    // The categories are told of the change, and the tutorial step is completed without waiting
    // for it.
    return whenDone(saved, () => {
      void this.tutorial.complete('business_information');
      find(PvServiceCategoryController).changeCategory();
    });
  }

  getBookings() {
    // The setup kept here is a different object from the one that beginBookings gives to a form,
    // so edits in a form don't show up in it.
    return this.bookings.from(() => this.beginBookings());
  }

  beginBookings() {
    return ask(this.repo.getBookingSettingsFromServer(), (content) => {
      const settings = BookingSettings.read(content);
      return settings && new BookingSetup(settings);
    });
  }

  saveBookings({ content }: BookingSetup) {
    return change(this.repo.updateBookingSettingIntoServer(content), {
      codes: ['default_update_200'],
      about: { profile: {} },
      isDone: () => whether(this.beginBookings(), isNow(content)),
      doneText: t('updated_successfully'),
    });
  }

  beginHours() {
    return ask(
      this.repo.getServiceAvailabilitySettingsFromServer(),
      (content) => {
        const availability = ServiceAvailability.read(content);
        return availability && new ServiceHours(availability);
      },
      'default_200',
    );
  }

  /**
   * The content getter builds a new object on each access. Taking it once here means that the
   * request and the later check use the same values, even if the form is edited in between.
   */
  saveHours({ content }: ServiceHours) {
    const saved = change(this.repo.updateServiceAvailabilitySettingIntoServer(content), {
      codes: ['default_update_200'],
      about: { profile: {} },
      isDone: () => whether(this.beginHours(), isNow(content)),
      doneText: t('updated_successfully'),
    });
    return whenDone(saved, () => {
      void this.tutorial.complete('service_availability');
      // Reload the profile, because it tells the page of booking requests whether the business takes
      // bookings.
      void this.profile.getProviderInfo({ reload: true });
    });
  }
}

/**
 * Compares as JSON text, so the order of keys and of list entries counts: weekends of saturday,
 * friday would not equal friday, saturday. This works because both sides get their content from
 * the same class.
 */
const isNow = (sent: object) => (now: { readonly content: object }) =>
  JSON.stringify(now.content) === JSON.stringify(sent);

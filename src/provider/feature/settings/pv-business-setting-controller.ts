import { BusinessForm } from '#/provider/feature/business/business-form';
import { PvTutorialController } from '#/provider/feature/profile/pv-tutorial-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask, Refusal } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { Draft } from '#/shared/form/old-draft';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingSettings, BookingSetup } from './booking-setup';
import { PvBusinessSettingRepo } from './pv-business-setting-repo';
import { ServiceAvailability, ServiceHours } from './service-hours';

/** Knows how the business is set up, and what the provider has changed of that. */
export class PvBusinessSettingController {
  private readonly repo = find(PvBusinessSettingRepo);
  private readonly profile = find(PvUserProfileController);
  private readonly tutorial = find(PvTutorialController);

  readonly information = new Draft(async () => {
    const info = await this.profile.fetchProviderInfo();
    return info instanceof Refusal ? info : info && new BusinessForm(info);
  });

  /** How bookings run now, whatever somebody is changing in the settings. */
  readonly bookings = new Load<BookingSetup>();

  getBookings() {
    return this.bookings.from(() => this.beginBookings());
  }

  beginBookings() {
    return ask(this.repo.getBookingSettingsFromServer(), (content) => {
      const settings = BookingSettings.read(content);
      return settings && new BookingSetup(settings);
    });
  }

  readonly hours = new Draft(() =>
    ask(
      this.repo.getServiceAvailabilitySettingsFromServer(),
      (content) => {
        const availability = ServiceAvailability.read(content);
        return availability && new ServiceHours(availability);
      },
      'default_200',
    ),
  );

  saveInformation() {
    return this.information.save(async ({ sent }) => {
      if (!(await this.profile.updateProfile(sent.fields, sent.files))) return false;
      showMessage(t('updated_successfully'), { type: 'success', toast: true });
      await this.tutorial.complete('business_information');
      return true;
    });
  }

  saveBookings({ content }: BookingSetup) {
    return change(this.repo.updateBookingSettingIntoServer(content), {
      codes: ['default_update_200'],
      about: { profile: {} },
      isDone: () =>
        whether(this.beginBookings(), (now) => JSON.stringify(now.content) === JSON.stringify(content)),
      done: t('updated_successfully'),
    });
  }

  saveHours() {
    return this.hours.save(async ({ content }) => {
      const isSaved = isUpdated(await this.repo.updateServiceAvailabilitySettingIntoServer(content));
      if (!isSaved) return false;
      await this.tutorial.complete('service_availability');
      // Requests say there when the business takes none.
      void this.profile.getProviderInfo({ reload: true });
      return true;
    });
  }
}

function isUpdated(answer: Answer) {
  const isDone = succeeded(answer, 'default_update_200');
  if (isDone) showMessage(t('updated_successfully'), { type: 'success', toast: true });
  else ApiChecker.checkApi(answer);
  return isDone;
}

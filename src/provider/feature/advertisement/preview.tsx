/*
 * Opens a dialog that shows a form's current values in the shared advertisement widgets. `Preview`
 * turns the form into the shape that those widgets take and adds the provider's rating from the
 * profile controller. Nothing is sent or saved, so an incomplete form can be previewed too.
 */
import { observer } from 'mobx-react-lite';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import {
  AdvertisementProfilePromotionWidget,
  AdvertisementVideoPromotionWidget,
} from '#/shared/advertisement/advertisement-card';
import { useFileAddress } from '#/shared/files/file-address';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { AdvertisementForm } from './advertisement-form';

/** Shows the advertisement as customers will see it. */
export const openPreview = (form: AdvertisementForm) =>
  navigator.dialog(<Preview form={form} />, { title: t('template_preview'), width: 400 });

const Preview = observer(function Preview({ form }: { form: AdvertisementForm }) {
  // Both are undefined while the profile has no provider information.
  const { avgRating, ratingCount } = find(PvUserProfileController).providerInfo ?? {};
  // Only the default language's texts are previewed, whatever tab is open in the form.
  const { title, description } = form.textIn(form.languages[0].code);
  const { logo, cover, video, review, rating } = form.values;
  // Empty texts are replaced by the field names, so the layout is visible before anything is
  // typed. `useFileAddress` is a hook, so it runs three times for both types; for a video the
  // cover is passed as `undefined` rather than skipping the call.
  const advertisement = {
    title: title || t('title'),
    description: description || t('ads_description'),
    promotionalVideoFullPath: useFileAddress(video),
    providerCoverImageFullPath: useFileAddress(form.isVideo ? undefined : cover),
    providerProfileImageFullPath: useFileAddress(logo),
    providerReview: review,
    providerRating: rating,
    provider: { avgRating, ratingCount },
  };
  return (
    // Use the same background as on the customer's home page.
    <div className="p-5">
      <div className="bg-ground rounded-xl p-4 [--soft:var(--card)]">
        {form.isVideo ? (
          <AdvertisementVideoPromotionWidget advertisement={advertisement} />
        ) : (
          <AdvertisementProfilePromotionWidget advertisement={advertisement} />
        )}
      </div>
    </div>
  );
});

/*
 * Shows a provider business how to get a verified badge, with two components that read the same
 * providerInfo of PvUserProfileController. The banner renders nothing when verification is off or
 * the badge is already there. Its first button opens a sheet with the list of criteria, each
 * marked as passed or missing. Once the business is eligible, both the banner and the sheet add a
 * button that leads to the support page.
 */
import { BadgeCheck, CircleCheck, CircleX } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { pages } from '#/provider/pages';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t, translate } from '#/ui/texts';

import { PvUserProfileController } from './pv-user-profile-controller';

/** Banner for a business without the "verified" badge, about how to get it. */
export const VerificationBanner = observer(function VerificationBanner() {
  // The fallback to an empty object lets this run while providerInfo is undefined. Both flags then
  // count as false.
  const { verifiedBadge, isEligibleForBadge } = find(PvUserProfileController).providerInfo ?? {};
  if (!configuration().isVerificationEnabled || verifiedBadge) return null;
  return (
    <section className="card flex flex-wrap items-center gap-x-3 gap-y-2 p-4">
      <BadgeCheck size={24} strokeWidth={1.7} aria-hidden className="text-verified shrink-0" />
      <p className="min-w-40 flex-1 font-medium">
        {t(isEligibleForBadge ? 'criteria_completed' : 'want_to_verified')}
      </p>
      <Button small look="soft" className="min-h-11" onClick={openCriteria}>
        {t('view_criteria')}
      </Button>
      {isEligibleForBadge && (
        <Button small className="min-h-11" onClick={() => navigator.to(pages.support({}))}>
          {t('contact_with_admin')}
        </Button>
      )}
    </section>
  );
});

const openCriteria = () =>
  navigator.sheet(<VerificationCriteriaBottomSheet />, { title: t('verification_criteria') });

const VerificationCriteriaBottomSheet = observer(function VerificationCriteriaBottomSheet() {
  const layer = useLayer();
  const { owner, isEligibleForBadge } = find(PvUserProfileController).providerInfo ?? {};
  // Closes the sheet before going to the support page, since this button sits inside the sheet.
  // The banner's button has no layer to close.
  const contact = () => {
    layer.close();
    navigator.to(pages.support({}));
  };
  // The key of an item falls back to its label, so two items without a key need different labels.
  return (
    <div className="flex flex-col gap-4 px-5 pt-1 pb-6">
      <p className="text-hint">{t('get_a_verified_badge_by_completing')}</p>
      <ul className="bg-soft flex flex-col gap-3 rounded-xl p-4">
        {(owner?.verificationInfo?.items ?? []).map(({ key, label = '', passed }) => (
          <li key={key ?? label} className="flex items-start gap-2.5">
            {passed ? (
              <CircleCheck size={20} aria-label={t('done')} className="text-accent mt-0.5 shrink-0" />
            ) : (
              <CircleX size={20} aria-label={t('still_missing')} className="text-danger mt-0.5 shrink-0" />
            )}
            {translate(label)}
          </li>
        ))}
      </ul>
      {isEligibleForBadge && (
        <Button wide onClick={contact}>
          {t('contact_with_admin')}
        </Button>
      )}
    </div>
  );
});

/*
 * Draws one button per sign-in service from offeredMedia and runs the sign-in when it is pressed.
 * A press goes to signIn, which hands the service, socialQuestions and the redirect to
 * AuthController. The state `running` holds the service in progress, which marks its button as
 * busy and blocks a second sign-in.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { offersSocialMedium, type SocialMedium } from '#/platform/social-sign-in';
import { Button } from '#/ui/button';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AuthController } from './auth-controller';
import { socialQuestions } from './social-questions';

/** Returns the sign-in services (Google, Facebook) that Morvane has enabled and this device supports. */
export function offeredMedia() {
  const { loginOption, socialMediaLoginOptions } = configuration().loginSetup ?? {};
  if (!loginOption?.socialMediaLogin) return [];
  return (['google', 'facebook'] as const).filter(
    (medium) => socialMediaLoginOptions?.[medium] && offersSocialMedium(medium),
  );
}

export const SocialLoginWidget = observer(function SocialLoginWidget({
  redirect,
}: {
  redirect?: string | undefined;
}) {
  const [running, setRunning] = useState<SocialMedium>();
  const { loginOption } = configuration().loginSetup ?? {};
  // Compares with false, so a setting that is missing doesn't count as switched off and the
  // compact layout stays.
  const isOnlyWay = loginOption?.manualLogin === false && loginOption.otpLogin === false;

  const signIn = async (medium: SocialMedium) => {
    // Guards all the buttons together: while Google is running, a press on Facebook does nothing
    // either.
    if (running) return;
    setRunning(medium);
    try {
      await find(AuthController).loginWithSocialMedia(medium, socialQuestions, { redirect });
    } finally {
      // Runs after a failure too; otherwise `running` would stay set and later presses would be
      // ignored.
      setRunning(undefined);
    }
  };

  return (
    <div className={isOnlyWay ? 'flex flex-col gap-4' : 'flex flex-wrap gap-3 *:min-w-[7.5rem] *:flex-1'}>
      {offeredMedia().map((medium, _, media) => (
        <Button
          key={medium}
          look="outlined"
          busy={running === medium}
          icon={<img src={Images[medium]} alt="" className="size-5 object-contain" />}
          onClick={() => void signIn(medium)}
        >
          {isOnlyWay || media.length === 1 ? t('continue_with', { name: t(medium) }) : t(medium)}
        </Button>
      ))}
    </div>
  );
});

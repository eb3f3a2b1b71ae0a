import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { network } from '#/platform/network';
import { Screen } from '#/ui/screen';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';

/**
 * Form on the server's web site to register as a provider. It has no link back to the app, so it opens inside
 * a page of the app.
 */
export default observer(function ProviderWebView() {
  const [isHere, setIsHere] = useState(false);
  return (
    <Screen title={t('become_a_provider')} width={1200} bare>
      <div className="relative grid min-h-[70dvh] flex-1">
        {!isHere && (
          <span className="absolute inset-0 grid place-items-center">
            <Spinner size={32} />
          </span>
        )}
        {/* No `sandbox`: the page is Morvane's own, and needs its origin and its scripts. */}
        {/* oxlint-disable-next-line react/iframe-missing-sandbox */}
        <iframe
          title={t('become_a_provider')}
          src={`${network.origin}/provider/auth/sign-up`}
          allow="camera; microphone"
          onLoad={() => setIsHere(true)}
          className="relative size-full border-0"
        />
      </div>
    </Screen>
  );
});

/*
 * Shows one provider's working hours on a screen of its own. It loads the provider's details
 * through its own ProviderDetailsController, and a null result, which means that the provider is
 * gone, leads to the empty screen instead of an error.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ProviderAvailabilityWidget } from './provider-availability-widget';
import { ProviderDetailsController } from './provider-details-controller';

export default observer(function ProviderAvailabilityScreen({ providerId }: { providerId: string }) {
  // Made once per mount with the first `providerId`, so another provider needs a new mount.
  const [controller] = useState(() => new ProviderDetailsController(providerId));
  useFresh(() => controller.getProviderDetailsData(), ['review']);
  return (
    <Screen title={t('provider_availability')}>
      <Loaded load={controller.details}>
        {(details) =>
          details?.provider ? (
            <ProviderAvailabilityWidget provider={details.provider} />
          ) : (
            <NoDataScreen type="provider" text="no_provider_found" />
          )
        }
      </Loaded>
    </Screen>
  );
});

import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { network } from '#/platform/network';
import { side } from '#/shared/side/side';
import { useLayer } from '#/ui/layer';
import { Screen } from '#/ui/screen';
import { LoadingView } from '#/ui/status-views';
import { t } from '#/ui/texts';

import { paymentNote } from './payment-note';
import { readPaymentResult } from './payment-result';

/** Where a browser comes back from a payment page. It leads on at once, as what follows depends on what was paid. */
export default observer(function PaymentResultScreen() {
  const { address = '' } = useLayer();
  useEffect(() => {
    const result = readPaymentResult(network.origin + address) ?? { outcome: 'closed' };
    void side().payments.afterPayment(result, paymentNote.take());
  }, [address]);
  return (
    <Screen title={t('payment')} back={false}>
      <LoadingView />
    </Screen>
  );
});

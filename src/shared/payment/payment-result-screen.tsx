import { Smartphone } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { isAboveApp } from '#/platform/device';
import { network } from '#/platform/network';
import { pause } from '#/platform/pause';
import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';
import { useLayer } from '#/ui/layer';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { LoadingView } from '#/ui/status/status-views';
import { t } from '#/ui/texts';

import { paymentNote } from './payment-note';
import { readPaymentResult } from './payment-result';

/** Waits for Morvane's Android app, which reads this page's URL only once the page has loaded. */
async function untilUrlIsRead() {
  if (document.readyState !== 'complete')
    await new Promise((loaded) => addEventListener('load', loaded, { once: true }));
  await pause(500);
}

/**
 * Page to which a browser returns after a payment. It opens the next page at once, depending on what was
 * paid.
 */
export default observer(function PaymentResultScreen() {
  const { address = '' } = useLayer();
  const [isForgotten, setForgotten] = useState(false);
  useEffect(() => {
    const result = readPaymentResult(network.origin + address) ?? { outcome: 'closed' };
    const note = paymentNote.take();
    void (note ? Promise.resolve() : untilUrlIsRead()).then(() => {
      // If Android has ended the app behind this page, the user has to close the page.
      if (!note && isAboveApp && !morvaneSession.isLoggedIn) return setForgotten(true);
      return side().payments.afterPayment(result, note);
    });
  }, [address]);
  return (
    <Screen title={t('payment')} back={false}>
      {isForgotten ? <EmptyView picture={<Smartphone />} title={t('close_payment_page')} /> : <LoadingView />}
    </Screen>
  );
});

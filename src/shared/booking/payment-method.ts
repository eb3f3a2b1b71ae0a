import { configuration } from '#/shared/side/side';
import { isTextKey, t } from '#/ui/texts';

/**
 * Returns a payment method's name. Prefers the app's own text to the gateway's label: in Bengali, the label
 * of the gateway "Nagad" is also the word for cash.
 */
export function methodName(method = '') {
  if (isTextKey(method)) return t(method);
  const gateway = configuration().paymentGateways?.find((known) => known.gateway === method);
  return gateway?.label ?? method;
}

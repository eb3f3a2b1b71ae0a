import { configuration } from '#/shared/side/side';
import { isTextKey, t } from '#/ui/texts';

/**
 * Returns a payment method's name. The app's own text comes first, because a gateway may have a label that
 * sounds like cash.
 */
export function methodName(method = '') {
  if (isTextKey(method)) return t(method);
  const gateway = configuration().paymentGateways?.find((known) => known.gateway === method);
  return gateway?.label ?? method;
}

import { configuration } from '#/shared/side/side';
import { isTextKey, t } from '#/ui/texts';

/** What people call a way of paying. Without its picture a gateway's own label may read like cash. */
export function methodName(method = '') {
  if (isTextKey(method)) return t(method);
  const gateway = configuration().paymentGateways?.find((known) => known.gateway === method);
  return gateway?.label ?? method;
}

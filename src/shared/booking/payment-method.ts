import { configuration } from '#/shared/side/side';
import { translate } from '#/ui/texts';

/** What people call a way of paying. */
export function methodName(method = '') {
  const gateway = configuration().paymentGateways?.find((known) => known.gateway === method);
  return gateway?.label ?? translate(method);
}

import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { many } from '#/shared/records/record';

import { CartModel } from './cart-models';

const key = 'displaced_cart_lines';

/**
 * The old cart items while the cart is being replaced, to restore them if that fails. Stored on the device,
 * because the network may be down for a long time.
 */
export const displacedLines = {
  read: () => many(CartModel).read(readJson(preferences.text(key))) ?? [],

  keep(lines: readonly CartModel[]) {
    const kept = lines.map((line) => CartModel.toJson({ ...line, service: undefined }));
    preferences.set(key, JSON.stringify(kept));
  },

  forget() {
    preferences.remove(key);
  },
};

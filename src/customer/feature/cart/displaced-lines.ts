import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { many } from '#/shared/records/record';

import { CartModel } from './cart-models';

const key = 'displaced_cart_lines';

/**
 * Cart lines that a replacement has removed, kept until it succeeds. Stored on the device, as the network may
 * be down for long.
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

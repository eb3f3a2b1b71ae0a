import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { many } from '#/shared/records/record';

import { CartModel } from './cart-models';

const key = 'displaced_cart_lines';

/** What was in the cart before a replacement that isn't through. It outlives the app, as the connection may be gone for long. */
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

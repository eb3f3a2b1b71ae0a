import { credentials } from '#/platform/credentials';
import { readJson } from '#/platform/json';
import { objectIn, text } from '#/shared/records/record';
import { bookingCodesKey } from '#/shared/session/account';

/** Nobody has more jobs under way at once. */
const most = 5;

const readAll = async () => objectIn(readJson(await credentials.read(bookingCodesKey)));

/** The codes that end the work, for a door without a network. Android has them in its keystore; a browser keeps none. */
export const keptCodes = {
  read: async (id: string) => text.read((await readAll())[id]),

  async keep(id: string, code: string) {
    const { [id]: known, ...others } = await readAll();
    if (known === code) return;
    const newest = [...Object.entries(others), [id, code]].slice(-most);
    await credentials.write(bookingCodesKey, JSON.stringify(Object.fromEntries(newest)), { secret: true });
  },
};

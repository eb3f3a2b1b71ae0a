import { Fetched } from '#/ui/fetched';
import { navigator } from '#/ui/navigator';
import { word } from '#/ui/words';

import type { Country } from './countries';

const countryList = () => import('./country-list');

/**
 * Lets the user choose a country; resolves to `undefined` if the list is closed without a choice. `favorites`
 * are ISO codes, dial codes or names.
 */
export function pickCountry({ favorites = [] }: { favorites?: readonly string[] } = {}) {
  const view = <Fetched load={countryList} values={{ favorites }} />;
  return navigator.sheet<Country>(view, { title: word('select_country') }).result;
}

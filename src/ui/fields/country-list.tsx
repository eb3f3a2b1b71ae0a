/*
 * Shows the countries in a sheet and hands the chosen one back through the layer. The typed text
 * lives in `CountryList`, which passes it to `searchCountries` and draws a `Row` for each result.
 * A tap in a `Row` closes the layer with its country, which becomes the result that `pickCountry`
 * returns.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { moveWithArrows } from '#/ui/arrow-keys';
import { useLayer } from '#/ui/layer';
import { SearchList } from '#/ui/lists/search-list';
import { texts } from '#/ui/texts';
import { word } from '#/ui/words';

import { countries, type Country, countryName, isCountry, searchCountries } from './countries';
import { Flag } from './flag';

/**
 * List of all countries with a search, and the favourites on top. A tap on a country closes the sheet and
 * returns that country.
 */
export default observer(function CountryList({ favorites }: { favorites: readonly string[] }) {
  const [wanted, setWanted] = useState('');
  // Spaces alone don't count as a search, so the favourites stay until something real is typed.
  const isSearched = wanted.trim() !== '';
  const found = isSearched ? searchCountries(wanted) : countries;
  // Follows the order of the table, not that of `favorites`, and one entry can bring in several
  // countries: "+1" adds four. An empty entry matches none.
  const first = isSearched
    ? []
    : countries.filter((country) => favorites.some((text) => isCountry(country, text)));
  // Draws both lists, so a favourite appears at the top and again in its usual place. The keys
  // need to be unique only within each list.
  const rows = (list: readonly Country[]) =>
    list.map((country) => <Row key={country.code} country={country} />);
  return (
    <SearchList
      wanted={wanted}
      onWanted={setWanted}
      placeholder={word('search_country')}
      nothing={found.length === 0 ? word('no_country') : undefined}
    >
      <div
        role="listbox"
        tabIndex={-1}
        aria-label={word('select_country')}
        onKeyDown={(event) => moveWithArrows(event, 'down')}
        className="p-2 pb-3 outline-none"
      >
        {first.length > 0 && <div className="border-line mb-2 border-b pb-2">{rows(first)}</div>}
        {rows(found)}
      </div>
    </SearchList>
  );
});

const Row = observer(function Row({ country }: { country: Country }) {
  // The type must agree with the one `pickCountry` gives to `navigator.sheet`, because the
  // compiler doesn't connect the two.
  const layer = useLayer<Country>();
  const name = countryName(country, texts.language);
  return (
    <button
      type="button"
      role="option"
      aria-selected={false}
      onClick={() => layer.close(country)}
      // `content-visibility` skips rows outside the screen, which keeps the search fast while the user types.
      className="hover:bg-hover flex min-h-12 w-full items-center gap-3 rounded-lg px-3 py-2 text-start [contain-intrinsic-height:48px] [content-visibility:auto]"
    >
      <Flag code={country.code} />
      <span className="min-w-0 flex-1">
        {name}
        {country.name !== name && <span className="text-hint text-small"> · {country.name}</span>}
      </span>
      <span className="text-hint tabular-nums">{country.dialCode}</span>
    </button>
  );
});

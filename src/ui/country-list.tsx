/*
 * Filters the countries by what the user types and hands the tapped one to the surrounding layer.
 * The search text is the only state; both lists are worked out from it at each render. A tap
 * doesn't go back through the list, because each row closes the layer itself with its country as
 * the result.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { countries, type Country, countryName, isCountry, searchCountries } from './countries';
import { Flag } from './flag';
import { useLayer } from './layer';
import { SearchField } from './search-field';
import { texts } from './texts';
import { word } from './words';

/** All countries, the favourites first, with a search. Closes its sheet with the one that is tapped. */
export default observer(function CountryList({ favorites }: { favorites: readonly string[] }) {
  const [wanted, setWanted] = useState('');
  // Trimming only decides whether there is a search at all: two spaces still show all countries,
  // while " in" is passed on with its space.
  const found = wanted.trim() ? searchCountries(wanted) : countries;
  // Favourites come in the order of `countries`, not of `favorites`, and an entry that matches no
  // country is dropped. They also stay in the full list below; the repeated keys don't clash,
  // since each `ul` has its own. During a search this block is empty, so a match isn't shown
  // twice.
  const first = wanted.trim()
    ? []
    : countries.filter((country) => favorites.some((text) => isCountry(country, text)));
  return (
    <div className="flex h-[min(70dvh,640px)] flex-col">
      <SearchField
        value={wanted}
        onChange={setWanted}
        placeholder={word('search_country')}
        className="mx-5 mt-4 mb-2 shrink-0"
      />
      <div className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-2 pb-3">
        {first.length > 0 && (
          <ul className="border-line mb-2 border-b pb-2">
            {first.map((country) => (
              <Row key={country.code} country={country} />
            ))}
          </ul>
        )}
        <ul>
          {found.map((country) => (
            <Row key={country.code} country={country} />
          ))}
        </ul>
        {found.length === 0 && (
          <output className="text-hint block px-5 py-12 text-center">{word('no_country')}</output>
        )}
      </div>
    </div>
  );
});

const Row = observer(function Row({ country }: { country: Country }) {
  const layer = useLayer<Country>();
  // The country's own `name` is added behind this one only if the two differ.
  const name = countryName(country, texts.language);
  return (
    // Rows out of sight cost nothing while the user types.
    <li className="[contain-intrinsic-height:48px] [content-visibility:auto]">
      <button
        type="button"
        onClick={() => layer.close(country)}
        className="hover:bg-hover flex min-h-12 w-full items-center gap-3 rounded-lg px-3 py-2 text-start"
      >
        <Flag code={country.code} />
        <span className="min-w-0 flex-1">
          {name}
          {country.name !== name && <span className="text-hint text-small"> · {country.name}</span>}
        </span>
        <span className="text-hint tabular-nums">{country.dialCode}</span>
      </button>
    </li>
  );
});

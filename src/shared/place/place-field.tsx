import { MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { SuggestField } from '#/ui/suggest-field';
import { t } from '#/ui/texts';

import type { Suggestion } from './place-models';
import { PlaceSearch } from './place-search';
import type { Places } from './places';
import { SearchNote } from './search-note';

interface PlaceFieldProps {
  places: Places;
  onChoose: (suggestion: Suggestion) => void;
}

/** Searches for places, to stand on a map. */
export const PlaceField = observer(function PlaceField({ places, onChoose }: PlaceFieldProps) {
  const [search] = useState(() => new PlaceSearch(places));
  const { text, isSearching, failed, suggestions } = search;
  const choose = (suggestion: Suggestion) => {
    search.type('');
    onChoose(suggestion);
  };
  return (
    <SuggestField
      className="[&_.text-box]:shadow-card [&_.text-box]:border-transparent"
      value={text}
      onChange={(typed) => search.type(typed)}
      placeholder={t('search_location')}
      suggestions={suggestions ?? []}
      // What stands there while a search runs may belong to an older text.
      stale={isSearching}
      keyOf={({ placeId }) => placeId}
      row={(suggestion) => (
        <>
          <MapPin size={18} className="text-hint shrink-0" aria-hidden />
          <span className="min-w-0 wrap-anywhere">{suggestion.text}</span>
        </>
      )}
      onChoose={choose}
      more={() => (isSearching || failed || suggestions?.length === 0) && <SearchNote search={search} />}
    />
  );
});

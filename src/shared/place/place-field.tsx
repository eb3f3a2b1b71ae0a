import { MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { SuggestField } from '#/ui/fields/suggest-field';
import { t } from '#/ui/texts';

import type { Suggestion } from './place-models';
import { PlaceSearch } from './place-search';
import type { Places } from './places';
import { SearchNote } from './search-note';

interface PlaceSuggestFieldProps {
  search: PlaceSearch;
  onType?: (text: string) => void;
  onChoose: (suggestion: Suggestion) => void;
  className?: string;
}

export const PlaceSuggestField = observer(function PlaceSuggestField({
  search,
  onType = (text) => search.type(text),
  onChoose,
  className = '',
}: PlaceSuggestFieldProps) {
  const { text, isSearching, failed, suggestions } = search;
  return (
    <SuggestField
      className={className}
      value={text}
      onChange={onType}
      placeholder={t('search_location')}
      suggestions={suggestions ?? []}
      // Mark the suggestions as outdated during a search, since they may belong to an older text.
      stale={isSearching}
      keyOf={({ placeId }) => placeId}
      row={(suggestion) => (
        <>
          <MapPin size={18} className="text-hint shrink-0" aria-hidden />
          <span className="min-w-0 wrap-anywhere">{suggestion.text}</span>
        </>
      )}
      onChoose={onChoose}
      more={() => (isSearching || failed || suggestions?.length === 0) && <SearchNote search={search} />}
    />
  );
});

interface PlaceFieldProps {
  places: Places;
  /**
   * Name of the place that the map shows. After a choice, the field shows this name again instead of the
   * typed text.
   */
  text?: string | undefined;
  onChoose: (suggestion: Suggestion) => void;
}

/** Search field for places, on top of a map. */
export function PlaceField({ places, text = '', onChoose }: PlaceFieldProps) {
  const [search] = useState(() => new PlaceSearch(places));
  useEffect(() => search.name(text), [search, text]);
  return (
    <PlaceSuggestField
      className="[&_.text-box]:shadow-card [&_.text-box]:border-transparent"
      search={search}
      onChoose={(suggestion) => {
        search.name(text);
        onChoose(suggestion);
      }}
    />
  );
}

import { MapPin, Search, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, useId, useRef, useState } from 'react';

import { SuggestionRow } from '#/ui/suggestion-row';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import type { Suggestion } from './place-models';
import { PlaceSearch } from './place-search';
import type { Places } from './places';
import { SearchNote } from './search-note';

interface PlaceFieldProps {
  places: Places;
  onChoose: (suggestion: Suggestion) => void;
}

/** Searches for places: suggestions appear under the field, and one is chosen by tap or with the arrow keys. */
export const PlaceField = observer(function PlaceField({ places, onChoose }: PlaceFieldProps) {
  const [search] = useState(() => new PlaceSearch(places));
  const [active, setActive] = useState(0);
  const input = useRef<HTMLInputElement>(null);
  const id = useId();
  const { text, isSearching, failed, suggestions = [] } = search;
  const listed = isSearching || failed || search.suggestions !== undefined;

  const type = (typed: string) => {
    search.type(typed);
    setActive(0);
  };
  const choose = (suggestion: Suggestion | undefined) => {
    if (!suggestion) return;
    type('');
    input.current?.blur();
    onChoose(suggestion);
  };
  const pressKey = (event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && suggestions.length > 0) {
      event.preventDefault();
      const next = (active + step + suggestions.length) % suggestions.length;
      setActive(next);
      document.getElementById(`${id}-${next}`)?.scrollIntoView({ block: 'nearest' });
    } else if (event.key === 'Enter') {
      event.preventDefault();
      // What stands there while a search runs may belong to an older text.
      if (!isSearching) choose(suggestions[active]);
    } else if (event.key === 'Escape' && listed) {
      // Only the list goes, not a dialog around it.
      event.stopPropagation();
      type('');
    }
  };

  return (
    <search
      className="relative block"
      onBlur={(event) => !event.currentTarget.contains(event.relatedTarget) && type('')}
    >
      <div className="text-box shadow-card border-transparent">
        <MapPin size={20} className="text-accent shrink-0" aria-hidden />
        <input
          ref={input}
          role="combobox"
          aria-expanded={listed}
          aria-controls={`${id}-list`}
          aria-activedescendant={listed && suggestions[active] ? `${id}-${active}` : undefined}
          aria-autocomplete="list"
          aria-label={t('search_location')}
          placeholder={t('search_location')}
          autoComplete="off"
          enterKeyHint="search"
          className="text-input truncate"
          value={text}
          onChange={(event) => type(event.target.value)}
          onKeyDown={pressKey}
        />
        {text ? (
          <button
            type="button"
            aria-label={word('clear')}
            className="icon-button text-hint -me-3"
            onClick={() => {
              type('');
              input.current?.focus();
            }}
          >
            <X size={18} />
          </button>
        ) : (
          <Search size={20} className="text-hint shrink-0" aria-hidden />
        )}
      </div>
      {listed && (
        <div className="bg-card shadow-panel absolute inset-x-0 top-full z-10 mt-2 max-h-[min(300px,38dvh)] overflow-y-auto overscroll-contain rounded-xl p-1.5">
          <div id={`${id}-list`} role="listbox" aria-label={t('search_location')}>
            {suggestions.map((suggestion, index) => (
              <SuggestionRow
                key={suggestion.placeId}
                id={`${id}-${index}`}
                active={index === active}
                onChoose={() => choose(suggestion)}
              >
                <MapPin size={18} className="text-hint shrink-0" aria-hidden />
                <span className="min-w-0 wrap-anywhere">{suggestion.text}</span>
              </SuggestionRow>
            ))}
          </div>
          <SearchNote search={search} />
        </div>
      )}
    </search>
  );
});

/*
 * Lets the user type a place, lists what a `PlaceSearch` finds and hands the chosen suggestion to
 * `onChoose`. Text, results and progress live in that search, while the component keeps whether
 * the field is open and which suggestion is highlighted. Gaining the focus opens the field with
 * the current address; losing it to something outside closes the field and empties the search.
 * Mouse and keyboard end in the same step, which closes the field before it reports the choice.
 */
import { MapPin, Search, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, useId, useRef, useState } from 'react';

import type { Suggestion } from '#/shared/place/place-models';
import { PlaceSearch } from '#/shared/place/place-search';
import type { Places } from '#/shared/place/places';
import { Spinner } from '#/ui/spinner';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

interface PlaceFieldProps {
  places: Places;
  /** Stands in the field while nobody types, where nothing else names the place that the map shows. */
  address?: string | undefined;
  onChoose: (suggestion: Suggestion) => void;
}

/** Searches for places: suggestions appear under the field, and one is chosen by tap or with the arrow keys. */
export const PlaceField = observer(function PlaceField({ places, address = '', onChoose }: PlaceFieldProps) {
  // Created once per mounted field, so the search survives rendering. Other `places` passed later
  // have no effect on it.
  const [search] = useState(() => new PlaceSearch(places));
  const [open, setOpen] = useState(false);
  // Index of the highlighted suggestion. The focus itself stays in the input, which names the
  // highlighted option through `aria-activedescendant`.
  const [active, setActive] = useState(0);
  const input = useRef<HTMLInputElement>(null);
  // Prefix of the element ids that connect the input with its list and options, so that several
  // fields can be on one page.
  const id = useId();
  const { suggestions = [], isSearching, failed } = search;
  // Asks the search itself, because the default `[]` above hides the difference between no answer
  // yet and an answer without results. The latter still opens the list, to say that nothing was
  // found.
  const ended = search.suggestions !== undefined || failed;
  const listed = open && (isSearching || ended);

  const type = (text: string) => {
    search.type(text);
    // A new text brings other suggestions, among which the old index would highlight an arbitrary
    // one or none.
    setActive(0);
  };
  const close = () => {
    setOpen(false);
    search.type('');
  };
  // Accepts `undefined` because Enter may be pressed while there are no suggestions; then the
  // field stays open.
  const choose = (suggestion: Suggestion | undefined) => {
    if (!suggestion) return;
    // Only gaining the focus opens the field. If the input kept it here, further typing would
    // search while `open` is false, and no list would appear.
    input.current?.blur();
    close();
    onChoose(suggestion);
  };
  const pressKey = (event: KeyboardEvent) => {
    // Other keys give `undefined` and fall through to the checks for Enter and Escape.
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && suggestions.length > 0) {
      // Keeps the arrow keys from moving the cursor within the text.
      event.preventDefault();
      // Adding the length keeps the sum from being negative: with 3 suggestions, going up from 0
      // gives (0 - 1 + 3) % 3 = 2, the last one, and going down from 2 gives 0.
      setActive((active + step + suggestions.length) % suggestions.length);
    } else if (event.key === 'Enter') {
      // Enter would otherwise submit a form around the field.
      event.preventDefault();
      choose(suggestions[active]);
    } else if (event.key === 'Escape' && listed) {
      // Only the list goes, not a dialog around it.
      event.stopPropagation();
      // Unlike `close`, this leaves `open` true, so the user can go on typing without focusing the
      // field again.
      type('');
    }
  };

  // Focus that moves within the `search` element, such as to the clear button, doesn't close the
  // field. If nothing receives the focus, `contains(null)` is false and the field closes.
  return (
    <search
      className="relative block"
      onBlur={(event) => !event.currentTarget.contains(event.relatedTarget) && close()}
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
          value={open ? search.text : address}
          onFocus={(event) => {
            setOpen(true);
            // The open field shows `search.text` instead of `address`, so the address has to be
            // copied for it to stay visible.
            search.text = address;
            // React clears `currentTarget` after the handler, before the callback of the next
            // frame runs.
            const field = event.currentTarget;
            // With the whole text selected, the first typed character replaces the address.
            requestAnimationFrame(() => field.select());
          }}
          onChange={(event) => type(event.target.value)}
          onKeyDown={pressKey}
        />
        {open && search.text ? (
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
              <button
                key={suggestion.placeId}
                id={`${id}-${index}`}
                type="button"
                role="option"
                tabIndex={-1}
                aria-selected={index === active}
                // The field would lose the focus, and with it the list.
                onMouseDown={(event) => event.preventDefault()}
                onClick={() => choose(suggestion)}
                className="hover:bg-hover aria-selected:bg-hover flex min-h-11 w-full items-start gap-2.5 rounded-lg px-3 py-2.5 text-start"
              >
                <MapPin size={18} className="text-hint mt-0.5 shrink-0" aria-hidden />
                <span className="min-w-0">{suggestion.text}</span>
              </button>
            ))}
          </div>
          <div role="status">
            {isSearching && suggestions.length === 0 && (
              <span className="grid place-items-center py-4">
                <Spinner size={22} className="text-brand" />
                <span className="sr-only">{word('loading')}</span>
              </span>
            )}
            {!isSearching && !failed && suggestions.length === 0 && (
              <p className="text-hint px-3 py-4 text-center">{t('no_address_found')}</p>
            )}
          </div>
          {failed && (
            <button
              type="button"
              className="text-hint min-h-11 w-full px-3 py-3 text-center"
              onMouseDown={(event) => event.preventDefault()}
              onClick={() => search.retry()}
            >
              {t('connection_to_api_server_failed')} <span className="link">{word('try_again')}</span>
            </button>
          )}
        </div>
      )}
    </search>
  );
});

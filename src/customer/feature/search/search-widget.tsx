import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, useId, useRef, useState } from 'react';

import { SearchField } from '#/ui/search-field';
import { t } from '#/ui/texts';

import type { AllSearchController } from './all-search-controller';
import { SearchIdeas } from './search-ideas';
import { SuggestionList } from './suggestion-list';

interface SearchWidgetProps {
  search: AllSearchController;
  placeholder?: string;
  /** Is what its dialog was opened for: the first key goes into the field. */
  takesFocus?: boolean;
}

const firstFocus = { 'data-first-focus': true };

/** The field to search for services with. Below it appears what could be meant, or what was searched for before. */
export const SearchWidget = observer(function SearchWidget({
  search,
  placeholder = t('search_services'),
  takesFocus = false,
}: SearchWidgetProps) {
  const [open, setOpen] = useState(false);
  const [active, setActive] = useState(-1);
  const field = useRef<HTMLInputElement>(null);
  const id = useId();
  const suggestions = search.suggestions.value ?? [];
  const listed = open && suggestions.length > 0;

  const submit = (text: string | undefined) => {
    setOpen(false);
    field.current?.blur();
    search.submit(text ?? '');
  };
  const pressKey = (event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && listed) {
      event.preventDefault();
      const count = suggestions.length;
      setActive(active < 0 && step < 0 ? count - 1 : (active + step + count) % count);
    } else if (event.key === 'Enter' && listed && active >= 0) {
      event.preventDefault();
      submit(suggestions[active]?.name);
    } else if (event.key === 'ArrowDown' && !open) {
      event.preventDefault();
      setOpen(true);
    } else if (event.key === 'Escape' && open) {
      // The first press only closes the list, and leaves the text.
      event.preventDefault();
      setOpen(false);
    }
  };

  return (
    // The keys are those of the field within.
    // oxlint-disable-next-line jsx-a11y/no-static-element-interactions
    <div
      className="relative"
      onBlur={(event) => !event.currentTarget.contains(event.relatedTarget) && setOpen(false)}
      onKeyDown={pressKey}
    >
      <SearchField
        field={field}
        value={search.text}
        placeholder={placeholder}
        onChange={(text) => {
          search.type(text);
          setActive(-1);
          setOpen(true);
        }}
        onSearch={submit}
        onClear={() => search.clear()}
        input={{
          ...(takesFocus && firstFocus),
          role: 'combobox',
          'aria-autocomplete': 'list',
          'aria-expanded': listed,
          'aria-controls': id,
          'aria-activedescendant': listed && active >= 0 ? `${id}-${active}` : undefined,
          onFocus: () => setOpen(true),
          onClick: () => setOpen(true),
        }}
      />
      {listed && <SuggestionList id={id} suggestions={suggestions} active={active} onChoose={submit} />}
      {open && !search.text.trim() && <SearchIdeas onChoose={submit} />}
    </div>
  );
});

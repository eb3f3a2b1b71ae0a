/*
 * Connects a suggestion field to the search controller, which owns the typed text, so no copy of
 * it is kept here. Typing, submitting, clearing and choosing are passed to the controller, whose
 * suggestions come back as rows keyed by name. While the text is empty or only spaces, search
 * ideas are offered below the field.
 */
import { ArrowUpLeft, History, Search } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { splitAtTyped } from '#/ui/fields/search-text';
import { SuggestField } from '#/ui/fields/suggest-field';
import { t } from '#/ui/texts';

import type { AllSearchController } from './all-search-controller';
import { SearchIdeas } from './search-ideas';

interface SearchWidgetProps {
  search: AllSearchController;
  placeholder?: string;
  /** Whether the field gets the focus at once, because its dialog was opened to search. */
  takesFocus?: boolean;
}

/** Search field for services, with suggestions and earlier searches below it. */
export const SearchWidget = observer(function SearchWidget({
  search,
  placeholder = t('search_services'),
  takesFocus = false,
}: SearchWidgetProps) {
  return (
    <SuggestField
      value={search.text}
      placeholder={placeholder}
      onChange={(text) => search.type(text)}
      onSearch={(text) => search.submit(text)}
      onClear={() => search.clear()}
      takesFocus={takesFocus}
      suggestions={search.suggestions.value ?? []}
      keyOf={({ name }) => name}
      row={({ name, isSearched }) => {
        const Icon = isSearched ? History : Search;
        return (
          <>
            <Icon size={18} className="text-hint shrink-0" aria-hidden />
            <span className="min-w-0 flex-1">{withTypedInBold(name, search.text)}</span>
            <ArrowUpLeft size={16} className="text-hint shrink-0" aria-hidden />
          </>
        );
      }}
      onChoose={({ name = '' }) => search.submit(name)}
      more={(leave) =>
        !search.text.trim() && (
          <SearchIdeas
            onChoose={(query) => {
              // An idea isn't one of the field's own suggestions, so it calls leave itself before
              // it submits its query.
              leave();
              search.submit(query);
            }}
          />
        )
      }
    />
  );
});

/**
 * Rebuilds a name from its three parts in their order, with the middle one in bold: "Sofa ",
 * "clean" and "ing" read as one name. A missing name counts as empty.
 */
function withTypedInBold(name = '', typed: string) {
  const [before, found, after] = splitAtTyped(name, typed);
  return (
    <>
      {before}
      <b>{found}</b>
      {after}
    </>
  );
}

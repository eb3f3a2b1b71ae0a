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
  /** Is what its dialog was opened for: the first key goes into the field. */
  takesFocus?: boolean;
}

/** The field to search for services with. Below it appears what could be meant, or what was searched for before. */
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
              leave();
              search.submit(query);
            }}
          />
        )
      }
    />
  );
});

/** The name as it is written, with what was typed of it in bold. */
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

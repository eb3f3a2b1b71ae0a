/*
 * Renders suggestions as a listbox and reports the chosen name to its parent, which also decides
 * which row is active; no state is kept here.
 */
import { ArrowUpLeft, History, Search } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { SuggestionRow } from '#/ui/suggestion-row';
import { t } from '#/ui/texts';

import type { SearchSuggestion } from './all-search-controller';

interface SuggestionListProps {
  id: string;
  suggestions: readonly SearchSuggestion[];
  /** The one that the arrow keys have reached. */
  active: number;
  /**
   * Receives the name as it stands in the suggestion, which may be undefined.
   */
  onChoose: (name: string | undefined) => void;
}

/** What the typed text could mean. */
export const SuggestionList = observer(function SuggestionList({
  id,
  suggestions,
  active,
  onChoose,
}: SuggestionListProps) {
  return (
    <div id={id} role="listbox" aria-label={t('search_services')} className="search-panel">
      {suggestions.map(({ name, isSearched }, index) => {
        const Icon = isSearched ? History : Search;
        // The name serves as the key, so names must differ within the list. The element id comes
        // from the position instead: the first row of a list with the id "found" is "found-0".
        return (
          <SuggestionRow
            key={name}
            id={`${id}-${index}`}
            active={index === active}
            onChoose={() => onChoose(name)}
          >
            <Icon size={18} className="text-hint shrink-0" aria-hidden />
            <span className="min-w-0 flex-1">{name}</span>
            <ArrowUpLeft size={16} className="text-hint shrink-0" aria-hidden />
          </SuggestionRow>
        );
      })}
    </div>
  );
});

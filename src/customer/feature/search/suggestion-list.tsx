import { ArrowUpLeft, History, Search } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

import type { SearchSuggestion } from './all-search-controller';

interface SuggestionListProps {
  id: string;
  suggestions: readonly SearchSuggestion[];
  /** The one that the arrow keys have reached. */
  active: number;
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
        return (
          <button
            key={name}
            id={`${id}-${index}`}
            type="button"
            role="option"
            tabIndex={-1}
            aria-selected={index === active}
            // The field would lose the focus, and with it the list.
            onMouseDown={(event) => event.preventDefault()}
            onClick={() => onChoose(name)}
            className="hover:bg-hover aria-selected:bg-hover flex min-h-11 w-full items-center gap-3 rounded-lg px-3 py-2 text-start"
          >
            <Icon size={18} className="text-hint shrink-0" aria-hidden />
            <span className="min-w-0 flex-1">{name}</span>
            <ArrowUpLeft size={16} className="text-hint shrink-0" aria-hidden />
          </button>
        );
      })}
    </div>
  );
});

import { observer } from 'mobx-react-lite';

import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import type { PlaceSearch } from './place-search';

/** Shown in place of the suggestions: a spinner, "nothing found", or a button to try again. */
export const SearchNote = observer(function SearchNote({ search }: { search: PlaceSearch }) {
  const { isSearching, failed, suggestions } = search;
  return (
    <>
      <div role="status">
        {isSearching && !suggestions?.length && (
          <span className="grid place-items-center py-4">
            <Spinner size={24} className="text-brand" />
            <span className="sr-only">{word('loading')}</span>
          </span>
        )}
        {!isSearching && suggestions?.length === 0 && (
          <p className="text-hint px-3 py-4 text-center">{t('no_address_found')}</p>
        )}
      </div>
      {failed && (
        <button
          type="button"
          className="text-hint min-h-11 w-full px-3 py-3 text-center"
          // Keeps the focus in the field, so that the keyboard stays open.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => search.retry()}
        >
          {search.reason} <span className="link">{word('try_again')}</span>
        </button>
      )}
    </>
  );
});

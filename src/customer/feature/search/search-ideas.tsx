/*
 * Offers chips with texts to search for, from the stored history and from the recommended list of
 * `ServiceController`. Choosing a chip only hands its text to `onChoose`; the caller decides what
 * to do with it. Removing chips changes the shared `SearchHistory`, which also saves the change on
 * the device, and the observer then draws the remaining ones.
 */
import { Shuffle } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { ServiceController } from '#/customer/feature/service/service-controller';
import { Chip } from '#/ui/chip';
import { FewLines } from '#/ui/lists/few-lines';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SearchHistory } from './search-history';

/** Suggestions while the search field is empty: earlier searches, and searches that Morvane recommends. */
export const SearchIdeas = observer(function SearchIdeas({
  onChoose,
}: {
  /**
   * Gets the full text of the chip, or an empty text for a recommended entry that has no name.
   */
  onChoose: (query: string) => void;
}) {
  const history = find(SearchHistory);
  const services = find(ServiceController);
  // Loads the recommendations only if the shared controller has none yet, so opening the search
  // field again shows the same list without a request. The shuffle button skips this check and
  // requests the list each time.
  useEffect(() => {
    if (!services.recommendedSearchList.value) void services.getRecommendedSearchList();
  }, [services]);
  // Until the list has loaded it counts as empty. With no history either, nothing is drawn, not
  // even a heading, and the section appears once the answer arrives.
  const recommended = services.recommendedSearchList.value ?? [];
  if (history.queries.length === 0 && recommended.length === 0) return null;
  return (
    <>
      {history.queries.length > 0 && (
        <section className="mb-2">
          <div className="flex items-center justify-between ps-3">
            <h2 className="font-medium">{t('recent_search')}</h2>
            <button
              type="button"
              className="text-hint text-small min-h-11 px-3"
              onClick={() => history.clear()}
            >
              {t('clear_all')}
            </button>
          </div>
          <div className="px-3">
            <FewLines>
              {history.queries.map((query) => (
                <Chip key={query} onClick={() => onChoose(query)} onRemove={() => history.remove(query)}>
                  {query}
                </Chip>
              ))}
            </FewLines>
          </div>
        </section>
      )}
      {recommended.length > 0 && (
        <section className="px-3 pt-1 pb-3">
          <div className="flex items-center justify-between">
            <h2 className="font-medium">{t('recommended_for_you')}</h2>
            <button
              type="button"
              className="text-hint text-small -me-3 flex min-h-11 items-center gap-1.5 px-3"
              onClick={() => void services.getRecommendedSearchList()}
            >
              {t('shuffle')}
              <Shuffle size={16} aria-hidden />
            </button>
          </div>
          <div className="flex flex-wrap gap-2">
            {recommended.map(({ id, name = '' }) => (
              <Chip key={id} onClick={() => onChoose(name)}>
                {name}
              </Chip>
            ))}
          </div>
        </section>
      )}
    </>
  );
});

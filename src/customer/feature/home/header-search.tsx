/*
 * Shows a button in the shape of a search field, with hints that take turns, and opens the search
 * dialog on a click. The dialog's code is kept out of the page's own bundle and fetched when the
 * browser is idle, or at the latest on the click.
 */
import { Search } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { Fetched, fetchAhead, fetchWhenIdle } from '#/ui/fetched';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { type Moving, useTurns } from './use-turns';

const hints = [
  'mv_home_chip_ac',
  'mv_home_chip_cleaning',
  'mv_hdr_kw_plumber',
  'mv_home_chip_electrician',
] as const;

/**
 * The idle fetch, the click and `Fetched` all use this one function. A module is evaluated only
 * once however often it is imported, so asking early costs no second load.
 */
const suggestions = () => import('#/customer/feature/search/search-suggestion-dialog');

function open() {
  // Load the content while the dialog itself is still loading.
  void fetchAhead(suggestions);
  // Opens without waiting for the fetch above, so the tap gets an answer even on a slow
  // connection. `values` is empty: the hint on show isn't passed to the search.
  navigator.dialog(<Fetched load={suggestions} values={{}} />, {
    title: t('search_services'),
    hideTitle: true,
    atTop: true,
    width: 600,
  });
}

/** Button that looks like a search field with changing suggestions, and opens the real search. */
export const HeaderSearch = observer(function HeaderSearch(moving: Moving) {
  useEffect(() => fetchWhenIdle([suggestions]), []);
  const current = useTurns(hints.length, 2600, moving);
  // Screen readers get one fixed name for the button; the changing hints are hidden from them. The
  // hints share a grid cell, so the button keeps its size while they change.
  return (
    <button
      type="button"
      aria-haspopup="dialog"
      onClick={open}
      className="bg-card absolute inset-x-4 bottom-0 mx-auto flex h-13 max-w-[1168px] items-center gap-2 rounded-[14px] ps-3.5 pe-1.5 text-start shadow-[0_3px_10px_#00000040]"
    >
      <Search size={20} className="text-hint shrink-0" aria-hidden />
      <span className="sr-only">{t('search_services')}</span>
      <span aria-hidden className="text-hint shrink-0">
        {t('mv_hdr_search_prefix')}
      </span>
      <span aria-hidden className="grid h-full min-w-0 flex-1 items-center overflow-hidden font-semibold">
        {hints.map((hint, index) => (
          <span
            key={hint}
            className={`col-start-1 row-start-1 truncate transition duration-500 ${index === current ? '' : 'translate-y-4/5 opacity-0'}`}
          >
            “{t(hint)}”
          </span>
        ))}
      </span>
      <span className="grid size-10 shrink-0 place-items-center rounded-lg bg-[#00a650] text-white">
        <Search size={20} aria-hidden />
      </span>
    </button>
  );
});

/*
 * Lets the user choose one option from a list in a sheet, with a search if the list is long. The
 * typed text narrows `options` to `found`, the rows are drawn from that, and a tap closes the
 * layer with the whole option, not only its value.
 */
import { Check } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { Fragment, useEffect, useRef, useState } from 'react';

import { moveWithArrows } from '#/ui/arrow-keys';
import { useLayer } from '#/ui/layer';
import { SearchList } from '#/ui/lists/search-list';
import { word } from '#/ui/words';

import type { Option } from './option';
import { plain } from './search-text';

interface OptionListProps {
  /**
   * Options of one group must be neighbours, since a heading is drawn wherever the group changes.
   */
  options: readonly Option<string | number>[];
  value: string | number | undefined;
}

/** List of options in a sheet. A tap on an option closes the sheet and returns that option. */
export const OptionList = observer(function OptionList({ options, value }: OptionListProps) {
  const layer = useLayer<Option<string | number>>();
  const [wanted, setWanted] = useState('');
  const list = useRef<HTMLDivElement>(null);
  // Searches the labels only, not notes or groups.
  const found = options.filter((option) => plain(option.label).includes(plain(wanted.trim())));

  // Runs once, after the first drawing, to bring the chosen option into view. Running it again
  // during a search would move the list under the user's hands.
  useEffect(() => {
    list.current?.querySelector('[aria-selected=true]')?.scrollIntoView({ block: 'center' });
  }, []);

  // Headings compare neighbours in `found`, not in `options`. If a search removes the first option
  // of a group, the next one left still gets the heading.
  const rows = (
    <div
      ref={list}
      role="listbox"
      tabIndex={-1}
      data-first-focus
      aria-label={layer.options?.title}
      onKeyDown={(event) => moveWithArrows(event, 'down')}
      className="p-2 pb-4 outline-none"
    >
      {found.map((option, place) => (
        <Fragment key={option.value}>
          {option.group && option.group !== found[place - 1]?.group && (
            <p className="text-hint text-small px-3 pt-3 pb-1">{option.group}</p>
          )}
          <button
            type="button"
            role="option"
            disabled={option.disabled}
            aria-selected={option.value === value}
            onClick={() => layer.close(option)}
            className="hover:bg-hover aria-selected:text-brand flex min-h-12 w-full items-center gap-3 rounded-lg px-3 py-2 text-start disabled:opacity-45 aria-selected:font-medium"
          >
            {option.icon}
            <span className="min-w-0 flex-1">
              {option.label}
              {option.note && <span className="text-hint text-small block font-normal">{option.note}</span>}
            </span>
            {option.value === value && <Check size={20} className="text-accent shrink-0" aria-hidden />}
          </button>
        </Fragment>
      ))}
    </div>
  );
  // Ten options show no search, eleven do. This return has to stay below the hooks, which must run
  // in the same order each time.
  if (options.length <= 10) return rows;
  return (
    <SearchList
      wanted={wanted}
      onWanted={setWanted}
      nothing={found.length === 0 ? word('nothing_found') : undefined}
    >
      {rows}
    </SearchList>
  );
});

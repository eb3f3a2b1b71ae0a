/*
 * Draws a sheet's choices as a listbox, with a search field above long lists. The typed text is
 * kept here and filters the options on each drawing. A tap passes the whole option, not just its
 * value, to `layer.close()`, which resolves the `result` that the opener of the layer can await.
 */
import { Check } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { moveWithArrows } from './arrow-keys';
import { useLayer } from './layer';
import type { Option } from './option';
import { SearchField } from './search-field';
import { word } from './words';

interface OptionListProps {
  options: readonly Option<string | number>[];
  /**
   * Compared with `===`, so the number 5 doesn't mark an option whose value is the string "5".
   */
  value: string | number | undefined;
}

/** Closes its sheet with the option that is tapped. */
export const OptionList = observer(function OptionList({ options, value }: OptionListProps) {
  const layer = useLayer<Option<string | number>>();
  const [wanted, setWanted] = useState('');
  const list = useRef<HTMLDivElement>(null);
  // Counts all options, not the found ones, so the search field and the height stay while the user
  // narrows the list. Ten options get neither, eleven get both.
  const long = options.length > 10;
  // Ignores case and outer spaces, so "KA " finds "Dhaka". An empty search keeps every option, and
  // notes aren't searched.
  const found = options.filter((option) => option.label.toLowerCase().includes(wanted.trim().toLowerCase()));

  // Runs only after the first drawing, so typing a search doesn't make the list jump. Without a
  // selected option, nothing scrolls.
  useEffect(() => {
    list.current?.querySelector('[aria-selected=true]')?.scrollIntoView({ block: 'center' });
  }, []);

  return (
    <div className={`flex min-h-0 flex-col ${long ? 'h-[min(70dvh,640px)]' : ''}`}>
      {long && <SearchField value={wanted} onChange={setWanted} className="mx-5 mt-4 mb-1 shrink-0" />}
      <div
        ref={list}
        role="listbox"
        tabIndex={-1}
        data-first-focus
        aria-label={layer.options?.title}
        onKeyDown={(event) => moveWithArrows(event, 'down')}
        className="min-h-0 flex-1 overflow-y-auto overscroll-contain p-2 pb-4 outline-none"
      >
        {found.map((option) => (
          <button
            key={option.value}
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
        ))}
        {found.length === 0 && (
          <output className="text-hint block py-12 text-center">{word('nothing_found')}</output>
        )}
      </div>
    </div>
  );
});

import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react';

import { SearchField } from '#/ui/fields/search-field';

interface SearchListProps {
  wanted: string;
  onWanted: (wanted: string) => void;
  placeholder?: string;
  /** Message that nothing was found. Undefined if there are results, or while they are loading. */
  nothing: string | undefined;
  /** The results, as buttons. */
  children: ReactNode;
}

// Only devices with a mouse focus the search field at once: on phones, the keyboard would cover half of the
// list.
const typesAtOnce = () => matchMedia('(hover: hover)').matches;
const firstFocus = { 'data-first-focus': true };

/** Content of a sheet: a long list to choose from, with a search above it. */
export const SearchList = observer(function SearchList({
  wanted,
  onWanted,
  placeholder,
  nothing,
  children,
}: SearchListProps) {
  const field = useRef<HTMLInputElement>(null);
  const list = useRef<HTMLDivElement>(null);

  // Move the focus from the surrounding panel to the search field.
  useEffect(() => {
    if (typesAtOnce() && document.activeElement?.contains(field.current)) field.current?.focus();
  }, []);

  const goToFirst = () => list.current?.querySelector('button')?.focus();
  const typedAt = useRef(0);
  const type = (text: string) => {
    typedAt.current = performance.now();
    onWanted(text);
  };
  /**
   * Handles Enter: chooses the result if it is the only one, or else focuses the first. Right after typing it
   * only focuses, since the search may still be running.
   */
  const takeOrGo = () => {
    const found = [...(list.current?.querySelectorAll<HTMLElement>('[role=listitem] button') ?? [])];
    if (found.length === 1 && performance.now() - typedAt.current > 800) found[0]?.click();
    else goToFirst();
  };
  const press = (event: KeyboardEvent) => {
    if (event.key !== 'ArrowDown') return;
    event.preventDefault();
    goToFirst();
  };
  return (
    <div className="flex h-[min(70dvh,640px)] min-h-0 flex-col">
      <SearchField
        field={field}
        value={wanted}
        onChange={type}
        onSearch={takeOrGo}
        placeholder={placeholder}
        input={{ onKeyDown: press, ...(typesAtOnce() && firstFocus) }}
        className="mx-5 mt-4 mb-1 shrink-0"
      />
      <div ref={list} className="min-h-0 flex-1 overflow-y-auto overscroll-contain">
        {children}
        {nothing && <output className="text-hint block px-5 py-10 text-center">{nothing}</output>}
      </div>
    </div>
  );
});

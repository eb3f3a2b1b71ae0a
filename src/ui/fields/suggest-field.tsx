import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, type ReactNode, useId, useRef, useState } from 'react';

import { SearchField } from './search-field';
import { SuggestionRow } from './suggestion-row';

interface SuggestFieldProps<Item> {
  value: string;
  onChange: (value: string) => void;
  placeholder: string;
  suggestions: readonly Item[];
  keyOf: (item: Item) => string | undefined;
  row: (item: Item) => ReactNode;
  onChoose: (item: Item) => void;
  /** Called with the typed text on Enter. If `onSearch` is missing, Enter chooses the first suggestion. */
  onSearch?: (text: string) => void;
  onClear?: () => void;
  /** Whether the field gets the focus when its sheet or dialog opens. */
  takesFocus?: boolean;
  /** Whether the suggestions are still those for an earlier text. Then they can't be chosen. */
  stale?: boolean;
  /**
   * Renders content below the suggestions. When the user chooses something there, call `leave` to close the
   * list.
   */
  more?: (leave: () => void) => ReactNode;
  className?: string;
}

const firstFocus = { 'data-first-focus': true };

/** Search field with a list of suggestions below it, which are chosen by a tap or with the arrow keys. */
export const SuggestField = observer(function SuggestField<Item>({
  value,
  onChange,
  placeholder,
  suggestions,
  keyOf,
  row,
  onChoose,
  onSearch,
  onClear,
  stale = false,
  takesFocus = false,
  more,
  className = '',
}: SuggestFieldProps<Item>) {
  const first = onSearch ? -1 : 0;
  const [open, setOpen] = useState(false);
  const [active, setActive] = useState(first);
  const field = useRef<HTMLInputElement>(null);
  /**
   * Whether the user has left the field by searching or by choosing a suggestion. If the field then gets the
   * focus back, the list stays closed.
   */
  const wasLeft = useRef(false);
  const id = useId();
  const count = open ? suggestions.length : 0;

  const leave = () => {
    setOpen(false);
    field.current?.blur();
    wasLeft.current = true;
  };
  const choose = (item: Item | undefined) => {
    if (item === undefined || stale) return;
    leave();
    onChoose(item);
  };
  const pressKey = (event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && !open) setOpen(true);
    else if (step && count > 0) {
      const next = active < 0 && step < 0 ? count - 1 : (active + step + count) % count;
      setActive(next);
      document.getElementById(`${id}-${next}`)?.scrollIntoView({ block: 'nearest' });
    } else if (event.key === 'Enter' && (active >= 0 || !onSearch)) choose(suggestions[active]);
    // The first Escape only closes the list. The next one may empty the field or close a dialog around it.
    else if (event.key === 'Escape' && open) {
      event.stopPropagation();
      setOpen(false);
    } else return;
    event.preventDefault();
  };

  return (
    // This element only handles the keys of the field inside it.
    // oxlint-disable-next-line jsx-a11y/no-static-element-interactions
    <div
      className={`suggest-field ${className}`}
      onBlur={(event) => !event.currentTarget.contains(event.relatedTarget) && setOpen(false)}
      onKeyDown={pressKey}
    >
      <SearchField
        field={field}
        value={value}
        placeholder={placeholder}
        onChange={(text) => {
          onChange(text);
          setActive(first);
          setOpen(true);
        }}
        onSearch={(text) => {
          if (!onSearch) return;
          leave();
          onSearch(text);
        }}
        {...(onClear && { onClear })}
        input={{
          ...(takesFocus && firstFocus),
          role: 'combobox',
          'aria-autocomplete': 'list',
          'aria-expanded': count > 0,
          'aria-controls': id,
          'aria-activedescendant': count > 0 && active >= 0 ? `${id}-${active}` : undefined,
          onFocus: () => {
            setOpen(!wasLeft.current);
            wasLeft.current = false;
          },
          onClick: () => setOpen(true),
        }}
      />
      {open && (count > 0 || more) && (
        // Keeps the focus in the field while the panel is pressed: without the focus, the panel would close.
        // oxlint-disable-next-line jsx-a11y/no-static-element-interactions
        <div className="search-panel" onMouseDown={(event) => event.preventDefault()}>
          {count > 0 && (
            <div id={id} role="listbox" aria-label={placeholder}>
              {suggestions.map((item, index) => (
                <SuggestionRow
                  key={keyOf(item)}
                  id={`${id}-${index}`}
                  active={index === active}
                  onChoose={() => choose(item)}
                >
                  {row(item)}
                </SuggestionRow>
              ))}
            </div>
          )}
          {more?.(leave)}
        </div>
      )}
    </div>
  );
}) as <Item>(props: SuggestFieldProps<Item>) => ReactNode;

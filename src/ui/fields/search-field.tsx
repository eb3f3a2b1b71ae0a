import { Search, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type InputHTMLAttributes, type Ref, useImperativeHandle, useRef } from 'react';

import { word } from '#/ui/words';

interface SearchFieldProps {
  value: string;
  onChange: (value: string) => void;
  /** Called on Enter and on the search key of a phone's keyboard. */
  onSearch?: (value: string) => void;
  /** Called when the "×" button is pressed. The default is `onChange('')`. */
  onClear?: () => void;
  /** Text in the empty field, and the field's name for screen readers. */
  placeholder?: string;
  className?: string;
  field?: Ref<HTMLInputElement>;
  /** More attributes of the `input`, such as those that connect it with a list below. */
  input?: InputHTMLAttributes<HTMLInputElement>;
}

export const SearchField = observer(function SearchField({
  value,
  onChange,
  onSearch,
  onClear = () => onChange(''),
  placeholder = word('search'),
  className = '',
  field,
  input,
}: SearchFieldProps) {
  const element = useRef<HTMLInputElement>(null);
  useImperativeHandle(field, () => element.current as HTMLInputElement);
  return (
    <search className={className}>
      <form
        className="text-box rounded-full"
        onSubmit={(event) => {
          event.preventDefault();
          // Hides a phone's keyboard, so that the results have room.
          if (matchMedia('(pointer: coarse)').matches) element.current?.blur();
          onSearch?.(value);
        }}
      >
        <Search size={20} className="text-hint shrink-0" aria-hidden />
        <input
          {...input}
          ref={element}
          type="search"
          enterKeyHint="search"
          autoComplete="off"
          className="text-input [&::-webkit-search-cancel-button]:hidden"
          aria-label={placeholder}
          placeholder={placeholder}
          value={value}
          onChange={(event) => onChange(event.target.value)}
        />
        {value && (
          <button
            type="button"
            aria-label={word('clear')}
            className="icon-button text-hint -me-3"
            onClick={() => {
              onClear();
              element.current?.focus();
            }}
          >
            <X size={18} />
          </button>
        )}
      </form>
    </search>
  );
});

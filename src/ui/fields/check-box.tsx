/*
 * Draws a checkbox with its own look while a real, visually hidden `input` does the work. The
 * parent holds the state: a tap only reports the wanted value, and the mark changes once `checked`
 * does. The drawn box has to stay behind the `input` as its sibling, because the `peer-*` styles
 * reach only later siblings.
 */
import { Check } from 'lucide-react';
import { type ReactNode, useId } from 'react';

interface CheckBoxProps {
  checked: boolean;
  onChange: (checked: boolean) => void;
  children: ReactNode;
  error?: string | undefined;
}

export function CheckBox({ checked, onChange, children, error }: CheckBoxProps) {
  // Links the `input` to the error text, so that screen readers read it with the field.
  const id = useId();
  return (
    <>
      <label className="text-default inline-flex min-h-11 cursor-pointer items-center gap-2.5">
        <input
          type="checkbox"
          className="peer sr-only"
          checked={checked}
          aria-invalid={Boolean(error)}
          aria-describedby={error && id}
          onChange={(event) => onChange(event.target.checked)}
        />
        <span
          aria-hidden
          className="mark border-edge text-on-primary peer-checked:border-filled peer-checked:bg-filled peer-focus-visible:outline-accent grid size-5 shrink-0 place-items-center rounded-md border-[1.5px] peer-focus-visible:outline-2 peer-focus-visible:outline-offset-2 [&>svg]:opacity-0 peer-checked:[&>svg]:opacity-100"
        >
          <Check size={14} strokeWidth={3.5} />
        </span>
        <span>{children}</span>
      </label>
      {error && (
        <p id={id} className="text-danger text-small">
          {error}
        </p>
      )}
    </>
  );
}

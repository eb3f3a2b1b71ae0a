/*
 * Draws the common frame of fields that open a sheet: label, button, and a note below with the
 * error or hint. It holds no value itself; the caller passes in what to show and what a tap does.
 */
import { type ReactNode, useId } from 'react';

export interface FieldFrame {
  label: string;
  error?: string | undefined;
  /** Whether a star marks the field as required. */
  starred?: boolean;
  hint?: ReactNode;
  hideLabel?: boolean;
  disabled?: boolean;
  placeholder?: string | undefined;
  className?: string;
}

interface FieldButtonProps extends FieldFrame {
  /**
   * Anything falsy, including an empty text, gives way to the placeholder in a quieter colour.
   */
  value: ReactNode;
  before?: ReactNode;
  icon: ReactNode;
  onClick: () => void;
}

/** Button that looks like a text field and opens something to choose from, such as a list or a calendar. */
export function FieldButton({
  label,
  value,
  onClick,
  icon,
  before,
  placeholder,
  error,
  starred = false,
  hint,
  hideLabel = false,
  disabled = false,
  className = '',
}: FieldButtonProps) {
  // Base for three linked ids. The button is labelled by the label and by itself, so screen
  // readers announce the chosen value after the label. `data-invalid` must be absent rather than
  // "false" without an error, because `focusFirstError` looks only for the attribute's presence.
  const id = useId();
  return (
    <div className={`flex w-full min-w-0 flex-col ${className}`}>
      <span id={`${id}-label`} className={hideLabel ? 'sr-only' : 'text-default mb-1.5 font-medium'}>
        {label}
        {starred && <span className="text-danger"> *</span>}
      </span>
      <button
        type="button"
        id={id}
        disabled={disabled}
        aria-haspopup="dialog"
        aria-labelledby={`${id}-label ${id}`}
        aria-describedby={error || hint ? `${id}-note` : undefined}
        data-invalid={Boolean(error) || undefined}
        data-disabled={disabled || undefined}
        onClick={onClick}
        className="text-box w-full text-start text-[max(16px,var(--size-default))]"
      >
        {before}
        <span className={`min-w-0 flex-1 py-2.5 ${value ? '' : 'text-hint'}`}>
          {value || placeholder || ' '}
        </span>
        <span className="text-hint shrink-0" aria-hidden>
          {icon}
        </span>
      </button>
      {(error || hint) && (
        <p id={`${id}-note`} className={`text-small mt-1 ${error ? 'text-danger' : 'text-hint'}`}>
          {error ?? hint}
        </p>
      )}
    </div>
  );
}

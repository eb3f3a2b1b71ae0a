import type { KeyboardEvent } from 'react';

const steps = {
  along: { ArrowRight: 1, ArrowLeft: -1 },
  down: { ArrowDown: 1, ArrowUp: -1 },
} satisfies Record<string, Record<string, number>>;

/**
 * Moves the focus within a row or list of buttons, by arrow keys, Home and End. Returns the focused button.
 */
export function moveWithArrows(event: KeyboardEvent<HTMLElement>, direction: keyof typeof steps) {
  const step = (steps[direction] as Record<string, number>)[event.key];
  const toEnd = event.key === 'End';
  if (!step && !toEnd && event.key !== 'Home') return undefined;
  const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>('button:not(:disabled)')];
  const from = buttons.indexOf(document.activeElement as HTMLElement);
  const to = step ? (from < 0 && step < 0 ? -1 : from + step) : toEnd ? -1 : 0;
  const next = buttons.at(to % buttons.length);
  event.preventDefault();
  next?.focus();
  return next;
}

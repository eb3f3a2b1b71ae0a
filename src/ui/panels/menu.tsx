import { Check, EllipsisVertical } from 'lucide-react';
import { type ReactNode, useRef } from 'react';

import { moveWithArrows } from '#/ui/arrow-keys';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

export interface Action {
  label: string;
  icon?: ReactNode;
  /** Makes the text red, for anything that can't be undone. */
  danger?: boolean;
  disabled?: boolean;
  /** Whether this option is selected, in a menu to choose one of several options. */
  chosen?: boolean;
  onClick: () => unknown;
}

interface MenuButtonProps {
  /**
   * Name of what the actions are for, such as a booking. It is the menu's title and part of the button's
   * name.
   */
  label: string;
  actions: readonly Action[];
  /** Content of the button. By default three dots. */
  children?: ReactNode;
  className?: string;
  /** Returns whether the menu may open. If not, the function itself tells the user why. */
  mayOpen?: () => boolean;
}

/** Button that opens a menu of actions. While the chosen action is running, the button ignores taps. */
export function MenuButton({
  label,
  actions,
  children,
  className = 'icon-button size-11',
  mayOpen = () => true,
}: MenuButtonProps) {
  const button = useRef<HTMLButtonElement>(null);
  const [, run] = useRun();
  return (
    <button
      ref={button}
      type="button"
      aria-haspopup="dialog"
      aria-label={children ? undefined : `${word('see_more')}: ${label}`}
      className={className}
      onClick={() => mayOpen() && run(() => showMenu(actions, { title: label, beside: button.current }))}
    >
      {children ?? <EllipsisVertical size={20} />}
    </button>
  );
}

interface MenuOptions {
  title: string;
  beside: Element | null;
}

/**
 * Opens a menu and runs the chosen action. In wide windows the menu is next to `beside`, otherwise it is a
 * sheet.
 */
export async function showMenu(actions: readonly Action[], { title, beside }: MenuOptions) {
  const list = <ActionList actions={actions} />;
  const layer =
    layout.isDesktop && beside
      ? navigator.dialog<Action>(list, { title, beside, hideTitle: true, width: 340 })
      : navigator.sheet<Action>(list, { title });
  const chosen = await layer.result;
  await chosen?.onClick();
}

function ActionList({ actions }: { actions: readonly Action[] }) {
  const layer = useLayer<Action>();
  return (
    <div
      role="menu"
      tabIndex={-1}
      data-first-focus
      aria-label={layer.options?.title}
      onKeyDown={(event) => moveWithArrows(event, 'down')}
      className="min-w-56 p-2 outline-none"
    >
      {actions.map((action) => (
        <button
          key={action.label}
          type="button"
          role={action.chosen === undefined ? 'menuitem' : 'menuitemradio'}
          aria-checked={action.chosen}
          disabled={action.disabled}
          onClick={() => layer.close(action)}
          className={`hover:bg-hover flex min-h-12 w-full items-center gap-3 rounded-lg px-3 py-2 text-start disabled:opacity-45 ${action.danger ? 'text-danger' : ''}`}
        >
          {action.icon}
          <span className="min-w-0 flex-1">{action.label}</span>
          {action.chosen && <Check size={20} className="text-accent shrink-0" aria-hidden />}
        </button>
      ))}
    </div>
  );
}

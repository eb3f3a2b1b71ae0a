import type { LucideIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Badge, HeardCount } from '#/ui/badge';

interface BottomTab<Value extends string> {
  value: Value;
  label: string;
  icon: LucideIcon;
  /** Number of new items, shown as a badge. */
  count?: number;
}

interface BottomTabsProps<Value extends string> {
  tabs: readonly BottomTab<Value>[];
  value: Value;
  onOpen: (value: Value) => void;
}

/** Bar at the bottom that switches between the main pages of a role's app. */
export const BottomTabs = observer(function BottomTabs<Value extends string>({
  tabs,
  value,
  onOpen,
}: BottomTabsProps<Value>) {
  return (
    <nav className="bottom-bar bg-card border-line border-t pb-(--safe-bottom)">
      <ul className="mx-auto flex max-w-xl">
        {tabs.map(({ value: each, label, icon: Icon, count = 0 }) => {
          const chosen = each === value;
          return (
            <li key={each} className="min-w-0 flex-1">
              <button
                type="button"
                aria-current={chosen ? 'page' : undefined}
                onClick={() => onOpen(each)}
                className="text-hint aria-[current]:text-brand flex min-h-15 w-full flex-col items-center justify-center gap-0.5 px-0.5 outline-offset-[-3px] aria-[current]:font-medium"
              >
                <span
                  className={`grid h-7 w-14 place-items-center rounded-full transition-colors ${chosen ? 'bg-accent/14' : ''}`}
                >
                  <Badge count={count}>
                    <Icon size={23} strokeWidth={chosen ? 2.3 : 1.7} />
                  </Badge>
                </span>
                <span className="max-w-full truncate text-[min(var(--size-tiny),13px,3.2vw)] leading-[1.5]">
                  {label}
                </span>
                <HeardCount count={count} />
              </button>
            </li>
          );
        })}
      </ul>
    </nav>
  );
}) as <Value extends string>(props: BottomTabsProps<Value>) => ReactNode;

interface TabContentProps {
  /** Whether the tab is a scroll container of its own. Otherwise the page around it scrolls. */
  scrolls?: boolean;
  children: ReactNode;
}

/** Content of a tab. Give it a `key` for each tab, so that each one has its own scroll position. */
export function TabContent({ scrolls = true, children }: TabContentProps) {
  const box = scrolls ? 'scroll-py-2 overflow-x-hidden overflow-y-auto overscroll-contain' : '';
  return (
    <div data-tab tabIndex={-1} className={`relative flex min-h-0 flex-1 flex-col outline-none ${box}`}>
      {children}
    </div>
  );
}

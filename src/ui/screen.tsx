import { ArrowLeft } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { navigator } from './navigator';
import { PullToRefresh } from './pull-to-refresh';
import { word } from './words';

interface ScreenProps {
  title?: ReactNode;
  subtitle?: ReactNode;
  /** Buttons at the end of the bar. */
  actions?: ReactNode;
  /** A page that is a beginning has no way back; another way can be given. */
  back?: boolean | (() => void);
  /** Takes the place of the whole bar. */
  bar?: ReactNode;
  /** Widest width of the content in pixels. */
  width?: number;
  /** Stays at the bottom, above the keyboard: for the page's main button. */
  footer?: ReactNode;
  /** A pull from the top loads the page anew. */
  onRefresh?: () => Promise<unknown>;
  /** Leaves the space around the content to the content. */
  bare?: boolean;
  children: ReactNode;
}

/** A page's frame: bar, content and footer. */
export function Screen({
  title,
  subtitle,
  actions,
  back = true,
  bar,
  width = 720,
  footer,
  onRefresh,
  bare = false,
  children,
}: ScreenProps) {
  const content = (
    <main
      className={`mx-auto flex w-full flex-1 flex-col ${bare ? '' : 'tablet:px-6 px-4 py-4'}`}
      style={{ maxWidth: width }}
    >
      {children}
    </main>
  );
  return (
    <>
      {bar ?? (
        <header className="bg-card border-line sticky top-0 z-5 border-b pt-(--safe-top)">
          <div className="flex min-h-14 items-center gap-1 px-2 py-1">
            {back ? <BackButton onClick={back === true ? goBack : back} /> : <span className="w-2" />}
            <div className="min-w-0 flex-1 py-1">
              <h1 className="text-large leading-snug font-medium text-balance">{title}</h1>
              {subtitle && <p className="text-hint text-small">{subtitle}</p>}
            </div>
            {actions}
          </div>
        </header>
      )}
      {onRefresh ? <PullToRefresh onRefresh={onRefresh}>{content}</PullToRefresh> : content}
      {footer && (
        <footer className="bg-card border-line sticky bottom-0 z-5 border-t pb-(--safe-bottom)">
          <div className="mx-auto px-4 py-3" style={{ maxWidth: width }}>
            {footer}
          </div>
        </footer>
      )}
    </>
  );
}

/** The user's step back. A page that was opened by a link has none below it, and leads home. */
function goBack() {
  if (!navigator.pressBack()) navigator.replaceAll('/');
}

const BackButton = observer(function BackButton({ onClick }: { onClick: () => void }) {
  return (
    <button type="button" aria-label={word('back')} onClick={onClick} className="icon-button size-11">
      <ArrowLeft size={22} />
    </button>
  );
});

import { ArrowLeft } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { navigator } from './navigator';
import { PullToRefresh } from './pull-to-refresh';
import { word } from './words';

export interface ScreenProps {
  title?: ReactNode;
  subtitle?: ReactNode;
  /** Buttons at the end of the bar. */
  actions?: ReactNode;
  /** A page that is a beginning has no way back; another way can be given. */
  back?: boolean | (() => void);
  /** Takes the place of the whole bar. */
  bar?: ReactNode;
  /**
   * Says that the content is cards: they lie on a ground, which shows between them. All else, a form or a text, lies on a
   * white page, and in wide windows on one white card.
   */
  cards?: boolean;
  /** The content fills the page from edge to edge, as a map or a chat does. */
  bare?: boolean;
  /** Widest width of the content: for few fields, for forms and texts, for columns of cards. */
  width?: 480 | 720 | 1200;
  /** Stays at the bottom, above the keyboard: for the page's main button. */
  footer?: ReactNode;
  /** Stands around the pages of a web site, as wide as the window. The page's own bar then heads its content. */
  site?: { header: ReactNode; footer: ReactNode } | undefined;
  /** A pull from the top loads the page anew. */
  onRefresh?: () => Promise<unknown>;
  children: ReactNode;
}

const grounds = { paper: 'tablet:bg-ground', cards: 'bg-ground', bare: '' };
const spaces = {
  paper: 'tablet:p-6',
  cards: 'tablet:p-6 p-4',
  bare: '',
};

/** A page's frame: bar, content and footer. */
export function Screen({
  title,
  subtitle,
  actions,
  back = true,
  bar,
  cards = false,
  bare = false,
  width = cards ? 1200 : 720,
  footer,
  site,
  onRefresh,
  children,
}: ScreenProps) {
  const kind = bare ? 'bare' : cards ? 'cards' : 'paper';
  const content = (
    <div
      className={`mx-auto flex w-full flex-1 flex-col ${spaces[kind]} ${site ? 'min-h-[max(380px,calc(100dvh-260px))] shrink-0 basis-auto' : ''}`}
      style={{ maxWidth: width + (bare ? 0 : 48) }}
    >
      {kind === 'paper' ? <div className="paper">{children}</div> : children}
    </div>
  );
  const heads = site
    ? { around: 'pt-4', within: 'mx-auto [&>.icon-button]:-ms-2.5', title: 'text-over-large font-bold' }
    : {
        around: 'bg-card border-line sticky top-0 z-5 border-b pt-(--safe-top)',
        within: 'px-2 py-1',
        title: 'text-large font-medium',
      };
  return (
    <>
      {site?.header}
      <main tabIndex={-1} className={`flex flex-1 flex-col outline-none ${grounds[kind]}`}>
        {bar ?? (
          <header className={heads.around}>
            <div
              className={`flex min-h-14 items-center gap-1 ${heads.within}`}
              style={site && { maxWidth: width }}
            >
              {back ? (
                <BackButton onClick={back === true ? undefined : back} />
              ) : (
                !site && <span className="w-2" />
              )}
              <div className="min-w-0 flex-1 py-1">
                <h1 className={`leading-snug text-balance ${heads.title}`}>{title}</h1>
                {subtitle && <p className="text-hint text-small">{subtitle}</p>}
              </div>
              {actions}
            </div>
          </header>
        )}
        {onRefresh ? <PullToRefresh onRefresh={onRefresh}>{content}</PullToRefresh> : content}
        {footer && (
          <footer className="bottom-bar bg-card border-line sticky bottom-0 z-5 border-t pb-(--safe-bottom)">
            <div className="mx-auto max-w-[512px] px-4 py-3">{footer}</div>
          </footer>
        )}
      </main>
      {site?.footer}
    </>
  );
}

/** The user's step back. A page that was opened by a link has none below it, and leads home. */
function goBack() {
  if (!navigator.pressBack()) navigator.replaceAll('/');
}

export const BackButton = observer(function BackButton({ onClick = goBack }: { onClick?: () => void }) {
  return (
    <button type="button" aria-label={word('back')} onClick={onClick} className="icon-button size-11">
      <ArrowLeft size={22} />
    </button>
  );
});

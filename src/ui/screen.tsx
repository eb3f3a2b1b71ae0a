import { ArrowLeft } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { createContext, type ReactNode, useContext, useEffect, useLayoutEffect, useRef } from 'react';

import { PullToRefresh } from '#/ui/lists/pull-to-refresh';

import { useDarkHead } from './dark-head';
import { navigator } from './navigator';
import { scrollBoxOf } from './scroll-box';
import { useTabTitle } from './tab-title';
import { layout } from './width';
import { word } from './words';

/** Whether the app draws the menus of a web site around its pages. A page's own bar then heads its content. */
export const InSite = createContext(false);

export interface ScreenProps {
  title?: ReactNode;
  /** Names the browser's tab where the title is more than a text, or stands elsewhere. */
  name?: string;
  subtitle?: ReactNode;
  /** Buttons at the end of the bar. */
  actions?: ReactNode;
  /** A page that is a beginning has no way back; another way can be given. */
  back?: boolean | (() => void);
  /** Takes the place of the whole bar. */
  bar?: ReactNode;
  /** Stands on green in place of the bar, for a role's first pages. The first card lies across its edge. */
  head?: ReactNode;
  /**
   * Says that the content is cards: they lie on a ground, which shows between them. All else, a form or a text, lies on a
   * white page, and in wide windows on one white card.
   */
  cards?: boolean;
  /** The content fills the page from edge to edge, as a map or a chat does. */
  bare?: boolean;
  /** Widest width of the content: for few fields, for forms and texts, for columns of cards. */
  width?: 480 | 720 | 1200;
  /** Stays at the bottom, above the keyboard: for the page's main button. In a wide window it follows a form or a text. */
  footer?: ReactNode;
  /** The same for columns of cards, as the button that adds to a list: a wide window has it at the end of the title's row. */
  adds?: ReactNode;
  /** What the content belongs to, such as a search or the chosen tab: that of another one begins at its top. */
  subject?: unknown;
  /** A pull from the top loads the page anew. */
  onRefresh?: () => Promise<unknown>;
  children: ReactNode;
}

/** A page's bar, content and footer. */
export const Screen = observer(function Screen({
  title,
  name = typeof title === 'string' ? title : '',
  subtitle,
  actions,
  back = true,
  bar,
  head,
  cards = false,
  bare = false,
  width = cards ? 1200 : 720,
  adds,
  footer = layout.isDesktop ? undefined : adds,
  subject,
  onRefresh,
  children,
}: ScreenProps) {
  const isPaper = !cards && !bare;
  const ground = cards ? 'bg-ground' : isPaper ? 'tablet:bg-ground' : 'desktop:bg-ground';
  const space = bare ? '' : isPaper ? 'tablet:p-6' : 'tablet:p-6 p-4';
  const site = useContext(InSite);
  useDarkHead(Boolean(head) && !site);
  useTabTitle(name);
  const page = useRef<HTMLElement>(null);
  const shown = useRef(subject);
  useLayoutEffect(() => {
    if (subject !== shown.current && page.current) scrollBoxOf(page.current)?.scrollTo(0, 0);
    shown.current = subject;
  }, [subject]);
  const footerFollows = layout.isDesktop && !bare && width < 1200;
  const content = (
    <div
      className={`mx-auto flex w-full flex-1 flex-col ${space} ${head ? 'tablet:-mt-13 -mt-11' : ''} ${site ? 'min-h-[max(380px,calc(100dvh-260px))] shrink-0 basis-auto' : ''}`}
      style={bare && !layout.isDesktop ? undefined : { maxWidth: width + (bare ? 0 : 48) }}
    >
      {isPaper ? <div className="paper">{children}</div> : children}
      {footer && footerFollows && (
        // A button alone is as wide as each of two, and all end with the card.
        <div className="ms-auto w-full max-w-[492px] pt-6 [&_.button:only-child]:ms-auto [&_.button:only-child]:flex [&_.button:only-child]:max-w-60">
          {footer}
        </div>
      )}
      <div aria-hidden className="h-(--room-below) shrink-0" />
    </div>
  );
  // A wide window has room for the title above the content, in its width.
  const isHeading = site || (layout.isDesktop && title !== undefined);
  const heads = isHeading
    ? {
        around: 'px-6 pt-4',
        within: 'mx-auto [&>.icon-button]:-ms-2.5',
        title: 'text-over-large font-bold',
      }
    : {
        // Without a title there is nothing to keep in sight.
        around: `pt-(--safe-top) ${title ? 'bg-card border-line sticky top-0 z-5 border-b' : ''}`,
        within: 'px-2 py-1',
        title: 'text-large font-medium',
      };
  return (
    <main ref={page} tabIndex={-1} className={`flex flex-1 flex-col outline-none ${ground}`}>
      {head && (
        <header className="bg-primary rounded-b-3xl pt-(--safe-top) pb-10 text-white">
          <div className="tablet:px-6 mx-auto px-4" style={{ maxWidth: width + 48 }}>
            {head}
          </div>
        </header>
      )}
      {bar ??
        (!head && (
          <header className={heads.around}>
            <div
              className={`flex min-h-14 flex-wrap items-center justify-end gap-x-1 ${heads.within}`}
              style={isHeading ? { maxWidth: width } : undefined}
            >
              {back ? (
                <BackButton onClick={back === true ? undefined : back} />
              ) : (
                !isHeading && <span className="w-1" />
              )}
              <div className="min-w-[5rem] flex-1 py-1">
                {title && (
                  <h1 className={`line-clamp-2 leading-snug text-balance wrap-anywhere ${heads.title}`}>
                    {title}
                  </h1>
                )}
                {subtitle && <p className="text-hint text-small">{subtitle}</p>}
              </div>
              {actions}
              {layout.isDesktop && adds && <div className="*:w-auto">{adds}</div>}
            </div>
          </header>
        ))}
      {onRefresh ? <PullToRefresh onRefresh={onRefresh}>{content}</PullToRefresh> : content}
      {footer && !footerFollows && <Footer>{footer}</Footer>}
    </main>
  );
});

function Footer({ children }: { children: ReactNode }) {
  const bar = useRef<HTMLElement>(null);
  // With large letters it grows to several lines: what gets the focus doesn't hide behind any of them.
  useEffect(() => {
    const [footer, page] = [bar.current, bar.current?.closest<HTMLElement>('[data-page]')];
    if (!footer || !page) return undefined;
    const sizes = new ResizeObserver(() => {
      page.style.scrollPaddingBottom = `${footer.offsetHeight + 8}px`;
    });
    sizes.observe(footer);
    return () => {
      sizes.disconnect();
      page.style.scrollPaddingBottom = '';
    };
  }, []);
  return (
    <footer
      ref={bar}
      className="bottom-bar bg-card border-line sticky bottom-0 z-5 border-t pb-(--safe-bottom)"
    >
      {/* In a wide window all of it may stand in one row. */}
      <div className="desktop:has-data-row:max-w-[912px] mx-auto max-w-[512px] px-4 py-3">{children}</div>
    </footer>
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

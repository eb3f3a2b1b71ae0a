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

/**
 * True if the app draws the menus of a web site around its pages. A page's title is then part of the content.
 */
export const InSite = createContext(false);

export interface ScreenProps {
  title?: ReactNode;
  /** Title for the browser's tab, if `title` is missing or isn't a string. */
  name?: string;
  subtitle?: ReactNode;
  /** Buttons at the end of the title bar. */
  actions?: ReactNode;
  /** Whether there is a back button. A function is called instead of going back. */
  back?: boolean | (() => void);
  /** Element that replaces the whole title bar. */
  bar?: ReactNode;
  /** Content of a coloured header that replaces the title bar on main pages. The first card overlaps it. */
  head?: ReactNode;
  /**
   * Whether the content consists of cards, which get a grey background. Any other content, such as a form or
   * a text, gets a white one.
   */
  cards?: boolean;
  /** Whether the content fills the page without margins, as a map or a chat does. */
  bare?: boolean;
  /** Maximum width of the content in px: 480 for few fields, 720 for forms and texts, 1200 for cards. */
  width?: 480 | 720 | 1200;
  /** Main button, in a bar at the bottom. In wide windows it is below the form or text instead. */
  footer?: ReactNode;
  /** Button to add an item to the page's list. It is in the footer, or in wide windows in the title bar. */
  adds?: ReactNode;
  /**
   * Anything that identifies the content, such as the selected tab. When it changes, the page scrolls to the
   * top.
   */
  subject?: unknown;
  /** Loads the page's data again, when the user pulls the page down. */
  onRefresh?: () => Promise<unknown>;
  children: ReactNode;
}

/** Page with a title bar, content and footer. */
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
        // Puts a single button at the end of the row, as narrow as it would be beside a second button.
        <div className="ms-auto w-full max-w-[492px] pt-6 [&_.button:only-child]:ms-auto [&_.button:only-child]:flex [&_.button:only-child]:max-w-60">
          {footer}
        </div>
      )}
      <div aria-hidden className="h-(--room-below) shrink-0" />
    </div>
  );
  // In wide windows the title isn't in a bar, but a heading as wide as the content.
  const isHeading = site || (layout.isDesktop && title !== undefined);
  const heads = isHeading
    ? {
        around: 'px-6 pt-4',
        within: 'mx-auto [&>.icon-button]:-ms-2.5',
        title: 'text-over-large font-bold',
      }
    : {
        // The bar stays in view while the page scrolls, but only if it has a title.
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
  // Sets the page's scroll padding to the footer's height, so that the footer never covers a focused field.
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
      {/* In wide windows, the bar is wider if its content is one row, which `data-row` marks. */}
      <div className="desktop:has-data-row:max-w-[912px] mx-auto max-w-[512px] px-4 py-3">{children}</div>
    </footer>
  );
}

/** Goes back. If this is the only page, opens the home page. */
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

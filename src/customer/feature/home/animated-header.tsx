/*
 * Draws the dark header of the home page, in which suggestions, a scooter and the search hints
 * move. `MvAnimatedHeader` works out once whether the header can be seen and hands that to all
 * three, so that they stop together. The slides and the hints each get their current index from
 * their own `useTurns`, with a different interval. Slides without a search text lead to the page
 * for a new job post instead of the search.
 */
import { ArrowRight, Megaphone, Motorbike, Snowflake, SprayCan, Wrench } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';

import { configuration } from '#/customer/api/configuration';
import { pages } from '#/customer/pages';
import { useDarkHead } from '#/ui/dark-head';
import { useInView } from '#/ui/in-view';
import { useOnTop } from '#/ui/layer';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

import { HeaderSearch } from './header-search';
import { LocationRow } from './location-row';
import { type Moving, useTurns } from './use-turns';

/**
 * Suggestions that are shown in turn. `query` is the text to search for. It is always English: the server
 * finds it whatever the user's language is.
 */
const slides = [
  {
    title: 'mv_hdr_ac_title',
    text: 'mv_hdr_ac_sub',
    action: 'mv_hdr_book',
    icon: Snowflake,
    query: 'AC servicing',
  },
  {
    title: 'mv_hdr_clean_title',
    text: 'mv_hdr_clean_sub',
    action: 'mv_hdr_book',
    icon: SprayCan,
    query: 'Deep cleaning',
  },
  {
    title: 'mv_hdr_fix_title',
    text: 'mv_hdr_fix_sub',
    action: 'mv_hdr_book',
    icon: Wrench,
    query: 'Plumbing',
  },
  {
    title: 'mv_hdr_post_title',
    text: 'mv_hdr_post_sub',
    action: 'mv_hdr_post_cta',
    icon: Megaphone,
    query: undefined,
  },
] as const;
/**
 * Derived from the array, so that a new slide needs no separate type. `as const` keeps the text
 * keys as literals, which lets `t` check them.
 */
type Slide = (typeof slides)[number];

/**
 * Header of the home page on phones and tablets: the customer's address, suggestions what to book, and the
 * search.
 */
export const MvAnimatedHeader = observer(function MvAnimatedHeader() {
  const header = useRef<HTMLElement>(null);
  const isInView = useInView(header, { atFirst: true });
  // `useOnTop()` has to stay on the left: behind `isInView &&` the hook would be skipped whenever
  // the header is out of view, and React needs the same hooks in every render.
  const isSeen = useOnTop() && isInView;
  // Takes `isInView` rather than `isSeen`, so a layer opened above the page stops the movement but
  // doesn't change this setting.
  useDarkHead(isInView);
  // `within` is the whole header, not the single moving part, so the slides and the search hints
  // share one area although they are separate components.
  const moving = { isSeen, within: header };
  return (
    <header ref={header} className="relative pb-6.5">
      <div className="rounded-b-3xl bg-linear-to-bl from-[#0e3b22] to-[#0b1f13] px-5 pt-[calc(var(--safe-top)+4px)] pb-10 text-white">
        <div className="mx-auto max-w-[1160px]">
          <h1 className="sr-only">{t('home')}</h1>
          <LocationRow />
          <Slides {...moving} />
          <Road isSeen={isSeen} />
        </div>
      </div>
      <HeaderSearch {...moving} />
    </header>
  );
});

const Slides = observer(function Slides(moving: Moving) {
  // The slide without a `query` invites the customer to post a job, so it is left out while
  // bidding is switched off. That leaves three slides instead of four, and `useTurns` has to be
  // given the filtered length.
  const shown = slides.filter(({ query }) => query !== undefined || configuration().biddingStatus);
  const current = useTurns(shown.length, 4000, moving);
  // The list can shrink when the configuration changes. If `current` were 3 with only three slides
  // left, the link would fall back to the first slide, which has a `query` and is present in
  // either case.
  const { query } = shown[current] ?? slides[0];
  // One link surrounds all the slides, and its target changes with the current one. The dots are
  // hidden from screen readers because they only repeat the position.
  return (
    <PageLink
      to={query ? pages.search({ query }) : pages.createPost({})}
      className="relative mt-1.5 grid min-h-24.5 grid-cols-1 rounded-xl outline-white"
    >
      {shown.map((slide, index) => (
        <SlideText key={slide.title} slide={slide} shown={index === current} />
      ))}
      <span aria-hidden className="absolute end-0 bottom-1 flex gap-1">
        {shown.map(({ title }, index) => (
          <span
            key={title}
            className={`h-1.25 rounded-full transition-all duration-300 ${index === current ? 'w-3 bg-white/90' : 'w-1.25 bg-white/35'}`}
          />
        ))}
      </span>
    </PageLink>
  );
});

/**
 * Text of one slide. All slides lie in the same grid cell, so that the tallest sets the height and they can
 * cross-fade.
 */
const SlideText = observer(function SlideText({ slide, shown }: { slide: Slide; shown: boolean }) {
  // The icon is renamed because JSX takes a tag that starts with a small letter for an HTML
  // element.
  const { title, text, action, icon: Icon } = slide;
  // A slide that isn't current stays in the page at zero opacity, since it still has to count
  // towards the height. `aria-hidden` therefore has to follow `shown`, or a screen reader would
  // read out every slide as part of the link.
  return (
    <span
      aria-hidden={!shown}
      className={`col-start-1 row-start-1 flex items-start gap-3 transition-opacity duration-600 ${shown ? 'ease-out' : 'opacity-0 ease-in'}`}
    >
      <span className="min-w-0 flex-1">
        <span className="block truncate text-[1.4375rem] leading-[1.4] font-bold">{t(title)}</span>
        <span className="mt-0.5 block truncate text-white/78">{t(text)}</span>
        <span className="text-small mt-2.5 inline-flex items-center gap-1.5 rounded-full border border-white/70 px-3.5 py-1 font-medium">
          {t(action)}
          <ArrowRight size={14} aria-hidden />
        </span>
      </span>
      <Icon size={48} strokeWidth={1.5} aria-hidden className="mt-1.5 shrink-0 opacity-85" />
    </span>
  );
});

/** Decoration: a scooter on a road, which moves while the header is visible. */
const Road = ({ isSeen }: Pick<Moving, 'isSeen'>) => (
  <div aria-hidden className="relative h-7.5 overflow-x-clip">
    <div className="absolute inset-x-0 bottom-1 h-[1.5px] bg-[repeating-linear-gradient(to_right,#ffffff47_0_6px,transparent_6px_12px)]" />
    <div
      className={`header-scooter absolute inset-x-0 bottom-1 ${isSeen ? '' : '[animation-play-state:paused]'}`}
    >
      <Motorbike size={22} strokeWidth={1.7} className="block opacity-80" />
    </div>
  </div>
);

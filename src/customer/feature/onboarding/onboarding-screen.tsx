/*
 * Shows three introduction pages in a strip that scrolls sideways and snaps to each page. The
 * scroll position is the source of truth: swiping, the arrow keys and the round button all move
 * the strip, and its scroll event sets the page index. The dots, the buttons and the shown page
 * follow from that index. Skipping and finishing both call `start`, which leaves for the device's
 * position or the map.
 */
import { ArrowRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { Dots } from '#/ui/lists/dots';
import { scrolling } from '#/ui/motion';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';
import { theme } from '#/ui/theme';
import { word } from '#/ui/words';

import { PagerContent } from './pager-content';

/**
 * A function and not a constant, so that the texts and the dark picture are chosen at each render
 * and follow a change of language or theme. The third page has no `topImage`.
 */
const pagesOf = () => [
  {
    text: t('welcome_to', { name: 'Morvane' }),
    subTitle: t('on_boarding_data_1'),
    image: Images.onboardingOne,
    topImage: theme.dark ? Images.onboardTopOneNight : Images.onboardTopOne,
  },
  {
    text: t('on_boarding_2_title'),
    subTitle: t('on_boarding_data_2'),
    image: Images.onboardingTwo,
    topImage: Images.onboardTopTwo,
  },
  {
    text: t('on_boarding_3_title'),
    subTitle: t('on_boarding_data_3'),
    image: Images.onboardingThree,
  },
];

/** Continues with the device's position. If it is unknown, the customer picks an address on the map. */
async function start() {
  // Comes before the wait for the position, so the introduction counts as seen whether or not a
  // position is found.
  find(SplashController).disableShowOnboardingScreen();
  // The map opens only if no position could be used; otherwise nothing more is done here.
  if (!(await find(LocationController).useCurrentLocation()))
    navigator.replaceAll(pages.pickMap({ route: false }));
}

/** Introduction on three pages, after which the customer chooses an address. */
export default observer(function OnBoardingScreen() {
  // Gives `next` access to the strip's width and scrolling.
  const pager = useRef<HTMLDivElement>(null);
  const [pageIndex, setPageIndex] = useState(0);
  // Hides the imported `pages` within the component, so routes cannot be built here; `start`
  // stands outside and still uses the import.
  const pages = pagesOf();
  const isLast = pageIndex === pages.length - 1;

  // Only scrolls, and leaves the index to `onScroll`. On a strip 400 pixels wide, the first page
  // scrolls to 400; at 190 the index is still round(0.475) = 0, at 210 it becomes round(0.525) =
  // 1. Setting the index here too would make it jump back during the animation.
  const next = () => {
    // The default covers a strip that is not mounted; the scroll call is then skipped as well.
    const { clientWidth = 0 } = pager.current ?? {};
    pager.current?.scrollTo({ left: clientWidth * (pageIndex + 1), behavior: scrolling() });
  };

  return (
    <main className="absolute inset-0 flex flex-col">
      <div
        ref={pager}
        role="group"
        aria-label={`${digits(pageIndex + 1)} / ${digits(pages.length)}`}
        // Focusable, so that the arrow keys can scroll it.
        // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex
        tabIndex={0}
        className="no-scrollbar flex min-h-0 flex-1 snap-x snap-mandatory overflow-x-auto overscroll-x-contain outline-offset-[-3px]"
        onScroll={({ currentTarget: { scrollLeft, clientWidth } }) =>
          setPageIndex(Math.round(scrollLeft / clientWidth))
        }
      >
        {pages.map((page, position) => (
          <PagerContent
            key={page.image}
            {...page}
            isShown={position === pageIndex}
            ground={theme.dark ? Images.onBoardingTopNight : Images.onBoardingTop}
          />
        ))}
      </div>
      <div className="flex min-h-28 flex-col items-center justify-center gap-5 px-6 pb-[calc(var(--safe-bottom)+20px)]">
        {!isLast && <Dots count={pages.length} current={pageIndex} />}
        {isLast ? (
          <Button className="min-w-48" onClick={start}>
            {t('get_started')}
          </Button>
        ) : (
          <button
            type="button"
            aria-label={word('next')}
            onClick={next}
            className="bg-filled text-on-primary grid size-13 place-items-center rounded-full"
          >
            <ArrowRight size={24} />
          </button>
        )}
      </div>
      {!isLast && (
        <button
          type="button"
          onClick={start}
          className="text-large text-brand absolute start-2 top-(--safe-top) min-h-12 px-4 font-medium"
        >
          {t('skip')}
        </button>
      )}
    </main>
  );
});

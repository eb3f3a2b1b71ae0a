import useEmblaCarousel from 'embla-carousel-react';
import { observer } from 'mobx-react-lite';
import { Children, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useInView } from '#/ui/in-view';
import { useOnTop } from '#/ui/layer';
import { wantsLessMotion, isInUse } from '#/ui/motion';

import { Counter, Dots } from './dots';
import { SideArrow } from './side-arrow';

interface CarouselProps {
  /** Name for screen readers: what the carousel shows. */
  label: string;
  children: ReactNode;
  /** Seconds until the next slide is shown automatically. */
  every?: number;
  /** Width of a slide as a class, such as `basis-full` or `basis-[85%]`. */
  slide?: string;
  /** Number of slides per move. */
  step?: number;
  /** Way to show the current position below the slides. */
  marks?: 'dots' | 'counter' | 'none';
  /** Whether mouse users get arrow buttons. */
  arrows?: boolean;
  /** Whether the first slide comes again after the last. */
  endless?: boolean;
  /** Index of the slide to show, if something outside the carousel controls it too, such as other buttons. */
  index?: number;
  onSlide?: (index: number) => void;
  className?: string;
}

/**
 * Slides side by side. The user moves them by finger, mouse or arrow keys; with `every` they also move
 * automatically.
 */
export const Carousel = observer(function Carousel({
  label,
  children,
  every,
  slide = 'basis-full',
  step = 1,
  marks = 'dots',
  arrows = true,
  endless = true,
  index,
  onSlide,
  className = '',
}: CarouselProps) {
  const slides = Children.toArray(children);
  const [viewport, embla] = useEmblaCarousel({
    loop: endless && slides.length > step,
    align: 'start',
    slidesToScroll: step,
  });
  const [current, setCurrent] = useState(0);
  const [stops, setStops] = useState(slides.length);
  const section = useRef<HTMLElement>(null);
  const isInView = useInView(section, { part: 0.5 });
  const isSeen = useOnTop() && isInView;
  const isHeld = useRef(false);

  const tell = useEffectEvent((slide: number) => onSlide?.(slide));

  useEffect(() => {
    if (!embla) return undefined;
    const read = () => {
      setCurrent(embla.selectedScrollSnap());
      setStops(embla.scrollSnapList().length);
    };
    const moved = () => {
      read();
      tell(embla.selectedScrollSnap());
    };
    const hold = () => {
      isHeld.current = true;
    };
    const release = () => {
      isHeld.current = false;
    };
    read();
    embla.on('select', moved).on('reInit', read).on('pointerDown', hold).on('pointerUp', release);
    return () => {
      embla.off('select', moved).off('reInit', read).off('pointerDown', hold).off('pointerUp', release);
    };
  }, [embla]);

  useEffect(() => {
    if (index !== undefined) embla?.scrollTo(index, wantsLessMotion());
  }, [embla, index]);

  useEffect(() => {
    if (!embla || !every || !isSeen || stops < 2 || wantsLessMotion()) return undefined;
    // This effect restarts the timer at each slide, so that a slide stays for its full time after the user
    // has moved to it.
    const timer = setInterval(() => {
      const isWatched = section.current && isInUse(section.current);
      if (!document.hidden && !isHeld.current && !isWatched) embla.scrollNext();
    }, every * 1000);
    return () => clearInterval(timer);
  }, [embla, every, isSeen, stops, current]);

  return (
    <section
      ref={section}
      aria-label={label}
      aria-roledescription="carousel"
      className={`group relative flex flex-col ${className}`}
    >
      {/* oxlint-disable jsx-a11y/no-noninteractive-element-interactions, jsx-a11y/no-noninteractive-tabindex */}
      <div
        ref={viewport}
        // Makes the carousel focusable, so that the arrow keys move its slides.
        tabIndex={0}
        role="group"
        aria-label={`${current + 1} / ${stops}`}
        onKeyDown={(event) => {
          if (event.key === 'ArrowRight') embla?.scrollNext(wantsLessMotion());
          if (event.key === 'ArrowLeft') embla?.scrollPrev(wantsLessMotion());
        }}
        // The clip margin leaves room for the focus ring of a slide.
        className="grid grow grid-cols-1 overflow-clip rounded-xl [overflow-clip-margin:4px]"
      >
        <div className="-ms-3 flex touch-pan-y touch-pinch-zoom">
          {slides.map((content, index) => (
            // oxlint-disable-next-line react/no-array-index-key
            <div key={index} className={`min-w-0 shrink-0 grow-0 ps-3 ${slide}`}>
              {content}
            </div>
          ))}
        </div>
      </div>
      {arrows && stops > 1 && (
        <>
          <SideArrow to="previous" onClick={() => embla?.scrollPrev(wantsLessMotion())} />
          <SideArrow to="next" onClick={() => embla?.scrollNext(wantsLessMotion())} />
        </>
      )}
      {marks === 'dots' && stops > 1 && <Dots count={stops} current={current} />}
      {marks === 'counter' && stops > 1 && <Counter count={stops} current={current} />}
    </section>
  );
});

import useEmblaCarousel from 'embla-carousel-react';
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { Children, type ReactNode, useEffect, useEffectEvent, useState } from 'react';

import { Dots } from './dots';
import { isCalm } from './motion';
import { word } from './words';

interface CarouselProps {
  /** Says what it shows, for a screen reader. */
  label: string;
  /** The slides. */
  children: ReactNode;
  /** Moves on by itself after so many seconds. */
  every?: number;
  /** How wide a slide is, such as `basis-full` or `basis-[85%]`. */
  slide?: string;
  dots?: boolean;
  /** Arrows for a mouse. */
  arrows?: boolean;
  /** Begins again after the last slide. */
  endless?: boolean;
  /** The slide to show, where something else moves it too. */
  index?: number;
  onSlide?: (index: number) => void;
  className?: string;
}

/** Slides side by side, moved by finger, mouse, arrow keys and, if wanted, by themselves. */
export const Carousel = observer(function Carousel({
  label,
  children,
  every,
  slide = 'basis-full',
  dots = true,
  arrows = true,
  endless = true,
  index,
  onSlide,
  className = '',
}: CarouselProps) {
  const slides = Children.toArray(children);
  const [viewport, embla] = useEmblaCarousel({ loop: endless && slides.length > 1, align: 'start' });
  const [current, setCurrent] = useState(0);
  const [stops, setStops] = useState(slides.length);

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
    read();
    embla.on('select', moved).on('reInit', read);
    return () => {
      embla.off('select', moved).off('reInit', read);
    };
  }, [embla]);

  useEffect(() => {
    if (index !== undefined) embla?.scrollTo(index, isCalm());
  }, [embla, index]);

  useEffect(() => {
    if (!embla || !every || stops < 2 || isCalm()) return undefined;
    const root = embla.rootNode();
    // Starts anew with each slide, so that one that was just looked for stays its full time.
    const timer = setInterval(() => {
      const isWatched = root.matches(':hover, :active, :focus-within');
      if (!document.hidden && !isWatched && !root.closest('[inert]')) embla.scrollNext();
    }, every * 1000);
    return () => clearInterval(timer);
  }, [embla, every, stops, current]);

  return (
    <section aria-label={label} aria-roledescription="carousel" className={`group relative ${className}`}>
      {/* oxlint-disable jsx-a11y/no-noninteractive-element-interactions, jsx-a11y/no-noninteractive-tabindex */}
      <div
        ref={viewport}
        // Takes the focus for its arrow keys, as any box that scrolls does.
        tabIndex={0}
        role="group"
        aria-label={`${current + 1} / ${stops}`}
        onKeyDown={(event) => {
          if (event.key === 'ArrowRight') embla?.scrollNext(isCalm());
          if (event.key === 'ArrowLeft') embla?.scrollPrev(isCalm());
        }}
        className="overflow-hidden rounded-xl"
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
          <Arrow label={word('previous')} side="start-2" onClick={() => embla?.scrollPrev(isCalm())}>
            <ChevronLeft size={22} />
          </Arrow>
          <Arrow label={word('next')} side="end-2" onClick={() => embla?.scrollNext(isCalm())}>
            <ChevronRight size={22} />
          </Arrow>
        </>
      )}
      {dots && stops > 1 && <Dots count={stops} current={current} />}
    </section>
  );
});

interface ArrowProps {
  label: string;
  side: string;
  onClick: () => void;
  children: ReactNode;
}

/** For the mouse; a finger needs none. */
function Arrow({ label, side, onClick, children }: ArrowProps) {
  return (
    <button
      type="button"
      aria-label={label}
      onClick={onClick}
      className={`icon-button bg-card shadow-card absolute top-1/2 -mt-5 hidden opacity-0 transition-opacity group-hover:opacity-100 focus-visible:opacity-100 pointer-fine:grid ${side}`}
    >
      {children}
    </button>
  );
}

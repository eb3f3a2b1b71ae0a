import { type RefObject, useEffect, useState } from 'react';

interface InView {
  /** Fraction of the element that has to be visible, from 0 to 1. */
  part?: number;
  /** Value to return until the browser has checked whether the element is visible. */
  atFirst?: boolean;
}

/** Returns whether an element is visible, so that its animation can pause when it is scrolled out of view. */
export function useInView(element: RefObject<Element | null>, { part = 0, atFirst = false }: InView = {}) {
  const [isInView, setInView] = useState(atFirst);
  useEffect(() => {
    const observer = new IntersectionObserver(
      (entries) => setInView(entries.at(-1)?.isIntersecting ?? false),
      { threshold: part },
    );
    if (element.current) observer.observe(element.current);
    return () => observer.disconnect();
  }, [element, part]);
  return isInView;
}

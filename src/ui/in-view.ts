import { type RefObject, useEffect, useState } from 'react';

interface InView {
  /** How much of the element counts, from 0 to 1. */
  part?: number;
  /** What holds until the browser has looked. */
  atFirst?: boolean;
}

/** Whether an element is on the screen, neither scrolled away nor on a covered page. What moves by itself asks this. */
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

import { type RefObject, useEffect, useState } from 'react';

interface InView {
  /** Part of the element that has to be visible, from 0 to 1. */
  part?: number;
  /** Result until the browser has measured. */
  atFirst?: boolean;
}

/** Returns whether an element is visible: not scrolled away and not on a covered page. For animations. */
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

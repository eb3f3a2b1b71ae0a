import { observable } from 'mobx';
import { useCallback, useSyncExternalStore } from 'react';

export type WidthClass = 'phone' | 'tablet' | 'desktop';

export const widthClassOf = (width: number): WidthClass =>
  width < 650 ? 'phone' : width < 1300 ? 'tablet' : 'desktop';

class Layout {
  @observable accessor widthClass: WidthClass = 'phone';

  get isDesktop() {
    return this.widthClass === 'desktop';
  }

  get isPhone() {
    return this.widthClass === 'phone';
  }
}

/** Width of the window, for decisions that can't be made in CSS. */
export const layout = new Layout();

if ('window' in globalThis) {
  const measure = () => {
    layout.widthClass = widthClassOf(innerWidth);
  };
  measure();
  addEventListener('resize', measure);
}

/** Returns whether the window is at least this wide. For views that need other limits than `layout` has. */
export const useWidthFrom = (pixels: number) => useMedia(`(width >= ${pixels}px)`);

export function useMedia(query: string) {
  const follow = useCallback(
    (changed: () => void) => {
      const media = matchMedia(query);
      media.addEventListener('change', changed);
      return () => media.removeEventListener('change', changed);
    },
    [query],
  );
  return useSyncExternalStore(follow, () => matchMedia(query).matches);
}

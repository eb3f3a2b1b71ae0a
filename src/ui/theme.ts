import { observable } from 'mobx';

import { matchSystemBars } from '#/platform/system-bars';

export type Side = 'shell' | 'customer' | 'provider' | 'serviceman';

class Theme {
  @observable accessor side: Side = 'shell';
  @observable accessor dark = false;
  private darkHeads = 0;
  private matching: ReturnType<typeof setTimeout> | undefined;

  /** Sets the colours for a role and for dark mode on the root element, so that dialogs have them too. */
  use(side: Side, dark = false) {
    this.side = side;
    this.dark = dark;
    if (!('document' in globalThis)) return;
    const root = document.documentElement;
    root.dataset.side = side;
    const look = dark ? 'dark' : 'light';
    if (root.dataset.theme !== look) root.dataset.theme = look;
    // Below 380 px, `base.css` makes all letters smaller.
    const large = screen.width < 380 ? 18 : 20;
    root.toggleAttribute('data-large-letters', parseFloat(getComputedStyle(root).fontSize) >= large);
    this.matchDevice();
  }

  /** Counts a dark header, for `useDarkHead`. Returns a function that removes it again. */
  addDarkHead() {
    this.darkHeads++;
    this.matchDevice();
    return () => {
      this.darkHeads--;
      this.matchDevice();
    };
  }

  /** Adapts the bars of browser and device, after a moment: the next page's header may still be coming. */
  private matchDevice() {
    clearTimeout(this.matching);
    this.matching = setTimeout(() => {
      const hasDarkHead = this.darkHeads > 0;
      const color = getComputedStyle(document.documentElement).getPropertyValue(
        hasDarkHead ? '--primary' : '--page',
      );
      document.querySelector('meta[name=theme-color]')?.setAttribute('content', color);
      matchSystemBars({ isTopDark: hasDarkHead || this.dark, isBottomDark: this.dark }).catch(
        (error: unknown) => console.debug(error),
      );
    });
  }
}

export const theme = new Theme();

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
    // Font size in px from which rows wrap to fit. Narrow phones have smaller letters, see `base.css`.
    const large = screen.width < 380 ? 18 : 20;
    root.toggleAttribute('data-large-letters', parseFloat(getComputedStyle(root).fontSize) >= large);
    this.matchDevice();
  }

  /** Tells the theme that a dark header is visible. Returns a function to call when the header is gone. */
  addDarkHead() {
    this.darkHeads++;
    this.matchDevice();
    return () => {
      this.darkHeads--;
      this.matchDevice();
    };
  }

  /**
   * Adapts the colours of the browser's and the device's bars. Waits a moment, since the next page may add a
   * dark header.
   */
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

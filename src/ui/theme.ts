import { observable } from 'mobx';

import { matchSystemBars } from '#/platform/system-bars';

export type Side = 'shell' | 'customer' | 'provider' | 'serviceman';

class Theme {
  @observable accessor side: Side = 'shell';
  @observable accessor dark = false;
  private darkHeads = 0;
  private matching: ReturnType<typeof setTimeout> | undefined;

  /** The look stands on the document, so that dialogs have it too. */
  use(side: Side, dark = false) {
    this.side = side;
    this.dark = dark;
    if (!('document' in globalThis)) return;
    const root = document.documentElement;
    root.dataset.side = side;
    const look = dark ? 'dark' : 'light';
    if (root.dataset.theme !== look) root.dataset.theme = look;
    // `base.css` makes all letters smaller there.
    const large = screen.width < 380 ? 18 : 20;
    root.toggleAttribute('data-large-letters', parseFloat(getComputedStyle(root).fontSize) >= large);
    this.matchDevice();
  }

  /** For `useDarkHead`; gives the way to end it. */
  addDarkHead() {
    this.darkHeads++;
    this.matchDevice();
    return () => {
      this.darkHeads--;
      this.matchDevice();
    };
  }

  /** One page's head goes as the next one's comes: only what is left then counts. */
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

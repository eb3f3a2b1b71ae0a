import { tabMemory } from '#/platform/tab-memory';

/**
 * Key under which the tapped button is stored when the page reloads before the app has started. The key
 * contains the page's path, because the HTML shows different buttons at different URLs.
 */
const key = () => `morvane_early_tap ${location.pathname}`;

/**
 * Handles taps on the buttons that the HTML page shows before the app has loaded. The tapped button gets the
 * CSS filter `pressed`, and `repeatEarlyTap` presses the button again in the loaded app.
 */
export function hearEarlyTap(picture: HTMLElement, pressed: string, onTap?: () => void) {
  const buttons = [...picture.querySelectorAll('button')];
  const tap = (tapped: number) => {
    if (!buttons[tapped]) return;
    for (const [index, button] of buttons.entries()) button.style.filter = index === tapped ? pressed : '';
    picture.dataset.tapped = String(tapped);
    onTap?.();
  };
  picture.onclick = ({ target }) => tap(buttons.findIndex((button) => button.contains(target as Node)));
  tap(Number(tabMemory.take(key()) ?? -1));
}

/** Stores which button was tapped, before the page reloads because the app's code couldn't be loaded. */
export function keepEarlyTap({ dataset: { tapped } }: HTMLElement) {
  if (tapped) tabMemory.keep(key(), tapped);
}

/** Presses the button that was tapped before the app had loaded. */
export function repeatEarlyTap(page: HTMLElement, picture = page) {
  picture.onclick = null;
  const { tapped } = picture.dataset;
  delete picture.dataset.tapped;
  if (tapped) page.querySelectorAll('button')[Number(tapped)]?.click();
}

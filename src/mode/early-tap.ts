import { tabMemory } from '#/platform/tab-memory';

/** Each page's picture has buttons of its own. */
const key = () => `morvane_early_tap ${location.pathname}`;

/**
 * The role chooser and the question for a newcomer's place stand in the page before their code is here. A tap meanwhile is
 * answered, and repeated when the app can do what it asks for. `pressed` is a CSS filter for the tapped button.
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

/** Before a new start, because the code didn't come. */
export function keepEarlyTap({ dataset: { tapped } }: HTMLElement) {
  if (tapped) tabMemory.keep(key(), tapped);
}

/** Presses the button that was tapped in the picture of a page. */
export function repeatEarlyTap(page: HTMLElement, picture = page) {
  picture.onclick = null;
  const { tapped } = picture.dataset;
  delete picture.dataset.tapped;
  if (tapped) page.querySelectorAll('button')[Number(tapped)]?.click();
}

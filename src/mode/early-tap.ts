import { tabMemory } from '#/platform/tab-memory';

const key = 'morvane_early_tap';

/**
 * The role chooser stands in the page before its code is here. A tap meanwhile is answered, and repeated when the app
 * can do what it asks for.
 */
export function hearEarlyTap(app: HTMLElement, onTap: () => void) {
  const buttons = [...app.querySelectorAll('button')];
  const tap = (tapped: number) => {
    if (!buttons[tapped]) return;
    for (const [index, button] of buttons.entries())
      button.style.filter = index === tapped ? 'brightness(0.9)' : '';
    app.dataset.tapped = String(tapped);
    onTap();
  };
  app.onclick = ({ target }) => tap(buttons.findIndex((button) => button.contains(target as Node)));
  tap(Number(tabMemory.take(key) ?? -1));
}

/** Before a new start, because the code didn't come. */
export function keepEarlyTap({ dataset: { tapped } }: HTMLElement) {
  if (tapped) tabMemory.keep(key, tapped);
}

export function repeatEarlyTap(app: HTMLElement) {
  app.onclick = null;
  const { tapped } = app.dataset;
  delete app.dataset.tapped;
  if (tapped) app.querySelectorAll('button')[Number(tapped)]?.click();
}

/**
 * The role chooser stands in the page before its code is here. A tap meanwhile is answered, and repeated when the app
 * can do what it asks for.
 */
export function hearEarlyTap(app: HTMLElement, onTap: () => void) {
  const buttons = [...app.querySelectorAll('button')];
  app.onclick = ({ target }) => {
    const tapped = buttons.findIndex((button) => button.contains(target as Node));
    if (tapped < 0) return;
    for (const [index, button] of buttons.entries())
      button.style.filter = index === tapped ? 'brightness(0.9)' : '';
    app.dataset.tapped = String(tapped);
    onTap();
  };
}

export function repeatEarlyTap(app: HTMLElement) {
  app.onclick = null;
  const { tapped } = app.dataset;
  delete app.dataset.tapped;
  if (tapped) app.querySelectorAll('button')[Number(tapped)]?.click();
}

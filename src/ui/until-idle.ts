const signs = ['pointerdown', 'keydown', 'scroll', 'wheel'] as const;

const isWriting = () => document.activeElement?.matches('input, textarea') ?? false;

/**
 * Resolves once the user has touched nothing for `moment` ms and isn't typing. A panel that opens then
 * doesn't catch a tap meant for something else.
 */
export const untilIdle = (moment = 1000) =>
  new Promise<void>((goOn) => {
    const end = () => {
      if (isWriting()) return again();
      for (const sign of signs) removeEventListener(sign, again, true);
      goOn();
    };
    let timer = setTimeout(end, moment);
    const again = () => {
      clearTimeout(timer);
      timer = setTimeout(end, moment);
    };
    for (const sign of signs) addEventListener(sign, again, { capture: true, passive: true });
  });

const signs = ['pointerdown', 'keydown', 'scroll', 'wheel'] as const;

const isWriting = () => document.activeElement?.matches('input, textarea') ?? false;

/**
 * Resolves once the user hasn't touched anything for `moment` ms and isn't typing. Wait for this before
 * opening a panel that the user hasn't asked for, or it may catch a tap.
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

const beginnings: (() => void)[] = [];

/**
 * Runs `begin` now, and again each time that a test restarts the app. Create objects that live as long as the
 * app in `begin`, so that each restart gets new ones.
 */
export function atStart(begin: () => void) {
  beginnings.push(begin);
  begin();
}

export function startAgain() {
  for (const begin of beginnings) begin();
}

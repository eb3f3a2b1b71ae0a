const beginnings: (() => void)[] = [];

/**
 * Runs a function now and at every later start of the app. It creates the objects that live as long as the
 * app, so that a test can restart the app on the same device.
 */
export function atStart(begin: () => void) {
  beginnings.push(begin);
  begin();
}

export function startAgain() {
  for (const begin of beginnings) begin();
}

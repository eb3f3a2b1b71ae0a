const beginnings: (() => void)[] = [];

/**
 * Runs now and at every later start of the app. The objects that live as long as the app are made here, so that a
 * test can start the app a second time on the same device.
 */
export function atStart(begin: () => void) {
  beginnings.push(begin);
  begin();
}

export function startAgain() {
  for (const begin of beginnings) begin();
}

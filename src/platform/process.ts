const beginnings: (() => void)[] = [];

/**
 * Runs `begin` now and at every later start of the app. Objects that live as long as the app are created in
 * such functions, so that a test can restart the app on the same device.
 */
export function atStart(begin: () => void) {
  beginnings.push(begin);
  begin();
}

export function startAgain() {
  for (const begin of beginnings) begin();
}

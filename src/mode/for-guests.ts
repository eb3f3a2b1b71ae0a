/**
 * Returns whether a URL leads to a page for users who aren't signed in, such as the provider's sign-up or the
 * page for a one-time code. All other pages for providers and servicemen ask for the sign-in first.
 */
export const isForGuests = (address = '') =>
  /^(\/(provider|serviceman)-app)?\/(sign-up|send-otp|forgot-password|verification|pick-map)\b/.test(address);

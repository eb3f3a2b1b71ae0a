/**
 * Whether an address of the providers' or the servicemen's app leads to where one applies, or proves a number: nobody signs
 * in before that. All their other pages ask for the sign-in first.
 */
export const isForGuests = (address = '') =>
  /^(\/(provider|serviceman)-app)?\/(sign-up|send-otp|forgot-password|verification|pick-map)\b/.test(address);

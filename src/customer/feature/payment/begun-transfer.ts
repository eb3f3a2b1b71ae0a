/**
 * Key under which the URL of an open transfer page is stored. The customer transfers the money in another
 * app, and the phone may end this app meanwhile.
 */
export const begunTransferKey = 'begun_transfer';

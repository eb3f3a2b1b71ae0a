/**
 * Key of the stored URL of an open transfer page. The customer sends the money in another app, and the phone
 * may end this one meanwhile.
 */
export const begunTransferKey = 'begun_transfer';

/** The page of a transfer under way. The money is sent in another app, and a phone may end this one meanwhile. */
export const begunTransferKey = 'begun_transfer';

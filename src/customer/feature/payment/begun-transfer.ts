/** Storage key for the URL to reopen if the app ends during a money transfer. */
export const begunTransferKey = 'begun_transfer';

/**
 * Storage key for the URL of an open transfer page. The next app start reopens that page, because the phone
 * may end the app while the customer transfers the money elsewhere.
 */
export const begunTransferKey = 'begun_transfer';

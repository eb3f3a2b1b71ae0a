/** Positions of the home page's tabs, as `pageIndex` in its URL. */
export const places = { dashboard: 0, inbox: 1, crm: 2, requests: 3, account: 4 } as const;

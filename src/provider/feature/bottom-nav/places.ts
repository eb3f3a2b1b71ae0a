/** Positions of the home page's tabs. The page's URL contains the open tab as `pageIndex`. */
export const places = { dashboard: 0, inbox: 1, crm: 2, requests: 3, account: 4 } as const;

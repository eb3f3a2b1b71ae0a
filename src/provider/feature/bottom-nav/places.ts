/** The row of tabs by what they are for. */
export const places = { dashboard: 0, inbox: 1, crm: 2, requests: 3, account: 4 } as const;

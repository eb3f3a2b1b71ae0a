/** The row of tabs by what they are for. */
export const places = { dashboard: 0, jobs: 1, history: 2, more: 3 } as const;

/** Positions of the tabs in their row. */
export const places = { dashboard: 0, jobs: 1, history: 2, more: 3 } as const;

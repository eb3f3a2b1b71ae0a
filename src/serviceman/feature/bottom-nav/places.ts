/** Position of each tab in the tab bar. */
export const places = { dashboard: 0, jobs: 1, history: 2, more: 3 } as const;

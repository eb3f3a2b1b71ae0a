/** Two decimals, halves up, also those that are stored as a bit less. */
export const rounded = (amount: number) => Math.round(amount * 100 + 1e-6) / 100;

export const sum = <Row>(rows: readonly Row[], amount: (row: Row) => number) =>
  rounded(rows.reduce((total, row) => total + amount(row), 0));

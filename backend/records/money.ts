/**
 * Rounds to two decimals, halves up. 1e-6 is for numbers such as 1.005, which are stored as slightly less.
 */
export const rounded = (amount: number) => Math.round(amount * 100 + 1e-6) / 100;

export const sum = <Row>(rows: readonly Row[], amount: (row: Row) => number) =>
  rounded(rows.reduce((total, row) => total + amount(row), 0));

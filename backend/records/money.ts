/** Two decimals, halves up. */
export const rounded = (amount: number) => Math.round((amount + Number.EPSILON) * 100) / 100;

export const sum = <Row>(rows: readonly Row[], amount: (row: Row) => number) =>
  rounded(rows.reduce((total, row) => total + amount(row), 0));

/**
 * Converts taka to whole poisha, as sums of fractions are inexact. Some halves are stored as slightly less,
 * so a tiny amount is added.
 */
export const poisha = (taka = 0) => Math.round(taka * 100 + 1e-6);

/** Adds amounts, exact to the poisha. Missing ones count as 0. */
export const sumOf = (...amounts: readonly (number | undefined)[]) =>
  amounts.reduce<number>((sum, amount) => sum + poisha(amount), 0) / 100;

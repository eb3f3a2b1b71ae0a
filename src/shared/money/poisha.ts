/**
 * Converts taka to whole poisha (1/100 taka), because sums of fractions are inexact. Half a poisha may be
 * stored as slightly less, so a tiny amount is added before rounding.
 */
export const poisha = (taka = 0) => Math.round(taka * 100 + 1e-6);

/** Adds amounts, exact to the poisha. Missing amounts count as 0. */
export const sumOf = (...amounts: readonly (number | undefined)[]) =>
  amounts.reduce<number>((sum, amount) => sum + poisha(amount), 0) / 100;

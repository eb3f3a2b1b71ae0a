/** An amount in the smallest unit, halves up: sums of fractions go astray, and many a half is stored as a bit less. */
export const poisha = (taka = 0) => Math.round(taka * 100 + 1e-6);

/** Adds amounts up, to the poisha; one that is missing counts as 0. */
export const sumOf = (...amounts: readonly (number | undefined)[]) =>
  amounts.reduce<number>((sum, amount) => sum + poisha(amount), 0) / 100;

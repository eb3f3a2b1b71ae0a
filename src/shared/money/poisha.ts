/** An amount in the smallest unit: sums of fractions go astray. */
export const poisha = (taka = 0) => Math.round(taka * 100);

/** Adds amounts up, to the poisha; one that is missing counts as 0. */
export const sumOf = (...amounts: readonly (number | undefined)[]) =>
  amounts.reduce<number>((sum, amount) => sum + poisha(amount), 0) / 100;

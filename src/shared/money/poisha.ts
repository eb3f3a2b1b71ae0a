/** An amount in the smallest unit: sums of fractions go astray. */
export const poisha = (taka = 0) => Math.round(taka * 100);

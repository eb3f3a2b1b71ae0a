/*
 * Lays out one labelled percentage as a `dt` and `dd` pair, so callers must wrap it in a `dl`.
 */
import { digits } from '#/ui/texts';

interface CostPercentageRowProps {
  label: string;
  percentage: number | string | undefined;
}

/**
 * `Number` drops trailing zeros: "12.50" becomes "12.5%".
 */
export function CostPercentageRow({ label, percentage = 0 }: CostPercentageRowProps) {
  return (
    <div className="bg-soft flex items-center justify-between gap-4 rounded-[10px] px-4 py-3">
      <dt>{label}</dt>
      <dd className="text-extra-large font-bold">{digits(`${Number(percentage)}%`)}</dd>
    </div>
  );
}

import type { CSSProperties } from 'react';

/** The colours of what the server says about bookings, providers and payments of a plan. */
const colors: Readonly<Record<string, string>> = {
  pending: '#058df3',
  accepted: '#2b95ff',
  ongoing: '#2b95ff',
  completed: '#03b158',
  settled: '#7b9826',
  canceled: '#f44747',
  approved: '#16b559',
  expired: '#9ca8af',
  running: '#707ec6',
  denied: '#ff3737',
  paused: '#0461a5',
  resumed: '#16b559',
  resume: '#16b559',
  subscription_purchase: '#e7680a',
  subscription_renew: '#16b559',
  subscription_shift: '#0461a5',
  subscription_refund: '#ba4af8',
};

export const statusColor = (status = '') => colors[status] ?? 'var(--hint)';

interface StatusChipProps {
  /** As the server writes it. */
  status: string | undefined;
  /** As the customer reads it. */
  children: string;
}

/** A status in its colour. */
export function StatusChip({ status, children }: StatusChipProps) {
  const style = { '--tint': statusColor(status) } as CSSProperties;
  return (
    <span style={style} className="tinted text-small inline-block rounded-full px-2.5 py-0.5 font-medium">
      {children}
    </span>
  );
}

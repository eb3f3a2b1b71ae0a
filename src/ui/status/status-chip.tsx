import type { CSSProperties } from 'react';

/** Colour for each status of a booking, provider, payment and so on. The keys are the server's words. */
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
  paid: '#16a34a',
  won: '#16a34a',
  customer: '#16a34a',
  void: '#dc2626',
  lost: '#dc2626',
  rejected: '#dc2626',
  failed: '#dc2626',
  processing: '#2563eb',
  partial: '#2563eb',
  quoted: '#2563eb',
  on_the_way: '#7c3aed',
  contacted: '#7c3aed',
  unpaid: '#f59e0b',
  new: '#f59e0b',
  lead: '#f59e0b',
};

export const statusColor = (status = '') => colors[status] ?? 'var(--hint)';

interface StatusChipProps {
  /** Status in the server's words, such as "on_the_way". */
  status: string | undefined;
  /** Status in the user's language. */
  children: string;
}

export function StatusChip({ status, children }: StatusChipProps) {
  const style = { '--tint': statusColor(status) } as CSSProperties;
  return (
    <span
      style={style}
      className="tinted text-small inline-block max-w-[min(50vw,16rem)] rounded-[1em] px-2.5 py-0.5 font-medium"
    >
      {children}
    </span>
  );
}

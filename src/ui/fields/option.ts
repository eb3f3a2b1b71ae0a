import type { ReactNode } from 'react';

/** One of several things to choose from. */
export interface Option<Value extends string | number = string> {
  value: Value;
  label: string;
  /** A second, quieter line. */
  note?: ReactNode;
  icon?: ReactNode;
  /** Heads it, together with its neighbours that have the same. */
  group?: string;
  disabled?: boolean;
}

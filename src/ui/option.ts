import type { ReactNode } from 'react';

/** One of several things to choose from. */
export interface Option<Value extends string | number = string> {
  value: Value;
  label: string;
  /** A second, quieter line. */
  note?: ReactNode;
  icon?: ReactNode;
  disabled?: boolean;
}

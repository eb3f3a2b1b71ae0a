import type { ReactNode } from 'react';

export interface Option<Value extends string | number = string> {
  value: Value;
  label: string;
  /** Second line below the label, in a quieter colour. */
  note?: ReactNode;
  icon?: ReactNode;
  /** Heading above this option and its neighbours with the same `group`. */
  group?: string;
  disabled?: boolean;
}

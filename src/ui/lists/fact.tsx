import type { ReactNode } from 'react';

interface FactProps {
  name: string;
  children: ReactNode;
}

/** A row of a `dl`: a name, and its value at the end of the row. */
export const Fact = ({ name, children }: FactProps) => (
  <div className="flex justify-between gap-4">
    <dt className="text-hint shrink-0">{name}</dt>
    <dd className="min-w-0 text-end font-medium">{children}</dd>
  </div>
);

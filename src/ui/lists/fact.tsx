import type { ReactNode } from 'react';

interface FactProps {
  name: string;
  children: ReactNode;
}

/** A line of a `dl`: a name, and at the end of the line its value. */
export const Fact = ({ name, children }: FactProps) => (
  <div className="flex justify-between gap-4">
    <dt className="text-hint shrink-0">{name}</dt>
    <dd className="min-w-0 text-end font-medium">{children}</dd>
  </div>
);

import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';

import { Row } from '#/ui/lists/rows';

interface FactRowProps {
  icon?: LucideIcon;
  name: string;
  value: ReactNode;
}

/** Row of a `Rows` list: a small heading, and below it a value of any length. */
export const FactRow = ({ icon, name, value }: FactRowProps) => (
  <Row
    {...(icon && { icon })}
    title={
      <>
        <span className="text-hint text-small block">{name}</span>
        {value}
      </>
    }
  />
);

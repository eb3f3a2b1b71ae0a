import type { ReactNode } from 'react';

import { Tooltip } from '#/ui/panels/tooltip';
import { WholeLine } from '#/ui/whole-line';

interface FigureCardProps {
  /** URL of a small picture. */
  picture?: string;
  figure: string;
  label: string;
  /** Tooltip with an explanation of the figure. */
  about?: string;
  /** Amounts that add up to the card's total. */
  children?: ReactNode;
  className?: string;
}

/** Card with one figure of a report, for use in a list. */
export const FigureCard = ({ picture, figure, label, about, children, className = '' }: FigureCardProps) => (
  <li className={`card @container flex flex-col p-4 ${className}`}>
    <div className="flex items-start gap-3">
      {picture && <img src={picture} alt="" className="size-9 @max-[8rem]:hidden" />}
      <div className="@container flex min-w-0 flex-1 flex-col-reverse justify-end">
        <span className="text-hint text-small">{label}</span>
        <Figure>{figure}</Figure>
      </div>
      {about && <Tooltip text={about} />}
    </div>
    {children}
  </li>
);

export const Figure = ({ children }: { children: string }) => (
  <b dir="ltr" className="text-extra-large block leading-snug">
    <WholeLine>{children}</WholeLine>
  </b>
);

import type { ReactNode } from 'react';

import { Tooltip } from '#/ui/panels/tooltip';
import { WholeLine } from '#/ui/whole-line';

interface FigureCardProps {
  /** The address of a small drawing. */
  picture?: string;
  figure: string;
  label: string;
  /** Says what is counted, where the label alone doesn't. */
  about?: string;
  /** What the figure is made of. */
  children?: ReactNode;
  className?: string;
}

/** One figure of a report, in a `FigureCards`. */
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

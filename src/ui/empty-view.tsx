import type { ReactNode } from 'react';

import { DrawingGround } from './drawing-ground';

interface EmptyViewProps {
  /** The address of a drawing, or an icon. */
  picture?: ReactNode;
  title: string;
  text?: ReactNode;
  /** The way on, usually a button. */
  children?: ReactNode;
}

/** Stands where there is nothing yet, and says what to do about it. */
export function EmptyView({ picture, title, text, children }: EmptyViewProps) {
  return (
    <div className="m-auto flex max-w-sm flex-1 flex-col items-center justify-center p-8 text-center wrap-anywhere">
      {typeof picture === 'string' ? (
        <img src={picture} alt="" className="mb-5 h-36 max-w-full object-contain" />
      ) : (
        picture && <IconDrawing>{picture}</IconDrawing>
      )}
      <p className="text-large font-medium">{title}</p>
      {text && <p className="text-hint mt-1.5">{text}</p>}
      {children && <div className="mt-6">{children}</div>}
    </div>
  );
}

/** An icon that looks like the drawings beside which it stands. */
export const IconDrawing = ({ children }: { children: ReactNode }) => (
  <div aria-hidden className="text-accent relative mb-5 grid place-items-center">
    <svg viewBox="0 0 60 60" className="h-36" fill="none" strokeLinecap="round">
      <DrawingGround />
    </svg>
    <span className="[&_.lucide>:last-child:not(:only-child)]:stroke-secondary [&_.lucide]:fill-accent/15 absolute [&_.lucide]:size-16 [&_.lucide]:stroke-[1.5]">
      {children}
    </span>
  </div>
);

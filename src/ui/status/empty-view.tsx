import { type ReactNode, useEffect, useState } from 'react';

import { DrawingGround } from '#/ui/pictures/drawing-ground';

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
      <Told>{title}</Told>
      {text && <p className="text-hint mt-1.5">{text}</p>}
      {children && <div className="mt-6">{children}</div>}
    </div>
  );
}

/** A screen reader says what comes into a box that is already there: the same words take their place once more. */
function Told({ children }: { children: string }) {
  const [isThere, setThere] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setThere(true), 500);
    return () => clearTimeout(timer);
  }, []);
  return (
    <p role="status" className="text-large font-medium">
      <span key={String(isThere)}>{children}</span>
    </p>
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

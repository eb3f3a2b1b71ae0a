import { type ReactNode, useEffect, useState } from 'react';

import { DrawingGround } from '#/ui/pictures/drawing-ground';

interface EmptyViewProps {
  /** URL of a drawing, or an icon. */
  picture?: ReactNode;
  title: string;
  text?: ReactNode;
  /** Usually a button for the next step, such as adding a first entry. */
  children?: ReactNode;
}

/** Message that is shown instead of an empty list or page. */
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

/**
 * Text that screen readers read out. They only notice changes, so the text is inserted again after half a
 * second.
 */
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

/** Large icon with the same background as the app's illustrations. */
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

import type { ReactNode } from 'react';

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
    <div className="m-auto flex max-w-sm flex-1 flex-col items-center justify-center p-8 text-center">
      {typeof picture === 'string' ? (
        <img src={picture} alt="" className="mb-5 h-36 max-w-full object-contain" />
      ) : (
        picture && <div className="text-hint mb-4">{picture}</div>
      )}
      <p className="text-large font-medium">{title}</p>
      {text && <p className="text-hint mt-1.5">{text}</p>}
      {children && <div className="mt-6">{children}</div>}
    </div>
  );
}

/*
 * Lays out the page around a sign-in form: a top row with the back arrow and an optional action,
 * then the logo, then the form itself. If the logo's image fails to load, its error event puts the
 * caller's fallback in the same box of fixed height, so the form below doesn't move.
 */
import { ArrowLeft } from 'lucide-react';
import { type ReactNode, useState } from 'react';

import { navigator } from '#/ui/navigator';
import { word } from '#/ui/words';

interface LoginFrameProps {
  children: ReactNode;
  action?: ReactNode;
  /** Shown where the logo can't be loaded. */
  fallback: ReactNode;
}

/** The page around the sign-in forms: arrow, logo and a narrow column. */
export function LoginFrame({ children, action, fallback }: LoginFrameProps) {
  // Never reset, so a failed logo is requested again only when the frame is mounted anew.
  const [missing, setMissing] = useState(false);
  return (
    <main className="mx-auto flex min-h-full w-full max-w-[440px] flex-col px-5 pt-[calc(var(--safe-top)+8px)] pb-[calc(var(--safe-bottom)+24px)]">
      <div className="-mx-2 flex min-h-12 items-center justify-between">
        <BackArrow />
        {action}
      </div>
      <div className="text-primary mt-4 mb-6 flex h-11 justify-center">
        {missing ? (
          fallback
        ) : (
          <img
            src="/assets/customer/logo.png"
            alt="Morvane"
            className="h-11"
            onError={() => setMissing(true)}
          />
        )}
      </div>
      {children}
    </main>
  );
}

export function BackArrow() {
  return (
    <button
      type="button"
      className="icon-button"
      aria-label={word('back')}
      onClick={() => navigator.pressBack()}
    >
      <ArrowLeft size={24} />
    </button>
  );
}

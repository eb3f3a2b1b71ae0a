/*
 * Centres a logo, a title and a subtitle, and switches from the image to the caller's own content
 * once the browser reports a loading error.
 */
import { type ReactNode, useState } from 'react';

interface WelcomeProps {
  title: string;
  subtitle: string;
  /** Shown if the logo can't be loaded. */
  fallback?: ReactNode;
}

/** Heading of the sign-in pages, with the logo. */
export function Welcome({ title, subtitle, fallback }: WelcomeProps) {
  // Set by the image's `onError` and not reset while the heading is mounted, so the logo isn't
  // tried again. Without a `fallback` the box stays empty but keeps its height.
  const [missing, setMissing] = useState(false);
  return (
    <header className="mb-7 flex flex-col items-center text-center">
      <div className="text-brand mb-5 flex h-11 items-center">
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
      <h1 className="text-over-large font-bold">{title}</h1>
      <p className="text-hint mt-1 text-balance">{subtitle}</p>
    </header>
  );
}

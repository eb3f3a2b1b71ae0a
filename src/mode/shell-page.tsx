import { type ReactNode, useLayoutEffect } from 'react';

import { opening } from '#/shared/session/opening';
import { SplashView } from '#/shared/start/splash-view';
import { isDark } from '#/shared/start/stored-look';
import { type LayerSettings, navigator } from '#/ui/navigator';
import { Stage } from '#/ui/stage';
import { LoadingView } from '#/ui/status/status-views';
import { theme } from '#/ui/theme';

import { modeController } from './mode-controller';

const nowhere = () => <p />;

/** Shows a view in place of the role's app, whose pages can't be reached by going back any more. */
export function standAlone(view: ReactNode, settings: LayerSettings) {
  theme.use('shell', isDark());
  navigator.enter({ pages: [], notFound: nowhere });
  navigator.show(view, settings);
}

interface ShellPageProps {
  children: ReactNode;
  /**
   * URL to show in the browser. While a link waits for the sign-in, the browser keeps the link's URL.
   * Otherwise it is "/", since the URL of an old page would open its app again.
   */
  address?: string;
  /** Called when the user goes back, by the arrow or otherwise. Without `back`, this leaves the app. */
  back?: () => void;
}

/**
 * Shows a screen that comes before the role apps. The children are drawn as they are at first: later changes
 * don't show.
 */
export function ShellPage({ children, address = opening.wanted ? undefined : '/', back }: ShellPageProps) {
  useLayoutEffect(() => {
    standAlone(children, { address, onBackPress: back && (() => (back(), true)) });
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);
  return <Stage />;
}

/** Handles going back while a role's app is still loading. */
export const backWhileLoading = () => {
  const { from } = modeController.intent;
  if (from) modeController.enterMode(from, { switched: true });
  else modeController.backToChooser();
  return true;
};

/**
 * Shown while a mode or a role's app is loading: the logo, or a plain page if the user has already seen the
 * logo.
 */
export function ModeLoadingScreen() {
  if (!modeController.enteredByUser) return <SplashView />;
  return (
    <div className="bg-page absolute inset-0 flex">
      <LoadingView />
    </div>
  );
}

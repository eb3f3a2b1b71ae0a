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

/** Closes all pages of the role's app, and shows a view instead. */
export function standAlone(view: ReactNode, settings: LayerSettings) {
  theme.use('shell', isDark());
  navigator.enter({ pages: [], notFound: nowhere });
  navigator.show(view, settings);
}

interface ShellPageProps {
  children: ReactNode;
  /**
   * URL to show in the browser. By default it is "/". If a link has opened the app, its URL stays until the
   * linked page opens, for example after the sign-in.
   */
  address?: string;
  /** Called when the user goes back. Without this callback, going back leaves Morvane. */
  back?: () => void;
}

/** Shows a screen outside the role apps, such as the role chooser. Later changes of `children` have no effect. */
export function ShellPage({ children, address = opening.wanted ? undefined : '/', back }: ShellPageProps) {
  useLayoutEffect(() => {
    standAlone(children, { address, onBackPress: back && (() => (back(), true)) });
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);
  return <Stage />;
}

export const backWhileLoading = () => {
  const { from } = modeController.intent;
  if (from) modeController.enterMode(from, { switched: true });
  else modeController.backToChooser();
  return true;
};

/**
 * Shown while the customer's, provider's or serviceman's app is loading: the logo, or a plain page if the
 * user has already seen the logo.
 */
export function ModeLoadingScreen() {
  if (!modeController.enteredByUser) return <SplashView />;
  return (
    <div className="bg-page absolute inset-0 flex">
      <LoadingView />
    </div>
  );
}

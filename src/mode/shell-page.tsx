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

/** Takes the place of the role app that was left, whose pages no back press may find any more. */
export function standAlone(view: ReactNode, settings: LayerSettings) {
  theme.use('shell', isDark());
  navigator.enter({ pages: [], notFound: nowhere });
  navigator.show(view, settings);
}

interface ShellPageProps {
  children: ReactNode;
  /** While a link waits for the sign-in, the browser keeps its address. That of a page that was left would bring back its app. */
  address?: string;
  /** What the arrow and every other back press do; without it the app is left. */
  back?: () => void;
}

/** Shows one of the screens that stand before the role apps. What it draws is fixed when it appears. */
export function ShellPage({ children, address = opening.wanted ? undefined : '/', back }: ShellPageProps) {
  useLayoutEffect(() => {
    standAlone(children, { address, onBackPress: back && (() => (back(), true)) });
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);
  return <Stage />;
}

/** A step back while a role's app is on its way. */
export const backWhileLoading = () => {
  const { from } = modeController.intent;
  if (from) modeController.enterMode(from, { switched: true });
  else modeController.backToChooser();
  return true;
};

/** Shows while a gate decides or a role app starts. Who has seen the logo in this run sees a plain page. */
export function ModeLoadingScreen() {
  if (!modeController.enteredByUser) return <SplashView />;
  return (
    <div className="bg-page absolute inset-0 flex">
      <LoadingView />
    </div>
  );
}

import { type ReactNode, useLayoutEffect } from 'react';

import { SplashView } from '#/shared/start/splash-view';
import { navigator } from '#/ui/navigator';
import { Stage } from '#/ui/stage';
import { theme } from '#/ui/theme';

import { modeController } from './mode-controller';

const nowhere = () => <p />;

interface ShellPageProps {
  children: ReactNode;
  /** Without one the browser keeps the address that it has, so that a link survives the sign-in. */
  address?: string;
  /** What the arrow and every other back press do; without it the app is left. */
  back?: () => void;
}

/** Shows one of the screens that stand before the role apps. What it draws is fixed when it appears. */
export function ShellPage({ children, address, back }: ShellPageProps) {
  useLayoutEffect(() => {
    theme.use('shell');
    navigator.enter({ pages: [], notFound: nowhere });
    const onBackPress = back && (() => (back(), true));
    navigator.show(children, { address, onBackPress });
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);
  return <Stage />;
}

/** Shows while a gate decides or a role app starts. Who has seen the logo in this run sees a plain page. */
export function ModeLoadingScreen() {
  return modeController.enteredByUser ? <div className="absolute inset-0 bg-white" /> : <SplashView />;
}

import { type ReactNode, useLayoutEffect } from 'react';

import { navigator } from '#/ui/navigator';
import { Stage } from '#/ui/stage';
import { theme } from '#/ui/theme';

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

/** The plain page that shows while a gate decides or a role app starts. */
export function ModeLoadingScreen() {
  return <div className="absolute inset-0 bg-white" />;
}

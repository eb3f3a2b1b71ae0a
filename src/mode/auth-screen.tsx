import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { handleAuthBack } from '#/mode/auth-back';
import { useBackPress } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Screen, type ScreenProps } from '#/ui/screen';

interface AuthScreenProps {
  title?: string;
  /** Names the browser's tab in place of a title. */
  name?: string;
  /** A page that is a beginning has no arrow. */
  back?: boolean;
  /** Runs before the page is left by a step back. True when that only led back within the page. */
  onBack?: () => unknown;
  width?: ScreenProps['width'];
  children: ReactNode;
}

/** The frame of the pages around signing in. The first of them leads back to where the app was entered. */
export const AuthScreen = observer(function AuthScreen({
  title,
  name = title,
  back = true,
  onBack,
  width = 480,
  children,
}: AuthScreenProps) {
  const leave = () => {
    if (onBack?.() !== true) handleAuthBack();
  };
  useBackPress(() => {
    if (navigator.canGoBack) return onBack?.() === true;
    leave();
    return true;
  });
  return (
    <Screen title={title} name={name} back={back && leave} width={width}>
      {children}
    </Screen>
  );
});

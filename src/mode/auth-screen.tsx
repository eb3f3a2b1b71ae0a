import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { handleAuthBack } from '#/mode/auth-back';
import { useBackPress } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Screen, type ScreenProps } from '#/ui/screen';

interface AuthScreenProps {
  title?: string;
  /** Title of the browser's tab, if the page itself shows no title. */
  name?: string;
  back?: boolean;
  /**
   * Called when the user goes back. If it returns true, the page stays open, because the user has only gone
   * back one step within the page.
   */
  onBack?: () => unknown;
  width?: ScreenProps['width'];
  children: ReactNode;
}

/** Frame of the sign-in pages. Going back from the first page leaves the role's app. */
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

import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { handleAuthBack } from '#/mode/auth-back';
import { useBackPress } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Screen, type ScreenProps } from '#/ui/screen';

interface AuthScreenProps {
  title?: string;
  /** Name of the browser's tab, if there is no title. */
  name?: string;
  /** Whether there is a back arrow. First pages have none. */
  back?: boolean;
  /** Called before the user leaves the page by going back. Returns true if that only went back within the page. */
  onBack?: () => unknown;
  width?: ScreenProps['width'];
  children: ReactNode;
}

/** Frame of the sign-in pages. Going back from the first one leads to where the role's app was opened from. */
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

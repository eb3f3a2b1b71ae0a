import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';

import { Screen } from '#/ui/screen';

/** The frame of every page of the customer's app. */
export const CustomerScreen = observer(function CustomerScreen(props: ComponentProps<typeof Screen>) {
  return <Screen {...props} />;
});

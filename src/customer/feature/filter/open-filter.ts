import type { ReactNode } from 'react';

import { navigator } from '#/ui/navigator';
import { layout } from '#/ui/width';

/** Opens a filter panel: below its button on a wide window, otherwise as a sheet. */
export const openFilter = (panel: ReactNode, title: string, button: Element) =>
  layout.isDesktop
    ? navigator.dialog(panel, { title, beside: button, width: 400 })
    : navigator.sheet(panel, { title });

import { observer } from 'mobx-react-lite';
import type { ComponentType } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { titleOfPage } from './html-type';
import { HtmlViewController } from './html-view-controller';
import { PageView } from './page-view';

/**
 * Creates the screen for one of Morvane's published texts, such as the privacy policy. `Below` is shown under
 * the text to signed-in users.
 */
export const htmlViewer = (pageKey: string, Below?: ComponentType) =>
  observer(function HtmlViewerScreen() {
    const source = find(HtmlViewController);
    const known = titleOfPage(pageKey);
    // Prefer the title from the server, since Morvane's office may have renamed the page.
    const { title } = source.pageDetails(pageKey).value ?? {};
    return (
      <Screen title={title || (known && t(known))}>
        <PageView source={source} pageKey={pageKey} placeholder={SharedImages.businessPagePlaceholder} />
        {Below && morvaneSession.isLoggedIn && <Below />}
      </Screen>
    );
  });

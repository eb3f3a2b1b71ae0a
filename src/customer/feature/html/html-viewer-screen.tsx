/*
 * Makes screen components, each bound to one page key. Call `htmlViewer` outside rendering and
 * keep the result: each call returns a new component type, which React would mount from scratch.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { titleOfPage } from '#/shared/html/html-type';
import { PageView } from '#/shared/html/page-view';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ChatWithAdmin } from './chat-with-admin';
import { HtmlViewController } from './html-view-controller';

/** The screen of one of the business's pages. */
export const htmlViewer = (pageKey: string) =>
  observer(function HtmlViewerScreen() {
    const source = find(HtmlViewController);
    // A known key has a translated title at once. Other pages have none until their content has
    // loaded.
    const known = titleOfPage(pageKey);
    return (
      <Screen title={known ? t(known) : source.pageDetails(pageKey).value?.title}>
        <PageView source={source} pageKey={pageKey} placeholder={Images.businessPagePlaceholder} />
        {morvaneSession.isLoggedIn && <ChatWithAdmin />}
      </Screen>
    );
  });

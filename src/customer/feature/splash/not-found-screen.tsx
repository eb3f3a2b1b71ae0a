import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { openInApp } from '#/platform/in-app';
import { network } from '#/platform/network';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { matchPage } from '#/ui/page';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { SplashController } from './splash-controller';

function read(address = '') {
  try {
    return new URL(address, network.origin);
  } catch {
    return undefined;
  }
}

/** Removes the parameters from a URL before it is sent to the server, because they may be private. */
function withoutParameters(address: string | undefined) {
  const url = read(address);
  return url && url.origin + url.pathname;
}

/** Returns the new URL of a page that Morvane has moved, or undefined. */
function newAddressOf(page: string) {
  const moved = configuration().errorLogs?.find(({ url }) => url && withoutParameters(url) === page);
  return moved?.redirectUrl && read(moved.redirectUrl)?.href;
}

/** Page for unknown URLs. It reports the URL to the server, and opens the new one if the page has moved. */
export default observer(function NotFoundScreen() {
  const page = withoutParameters(useLayer().address) ?? network.origin;
  const moved = newAddressOf(page);

  useEffect(() => {
    void find(SplashController).addError404UrlToServer(page);
  }, [page]);

  useEffect(() => {
    if (!moved) return;
    const path = moved.startsWith(`${network.origin}/`) && moved.slice(network.origin.length);
    if (!path) {
      const closeLabel = word('close');
      void openInApp(moved, { closeLabel, onAddress: () => undefined, onClosed: () => {} });
    } else if (matchPage(Object.values(pages), path)) navigator.replace(path);
  }, [moved]);

  return (
    <Screen title={t('page_not_found')}>
      <EmptyView picture={Images.error404} title={t('oops_page_not_found')} text={t('the_page_you_entered')}>
        <Button onClick={() => navigator.replaceAll(pages.home({}))}>{t('back_to_home')}</Button>
      </EmptyView>
    </Screen>
  );
});

/*
 * Draws one of two pages, chosen by the `update` prop: for the value 'update' a page with a button
 * that starts the update, for any other value the maintenance page, which has no button. The
 * address of the app store comes from the configuration, and a message tells the user if the
 * update can't begin.
 */
import { observer } from 'mobx-react-lite';

import { isNative } from '#/platform/device';
import { openOutside } from '#/platform/links';
import { SharedImages } from '#/shared/images/pictures';
import { configuration, side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { showMessage } from '#/ui/messages';
import { usePressAgain } from '#/ui/press-again';
import { reloadIfOnline } from '#/ui/reload-if-online';
import { t } from '#/ui/texts';

const usualStore = 'https://play.google.com/store/apps/details?id=com.morvane.app';

/** Shown instead of the app if its version is too old for the server, or during maintenance. */
export default observer(function UpdateScreen({ update: kind }: { update: string }) {
  const isUpdate = kind === 'update';
  usePressAgain();
  const { appUrlAndroid, appUrlPlaystore } = configuration();
  // With `||`, an empty address falls back to the usual store too, which `??` would let through.
  // Only servicemen get `appUrlAndroid`; every other role gets `appUrlPlaystore`.
  const address = (side().role === 'serviceman' ? appUrlAndroid : appUrlPlaystore) || usualStore;
  const update = async () => {
    // A phone opens the app store. In a browser, a reload loads the newest version.
    const begins = isNative ? openOutside(address) : await reloadIfOnline();
    // On a phone the message names the address that didn't open; in a browser it says that the
    // connection to the server failed.
    const why = isNative ? `${t('can_not_launch')} ${address}` : t('connection_to_api_server_failed');
    if (!begins) showMessage(why);
  };
  return (
    <main className="m-auto flex w-full max-w-md flex-col items-center px-6 py-10 text-center">
      <img
        src={isUpdate ? SharedImages.update : SharedImages.maintenance}
        alt=""
        className="mb-8 h-56 max-w-full object-contain"
      />
      <h1 className="text-extra-large text-brand font-bold text-balance">
        {t(isUpdate ? 'update_is_available' : 'we_are_under_maintenance')}
      </h1>
      <p className="text-hint mt-3 text-pretty">
        {t(isUpdate ? 'your_app_needs_to_update' : 'we_will_be_right_back')}
      </p>
      {isUpdate && (
        <Button className="mt-8 min-w-52" onClick={update}>
          {t('update_now')}
        </Button>
      )}
    </main>
  );
});

/*
 * Opens a dialog that the user can't dismiss. Its button loads the configuration again and then
 * replaces the open pages with home. The dialog's layer is remembered at module level, so that
 * repeated calls don't stack several dialogs.
 */
import { CircleAlert } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { type Layer, navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

let shown: Layer | undefined;

/** Tells the user that the demonstration server has reset its data, so that the app has to start again. */
export function showDemoResetDialog() {
  // `shown` keeps its layer after the dialog has closed, so only its presence among the open
  // layers tells whether the dialog is still there.
  if (navigator.layers.some((layer) => layer === shown)) return;
  shown = navigator.dialog(<DemoResetDialogWidget />, {
    title: t('session_time_out'),
    icon: <CircleAlert size={52} strokeWidth={1.6} className="text-accent" />,
    dismissible: false,
    width: 440,
  });
}

const DemoResetDialogWidget = observer(function DemoResetDialogWidget() {
  const begin = async () => {
    await side().settings().getConfigData();
    navigator.replaceAll('/');
  };
  return (
    <div className="px-5 pt-2 pb-5 text-center">
      <p className="text-hint mb-6">{t('though_it_is_demo_text')}</p>
      <Button wide onClick={begin}>
        {t('okay')}
      </Button>
    </div>
  );
});

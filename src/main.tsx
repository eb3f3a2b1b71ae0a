import './ui/theme.css';
import { configure } from 'mobx';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';

import { repeatEarlyTap } from './mode/early-tap';
import { gates } from './mode/gates';
import { letStillGo } from './mode/let-still-go';
import { modeController } from './mode/mode-controller';
import { ModeStrings } from './mode/mode-strings';
import { openLink } from './mode/open-link';
import { roleApps } from './mode/role-apps';
import { RootModeGate } from './mode/root-mode-gate';
import { isNative } from './platform/device';
import { returnFromElsewhere } from './platform/external-page';
import { leaveApp, onBackKey, onLink } from './platform/life-cycle';
import { onChangedElsewhere, preferences } from './platform/preferences';
import { push } from './platform/push';
import { tabMemory } from './platform/tab-memory';
import { languageKey, storedLanguage } from './shared/language/stored-language';
import { opening } from './shared/session/opening';
import { morvaneSession } from './shared/session/session';
import { tokenKey } from './shared/session/stored-session';
import { openAhead } from './shared/store/worker';
import { ignoreAbandoned } from './ui/abandoned';
import { fetchAhead } from './ui/fetched';
import { followHistory } from './ui/history';
import { showMessage } from './ui/messages';
import { navigator } from './ui/navigator';
import { followReleases } from './ui/new-release';
import { readTable, t, texts } from './ui/texts';
import { stopUnreadTaps } from './ui/unread-taps';

configure({ enforceActions: 'never' });
ignoreAbandoned();
followReleases(() => showMessage(t('connection_to_api_server_failed')));

// `start` is a function because a top-level `await` would make the bundler split the app into many small
// files.
async function start() {
  if (!isNative) await returnFromElsewhere();

  morvaneSession.load();
  ModeStrings.load();
  opening.read();
  modeController.loadSavedMode();

  // Starts to load the files that are needed next, before the first screen is drawn.
  if (modeController.entered) {
    openAhead();
    const { mode } = modeController;
    void fetchAhead(gates[mode]);
    // Providers and servicemen who aren't signed in see the sign-in first, so their app isn't loaded yet.
    if (mode === 'customer' || morvaneSession.isLoggedIn) {
      void fetchAhead(
        roleApps[mode === 'provider' && morvaneSession.submode === 'serviceman' ? 'serviceman' : mode],
      );
      void readTable(texts.language).catch(() => {});
    }
  }

  // For new users who open a link, the linked page's files are more urgent than the fonts.
  if (!opening.wanted || preferences.has(languageKey)) {
    document.fonts.load("1em Roboto, 'Noto Sans Bengali'", 'aক').catch(() => {});
  }

  letStillGo();
  const app = document.querySelector<HTMLElement>('#app');
  if (app) {
    const root = createRoot(app);
    flushSync(() => root.render(<RootModeGate />));
    repeatEarlyTap(app);
  }

  if (isNative) {
    void import('./shared/push/push-hub').then(({ morvanePush }) => morvanePush.openLaunch());
    onLink(openLink);
    onBackKey(() => {
      if (!navigator.pressBack()) leaveApp();
    });
  } else {
    followHistory(navigator, { leave: leaveApp });
  }
  stopUnreadTaps();

  // Reload this tab if the user signs in or out in another one, because all tabs share one account.
  onChangedElsewhere(tokenKey, () => {
    if ((preferences.text(tokenKey) ?? '') === (morvaneSession.token ?? '')) return;
    tabMemory.forgetAll();
    location.reload();
  });

  onChangedElsewhere(languageKey, () => {
    if (storedLanguage() !== texts.language) location.reload();
  });

  // Asks for the permission to send notifications last, so that this doesn't delay the first screen.
  void push()
    .then((road) => road.askPermission())
    .catch(() => {});
  // On devices with a mouse, rows that scroll sideways can be dragged.
  if (matchMedia('(any-hover: hover)').matches) {
    void import('./ui/lists/drag-rows').then((rows) => rows.letMouseDragRows()).catch(() => {});
  }
}

void start();

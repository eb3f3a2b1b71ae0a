import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { unfinished } from '#/platform/unfinished';
import { awaitedCodeKey } from '#/shared/session/stored-session';
import { Announcement } from '#/ui/announcement';
import { Fetched } from '#/ui/fetched';
import { Messages } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { forgetRole } from '#/ui/registry';

import { fetchSignIn, gates } from './gates';
import { type AppMode, modeController } from './mode-controller';
import { ModeSelectScreen } from './mode-select-screen';
import { backWhileLoading, ModeLoadingScreen, ShellPage, standAlone } from './shell-page';

/** The root of everything: the role chooser, or the gate of the mode that was entered. */
export const RootModeGate = observer(function RootModeGate() {
  const { entry } = modeController;
  return (
    <>
      {entry ? <Entered key={entry.id} mode={entry.mode} /> : <Chooser />}
      <PageName />
      <Messages />
    </>
  );
});

/** Says which page shows now, also from one role's app to the next. The browser reads the first one itself. */
const PageName = observer(function PageName() {
  const { named } = navigator;
  return <Announcement of={named && `${named.page?.id} ${named.name}`}>{named?.name ?? ''}</Announcement>;
});

function Chooser() {
  useEffect(() => {
    forgetRole();
    const timer = setTimeout(fetchSignIn, 1500);
    return () => clearTimeout(timer);
  }, []);
  return (
    <ShellPage address="/">
      <ModeSelectScreen
        onSelect={(mode) => void choose(mode)}
        onRequireCustomerLogin={() => void choose('customer', { signIn: true })}
      />
    </ShellPage>
  );
}

/** Who was asked for a code when the app ended goes on there, unless the sign-in is skipped: it may not have come. */
async function choose(mode: AppMode, intent?: { signIn: boolean }) {
  const isSkipped = mode === 'customer' && !intent;
  const isAsked = !isSkipped && unfinished.read(awaitedCodeKey) !== undefined;
  const goesOn =
    isAsked && (await import('./go-on-with-code').then((way) => way.goOnWithCode(mode)).catch(() => false));
  if (!goesOn) modeController.enterMode(mode, intent);
}

/** After a switch one frame passes before the gate is built, so that the role app that was left is released first. */
function Entered({ mode }: { mode: AppMode }) {
  const [released, setReleased] = useState(false);
  useEffect(() => {
    forgetRole();
    // What opens next may be long in coming.
    standAlone(null, { onBackPress: backWhileLoading });
    if (!modeController.enteredByUser) {
      setReleased(true);
      return undefined;
    }
    const frame = requestAnimationFrame(() => setReleased(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return (
    <div className="absolute inset-0 flex">
      {released ? (
        <Fetched load={gates[mode]} values={{}} waiting={<ModeLoadingScreen />} />
      ) : (
        <ModeLoadingScreen />
      )}
    </div>
  );
}

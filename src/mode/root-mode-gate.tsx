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

/** Root component of the app. Shows the role chooser, or the entered mode: customer or provider. */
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

/**
 * Tells screen readers the name of each new page, also after a change to another role's app. Browsers
 * announce the first page themselves.
 */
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

/** Enters the customer or provider mode, or reopens the page for a one-time code. */
async function choose(mode: AppMode, intent?: { signIn: boolean }) {
  const isSkipped = mode === 'customer' && !intent;
  const isAsked = !isSkipped && unfinished.read(awaitedCodeKey) !== undefined;
  const goesOn =
    isAsked && (await import('./go-on-with-code').then((way) => way.goOnWithCode(mode)).catch(() => false));
  if (!goesOn) modeController.enterMode(mode, intent);
}

/**
 * Draws the customer or provider mode. After a switch this waits for one frame, so that the old role's app is
 * removed from the page first.
 */
function Entered({ mode }: { mode: AppMode }) {
  const [released, setReleased] = useState(false);
  useEffect(() => {
    forgetRole();
    // Lets the user go back while the app's code is loading, which may take long.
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

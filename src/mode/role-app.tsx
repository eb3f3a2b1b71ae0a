import { useCallback, useEffect, useRef, useState } from 'react';

import { storedLanguage } from '#/shared/language/stored-language';
import { handleLeftPayment } from '#/shared/payment/left-payment';
import { opening, type Role, rolePrefix } from '#/shared/session/opening';
import { enterSide, type Side } from '#/shared/side/side';
import { isBarrier } from '#/shared/start/configuration-holder';
import { ConnectionStrip } from '#/shared/start/connection-strip';
import { isDark } from '#/shared/start/stored-look';
import { fetchAhead } from '#/ui/fetched';
import { type Routes, navigator } from '#/ui/navigator';
import { matchPage } from '#/ui/page';
import { responseTimeout, reloadIfOnline } from '#/ui/reload-if-online';
import { Stage } from '#/ui/stage';
import { FailedView, SlowView } from '#/ui/status/status-views';
import { texts } from '#/ui/texts';
import { theme } from '#/ui/theme';

import { backWhileLoading, ModeLoadingScreen } from './shell-page';

interface RoleAppProps {
  role: Role;
  /** Links, prices and other parts of this role's app, for screens that all roles share. */
  side?: Side;
  routes: Omit<Routes, 'prefix'>;
  /**
   * Prepares the role's app and returns the URL of its first page. If a link or a reload has asked for
   * another page, that page opens instead. `isOver` returns whether the user has left the app meanwhile.
   */
  begin: (isOver: () => boolean) => string | Promise<string>;
}

/** Starts to load the code of the app's first page, long before the app is drawn. */
export function fetchFirstPage({ pages, home = '/' }: RoleAppProps['routes']) {
  const wanted = opening.wanted?.pages.at(-1) ?? home;
  const first = matchPage(pages, wanted);
  // The page's guard may redirect to another page, such as the one that asks new customers for their place.
  // Then load the code of that page.
  const elsewhere = first?.page.guard?.(wanted);
  const opens = elsewhere ? matchPage(pages, elsewhere) : first;
  return opens && fetchAhead(opens.page.load);
}

/** Root component of a role's app. Each time that the user enters the app, it starts anew. */
export function RoleApp({ role, side, routes, begin }: RoleAppProps) {
  const [state, setState] = useState<'starting' | 'slow' | 'ready' | 'failed'>('starting');
  const left = useRef(false);

  const start = useCallback(async () => {
    setState('starting');
    const slow = setTimeout(() => setState('slow'), responseTimeout);
    try {
      theme.use(role, isDark());
      // Load the first page and the texts at the same time.
      const firstPage = fetchFirstPage(routes);
      await texts.load(storedLanguage()).finally(() => clearTimeout(slow));
      if (left.current) return;
      if (side) enterSide(side);
      navigator.enter({ ...routes, prefix: rolePrefix[role] });
      // The splash page has no URL, so the browser keeps showing the current one during the start.
      const splash = navigator.show(<ModeLoadingScreen />, { onBackPress: backWhileLoading });
      setState('ready');
      const first = await begin(() => left.current);
      await firstPage;
      if (left.current) return;
      const wanted = opening.take(role);
      const isFirst = wanted.every((address) => address === '/' || isBarrier(address));
      // Open the first page only if the splash page is still open. If it was closed, a more important page is
      // open already: an update, maintenance, or the end of the session.
      const isAtFirstPage = isFirst && splash.open;
      if (isAtFirstPage) navigator.openStack([first]);
      else if (!isFirst) navigator.openStack(wanted);
      if (side) handleLeftPayment({ isAtFirstPage });
    } catch (error) {
      if (left.current) return;
      console.error(error);
      setState('failed');
    }
  }, [side, role, routes, begin]);

  useEffect(() => {
    left.current = false;
    void start();
    return () => {
      left.current = true;
    };
  }, [start]);

  if (state === 'starting') return <ModeLoadingScreen />;
  if (state === 'slow') return <SlowView retry={() => void reloadIfOnline()} />;
  if (state === 'failed') return <FailedView retry={() => void start()} />;
  return (
    <ConnectionStrip>
      <Stage />
    </ConnectionStrip>
  );
}

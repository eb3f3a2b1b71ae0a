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
  /** Values of this role for the screens that all roles share. */
  side?: Side;
  routes: Omit<Routes, 'prefix'>;
  /**
   * Prepares the role's app and returns the URL of its first page, for a start without a link or a reload.
   * `isOver` returns whether the user has left the app meanwhile.
   */
  begin: (isOver: () => boolean) => string | Promise<string>;
}

/**
 * Loads the first page of a role's app. Called as soon as the app's code has loaded, long before the app is
 * drawn.
 */
export function fetchFirstPage({ pages, home = '/' }: RoleAppProps['routes']) {
  const wanted = opening.wanted?.pages.at(-1) ?? home;
  const first = matchPage(pages, wanted);
  // A guard may lead to another page, such as the question for a new customer's place.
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
      // Loads at the same time as the texts. The logo stays until both have loaded.
      const firstPage = fetchFirstPage(routes);
      await texts.load(storedLanguage()).finally(() => clearTimeout(slow));
      if (left.current) return;
      if (side) enterSide(side);
      navigator.enter({ ...routes, prefix: rolePrefix[role] });
      // This page has no URL, so that the browser keeps its own one during the start.
      const splash = navigator.show(<ModeLoadingScreen />, { onBackPress: backWhileLoading });
      setState('ready');
      const first = await begin(() => left.current);
      await firstPage;
      if (left.current) return;
      const wanted = opening.take(role);
      const isFirst = wanted.every((address) => address === '/' || isBarrier(address));
      // If the splash page was closed, something more important is shown already: an update, maintenance, or
      // the end of the session.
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

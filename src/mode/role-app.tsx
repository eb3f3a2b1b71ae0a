import { useCallback, useEffect, useRef, useState } from 'react';

import { storedLanguage } from '#/shared/language/stored-language';
import { endLeftPayment } from '#/shared/payment/left-payment';
import { opening, type Role, rolePrefix } from '#/shared/session/opening';
import { enterSide, type Side } from '#/shared/side/side';
import { isBarrier } from '#/shared/start/configuration-holder';
import { ConnectionStrip } from '#/shared/start/connection-strip';
import { isDark } from '#/shared/start/stored-look';
import { fetchAhead } from '#/ui/fetched';
import { type Routes, navigator } from '#/ui/navigator';
import { matchPage } from '#/ui/page';
import { Stage } from '#/ui/stage';
import { responseTimeout, startAnew } from '#/ui/start-anew';
import { FailedView, SlowView } from '#/ui/status/status-views';
import { texts } from '#/ui/texts';
import { theme } from '#/ui/theme';

import { backWhileLoading, ModeLoadingScreen } from './shell-page';

interface RoleAppProps {
  role: Role;
  /** What the shared screens need to know of it. */
  side?: Side;
  routes: Omit<Routes, 'prefix'>;
  /**
   * Prepares what the role's pages need. Gives the one that opens when no link or reload asks for others. `isOver` tells
   * that the app was left meanwhile.
   */
  begin: (isOver: () => boolean) => string | Promise<string>;
}

/** Called as soon as an app's code is here, long before it is drawn: its first page travels meanwhile. */
export function fetchFirstPage({ pages, home = '/' }: RoleAppProps['routes']) {
  const wanted = opening.wanted?.pages.at(-1) ?? home;
  const first = matchPage(pages, wanted);
  // Such as the question where a newcomer is.
  const elsewhere = first?.page.guard?.(wanted);
  const opens = elsewhere ? matchPage(pages, elsewhere) : first;
  return opens && fetchAhead(opens.page.load);
}

/** The root of a role app: each entry starts it from scratch. */
export function RoleApp({ role, side, routes, begin }: RoleAppProps) {
  const [state, setState] = useState<'starting' | 'slow' | 'ready' | 'failed'>('starting');
  const left = useRef(false);

  const start = useCallback(async () => {
    setState('starting');
    const slow = setTimeout(() => setState('slow'), responseTimeout);
    try {
      theme.use(role, isDark());
      // It travels beside the texts, and the logo stays until it is here.
      const firstPage = fetchFirstPage(routes);
      await texts.load(storedLanguage()).finally(() => clearTimeout(slow));
      if (left.current) return;
      if (side) enterSide(side);
      navigator.enter({ ...routes, prefix: rolePrefix[role] });
      // Without an address, so that the browser's own one outlives the start.
      const splash = navigator.show(<ModeLoadingScreen />, { onBackPress: backWhileLoading });
      setState('ready');
      const first = await begin(() => left.current);
      await firstPage;
      if (left.current) return;
      const wanted = opening.take(role);
      const isFirst = wanted.every((address) => address === '/' || isBarrier(address));
      // Else something more important shows already: an update, maintenance, or that the session has ended.
      const isAtFirstPage = isFirst && splash.open;
      if (isAtFirstPage) navigator.openStack([first]);
      else if (!isFirst) navigator.openStack(wanted);
      if (side) endLeftPayment({ isAtFirstPage });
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
  if (state === 'slow') return <SlowView retry={() => void startAnew()} />;
  if (state === 'failed') return <FailedView retry={() => void start()} />;
  return (
    <ConnectionStrip>
      <Stage />
    </ConnectionStrip>
  );
}

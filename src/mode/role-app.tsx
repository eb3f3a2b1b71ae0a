import { useCallback, useEffect, useState } from 'react';

import { preferences } from '#/platform/preferences';
import { type Routes, navigator } from '#/ui/navigator';
import { Stage } from '#/ui/stage';
import { FailedView } from '#/ui/status-views';
import { texts } from '#/ui/texts';
import { theme } from '#/ui/theme';

import { languageKey } from './mode-strings';
import { opening, type Role, rolePrefix } from './opening';
import { ModeLoadingScreen } from './shell-page';

interface RoleAppProps {
  role: Role;
  title: string;
  routes: Omit<Routes, 'prefix'>;
  /** What the app opens with when no link or reload asks for a page. */
  home: string;
  /** Prepares what the role's screens need; a failure is shown with another try. */
  begin?: () => Promise<unknown>;
}

/** The root of a role app: each entry starts it from scratch. */
export function RoleApp({ role, title, routes, home, begin }: RoleAppProps) {
  const [state, setState] = useState<'starting' | 'ready' | 'failed'>('starting');

  const start = useCallback(async () => {
    setState('starting');
    try {
      await texts.load(preferences.text(languageKey) === 'en' ? 'en' : 'bn');
      await begin?.();
      document.title = title;
      theme.use(role, preferences.flag('corben_theme') ?? false);
      navigator.enter({ ...routes, prefix: rolePrefix[role] });
      const pages = opening.take(role);
      navigator.reopen(pages.length > 0 ? pages : [home]);
      setState('ready');
    } catch (error) {
      console.error(error);
      setState('failed');
    }
  }, [role, title, routes, home, begin]);

  useEffect(() => void start(), [start]);

  if (state === 'ready') return <Stage />;
  if (state === 'starting') return <ModeLoadingScreen />;
  return (
    <div className="absolute inset-0 flex">
      <FailedView retry={() => void start()} />
    </div>
  );
}

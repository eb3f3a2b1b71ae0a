import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { FailedView, LoadingView } from '#/ui/status/status-views';

import type { Load } from './load';

interface LoadedProps<T> {
  load: Load<T>;
  children: (value: T) => ReactNode;
  /** Drawn while nothing is here yet, in the shape of what comes. */
  placeholder?: ReactNode;
}

/** Draws a loaded value; until it is here its placeholder, and after a failure another try. */
export const Loaded = observer(function Loaded<T>({
  load,
  children,
  placeholder = <LoadingView />,
}: LoadedProps<T>) {
  if (load.value !== undefined) return children(load.value);
  if (load.failed) return <FailedView reason={load.reason} retry={() => void load.retry()} />;
  return placeholder;
}) as <T>(props: LoadedProps<T>) => ReactNode;

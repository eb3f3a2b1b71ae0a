import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { FailedView, LoadingView } from '#/ui/status/status-views';

import type { Load } from './load';

interface LoadedProps<T> {
  load: Load<T>;
  children: (value: T) => ReactNode;
  placeholder?: ReactNode;
}

/**
 * Shows a value once it is loaded. Until then it shows the placeholder, and after a failure a button to
 * retry.
 */
export const Loaded = observer(function Loaded<T>({
  load,
  children,
  placeholder = <LoadingView />,
}: LoadedProps<T>) {
  if (load.value !== undefined) return children(load.value);
  if (load.failed) return <FailedView reason={load.reason} retry={() => void load.retry()} />;
  return placeholder;
}) as <T>(props: LoadedProps<T>) => ReactNode;

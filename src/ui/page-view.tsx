import { Component, type ReactNode, useEffect, useState } from 'react';

import type { Page, Screen } from './page';
import { FailedView, LoadingView } from './status-views';

const arrived = new Map<Page, Screen<never>>();
const triedAgain = new Set<Page>();

/**
 * Shows a page's screen once its code is here. React's own `lazy` would hold every first opening back by a third of
 * a second and never ask again after a failure.
 */
export function PageView({ page, values }: { page: Page; values: object }) {
  const [, redraw] = useState(0);
  const [failed, setFailed] = useState(false);
  const PageScreen = arrived.get(page) as ((props: object) => ReactNode) | undefined;

  useEffect(() => {
    if (PageScreen || failed) return undefined;
    let gone = false;
    page.load().then(
      (module) => {
        arrived.set(page, module.default);
        if (!gone) redraw((count) => count + 1);
      },
      () => {
        // Some browsers remember the failure, and after a new release the old file is gone: only a fresh start helps.
        if (triedAgain.has(page)) location.reload();
        else if (!gone) setFailed(true);
      },
    );
    return () => {
      gone = true;
    };
  }, [page, PageScreen, failed]);

  if (PageScreen) return <PageScreen {...values} />;
  if (!failed) return <LoadingView />;
  return (
    <FailedView
      retry={() => {
        triedAgain.add(page);
        setFailed(false);
      }}
    />
  );
}

/** Keeps a fault of one page from taking the others along; trying again builds its content anew. */
export class PageBoundary extends Component<{ children: ReactNode }, { broken: boolean; attempt: number }> {
  override state = { broken: false, attempt: 0 };

  static getDerivedStateFromError() {
    return { broken: true };
  }

  override componentDidCatch(error: unknown) {
    console.error(error);
  }

  override render() {
    const { broken, attempt } = this.state;
    if (broken) return <FailedView retry={() => this.setState({ broken: false, attempt: attempt + 1 })} />;
    return <div key={attempt} className="contents">{this.props.children}</div>;
  }
}

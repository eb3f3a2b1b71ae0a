import { Component, type ContextType, type ReactNode } from 'react';

import { FailedView } from '#/ui/status/status-views';

import { LayerContext } from './layer-context';

/**
 * Error boundary around a page, so that the other pages keep working. A retry mounts the page's content
 * again.
 */
export class PageBoundary extends Component<{ children: ReactNode }, { broken: boolean; attempt: number }> {
  static override contextType = LayerContext;
  declare context: ContextType<typeof LayerContext>;
  override state = { broken: false, attempt: 0 };

  static getDerivedStateFromError() {
    return { broken: true };
  }

  override componentDidCatch(error: unknown) {
    console.error(error);
    this.context?.reportRenderError();
  }

  override render() {
    const { broken, attempt } = this.state;
    if (broken) return <FailedView retry={() => this.setState({ broken: false, attempt: attempt + 1 })} />;
    return (
      <div key={attempt} className="contents">
        {this.props.children}
      </div>
    );
  }
}

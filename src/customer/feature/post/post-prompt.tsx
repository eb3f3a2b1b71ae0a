import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { useOnTop } from '#/ui/layer';
import { scrollBoxOf } from '#/ui/scroll-box';

import { openBottomCreatePost } from './bottom-create-post-dialog';

interface Pages {
  readonly page: number;
  readonly lastPage: number;
}

/**
 * Invites the customer to write a job post after scrolling to the end of a list. Must stand below that list.
 */
export const PostPrompt = observer(function PostPrompt({ list }: { list: Pages }) {
  const end = useRef<HTMLDivElement>(null);
  const [isInvited, setInvited] = useState(false);
  const { page, lastPage } = list;
  const isDue = useOnTop() && !isInvited && page > 0 && page >= lastPage - 1 && configuration().biddingStatus;

  useEffect(() => {
    const element = end.current;
    const box = element && scrollBoxOf(element);
    if (!isDue || !box) return undefined;
    const observer = new IntersectionObserver(
      (entries) => {
        // Don't suggest a job post before the customer has scrolled.
        if (!entries.at(-1)?.isIntersecting || box.scrollTop === 0) return;
        setInvited(true);
        openBottomCreatePost();
      },
      { root: box },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [isDue]);

  return <div ref={end} className="h-px" />;
});

import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { configuration } from '#/customer/helper/configuration';
import type { PagedList } from '#/shared/api/paged-list';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { scrollBoxOf } from '#/ui/scroll-box';

import { openBottomCreatePost } from './bottom-create-post-dialog';

/** Stands below a list. Who has scrolled through nearly all of it without finding anything is invited once to post. */
export const PostPrompt = observer(function PostPrompt({ list }: { list: PagedList<unknown> }) {
  const layer = useLayer();
  const end = useRef<HTMLDivElement>(null);
  const [isInvited, setInvited] = useState(false);
  const { page, lastPage } = list;
  const isDue = !isInvited && page > 0 && page >= lastPage - 1 && configuration().biddingStatus;

  useEffect(() => {
    const element = end.current;
    const box = element && scrollBoxOf(element);
    if (!isDue || !box) return undefined;
    const observer = new IntersectionObserver(
      (entries) => {
        // A short list shows its end from the beginning: nobody has looked through it yet.
        const isReached = entries.at(-1)?.isIntersecting && box.scrollTop > 0;
        if (!isReached || navigator.layers.at(-1) !== layer) return;
        setInvited(true);
        openBottomCreatePost();
      },
      { root: box },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [isDue, layer]);

  return <div ref={end} className="h-px" />;
});

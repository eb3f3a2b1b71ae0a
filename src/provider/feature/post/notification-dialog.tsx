/*
 * Presents a new job post in a dialog that comes up by itself, after a push message.
 * `PvPostController` loads the post first and then calls `openNewPost`, so the dialog has its
 * content from the start.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import type { PostDetailsContent } from '#/shared/post/post-model';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { PostCustomer, PostService } from './post-head';

/** Shows a customer's new job post. */
export const openNewPost = (post: PostDetailsContent) =>
  navigator.dialog(<NotificationDialog post={post} />, {
    title: t('new_booking_request_from'),
    width: 400,
    unasked: true,
  });

const NotificationDialog = observer(function NotificationDialog({ post }: { post: PostDetailsContent }) {
  const layer = useLayer();
  const open = () => {
    // The dialog goes first, so that it doesn't stay over the page that opens next.
    layer.close();
    navigator.to(pages.customerRequest({ postId: post.id ?? '' }));
  };
  return (
    <div className="flex flex-col gap-4 px-5 pt-2 pb-5">
      <PostCustomer post={post} />
      <div className="card p-3">
        <PostService post={post} />
      </div>
      <Button wide onClick={open}>
        {t('see_the_post')}
      </Button>
    </div>
  );
});

/*
 * Holds what the details of a job post and the form for an offer share: loading the post and the
 * frame around it. A screen calls `usePost` and passes the result to `PostPage`, which calls
 * `footer` and `children` once there is a post.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { Images } from '#/provider/images';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { useFresh } from '#/shared/news/use-fresh';
import { Tooltip } from '#/ui/panels/tooltip';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { PostCustomer, PostService } from './post-head';
import { type PostAndOffer, PvPostController } from './pv-post-controller';

type Post = Load<PostAndOffer | null>;

/** Loads a job post. The value is `null` if the job post was deleted or has become a booking. */
export function usePost(postId: string): Post {
  // One `Load` for the life of the screen; a new one on each render would lose the loaded post.
  const [post] = useState(() => new Load<PostAndOffer | null>());
  useFresh(() => post.from(() => find(PvPostController).getPostAndOffer(postId)), ['post', 'booking']);
  return post;
}

/**
 * `footer` and `children` are functions, so that they receive a post that is surely there.
 */
interface Props {
  post: Post;
  footer: (post: PostAndOffer) => ReactNode;
  children: (post: PostAndOffer) => ReactNode;
}

/** Page of a job post: shows the customer and the service, and below them `children`. */
export const PostPage = observer(function PostPage({ post, footer, children }: Props) {
  // The footer lies outside `Loaded` and so checks the value itself. For a post that is gone,
  // `null` leaves out the buttons and brings up the explanation.
  return (
    <Screen
      title={t('customer_request')}
      actions={<Tooltip text={t('accept_service_request_instruction')} className="me-3 flex" />}
      footer={post.value && footer(post.value)}
    >
      <Loaded load={post}>
        {(shown) =>
          shown ? (
            <>
              <PostCustomer post={shown} />
              <div className="bg-soft my-4 rounded-xl p-3">
                <PostService post={shown} />
              </div>
              {children(shown)}
            </>
          ) : (
            <EmptyView picture={Images.customPost} title={t('post_is_gone')} text={t('post_may_be_yours')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

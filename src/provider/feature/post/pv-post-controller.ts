import { observable } from 'mobx';

import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask, askForOne } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { news } from '#/shared/news/news';
import { PostDetailsContent } from '#/shared/post/post-model';
import { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type PostStatus, PvPostRepo } from './pv-post-repo';

const readPosts = pageOf(PostDetailsContent).read;

/** What customers near by ask for, and what the provider offers them. */
export class PvPostController {
  readonly posts = {
    new_request: new PagedList<PostDetailsContent>(),
    placed_offer: new PagedList<PostDetailsContent>(),
  };
  @observable accessor tab: PostStatus = 'new_request';
  private readonly repo = find(PvPostRepo);
  private readonly stopHearing = news.on('post', () => {
    for (const status of ['new_request', 'placed_offer'] as const)
      if (this.posts[status].items) void this.getCustomerPostList(status);
  });

  getCustomerPostList(status = this.tab) {
    return this.posts[status].from((page) => ask(this.repo.getCustomerPostList(page, status), readPosts));
  }

  open(tab: PostStatus) {
    this.tab = tab;
    return this.getCustomerPostList();
  }

  /** Null once the post is gone, or taken. */
  getPost(postId: string) {
    return askForOne(this.repo.getPostDetails(postId), PostDetailsContent.read);
  }

  getProviderOfferList(list: PagedList<ProviderOfferData>, postId: string) {
    return list.from((page) =>
      ask(this.repo.getProviderOfferList(postId, page), pageOf(ProviderOfferData).read),
    );
  }

  /** Shows a post that has just come. False when it couldn't be had. */
  async getPostDetailsForNotification(postId: string) {
    const answer = await this.repo.getPostDetails(postId);
    const post = succeeded(answer) && PostDetailsContent.read(answer.content);
    if (!post) return false;
    const { openNewPost } = await import('./notification-dialog');
    openNewPost(post);
    return true;
  }

  /** False when the server didn't take the offer; the provider has been told. */
  async bidCustomBooking(postId: string, price: number, note: string) {
    const answer = await this.repo.bidCustomPost({
      post_id: postId,
      offered_price: String(price),
      provider_note: note,
    });
    if (!succeeded(answer, 'default_store_200')) {
      if (answer.isFailure) showMessage(t('failed_to_submit_request'));
      else ApiChecker.checkApi(answer);
      return false;
    }
    this.tab = 'placed_offer';
    if (!this.posts.placed_offer.items) void this.getCustomerPostList();
    news.tell('post', {});
    return true;
  }

  async rejectCustomerPost(postId: string) {
    return this.finish(postId, 'new_request', await this.repo.rejectCustomerPost(postId), 'default_200');
  }

  async withdrawBidRequest(postId: string) {
    const answer = await this.repo.withdrawBidRequest(postId);
    const isDone = this.finish(postId, 'placed_offer', answer, 'default_delete_200');
    if (isDone) showMessage(answer.message, { type: 'success', toast: true });
    return isDone;
  }

  dispose() {
    this.stopHearing();
  }

  private finish(postId: string, list: PostStatus, answer: Answer, code: string) {
    const isDone = succeeded(answer, code);
    if (isDone) void this.posts[list].remove(postId);
    else ApiChecker.checkApi(answer);
    // A refusal says that the post is no longer what the provider saw.
    if (!answer.isFailure) news.tell('post', {});
    return isDone;
  }
}

/*
 * Connects the screens for job posts with the server and holds the state they share: the two lists
 * and the chosen tab. Reads go through `ask` or `askForOne`, which turn answers into typed values.
 * Offers, rejections and withdrawals go through `change`, with an `isDone` that looks up on the
 * server whether the action took effect. Once a rejection or withdrawal is done, the post is also
 * removed from its list.
 */
import { observable } from 'mobx';

import { pageLength } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { succeeded } from '#/shared/api/answer';
import { ask, askForOne, ReadFailure } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { findInPages, PagedList, pageOf } from '#/shared/api/paged-list';
import { PostDetailsContent } from '#/shared/post/post-model';
import { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type PostStatus, PvPostRepo } from './pv-post-repo';

const readPosts = pageOf(PostDetailsContent).read;

/**
 * An `offer` of `null` means that the provider has none; it is missing if it couldn't be loaded.
 */
export interface PostAndOffer extends PostDetailsContent {
  offer?: ProviderOfferData | null;
}

/** Posts in which customers nearby ask for offers, and the provider's own offers. */
export class PvPostController {
  /**
   * The keys are the values of `PostStatus`, so a status selects its list directly.
   */
  readonly posts = {
    new_request: new PagedList<PostDetailsContent>(),
    placed_offer: new PagedList<PostDetailsContent>(),
  };
  @observable accessor tab: PostStatus = 'new_request';
  private readonly repo = find(PvPostRepo);

  getCustomerPostList(status: PostStatus) {
    // Read once, outside the callback, so that the pages it asks for have the same length. A
    // change in between would shift the limits of the pages.
    const limit = pageLength();
    return this.posts[status].from((page) =>
      ask(this.repo.getCustomerPostList(page, limit, status), readPosts),
    );
  }

  /** Loads a customer's job post. Returns `null` when it was deleted or has become a booking. */
  getPost(postId: string) {
    return askForOne(this.repo.getPostDetails(postId), PostDetailsContent.read);
  }

  /** Returns a customer's job post, with the provider's own offer if it can be loaded. */
  async getPostAndOffer(postId: string): Promise<PostAndOffer | ReadFailure | null> {
    // Both requests run at the same time, as neither needs the other's result.
    const [post, offer] = await Promise.all([this.getPost(postId), this.getOwnOffer(postId)]);
    // A missing or failed post is passed on as it is. If just the offer fails, the post is still
    // returned, without `offer`.
    return !post || post instanceof ReadFailure || offer instanceof ReadFailure ? post : { ...post, offer };
  }

  /**
   * The caller owns `list`; the controller keeps no offers.
   */
  getProviderOfferList(list: PagedList<ProviderOfferData>, postId: string) {
    return list.from((page) =>
      ask(this.repo.getProviderOfferList(postId, page), pageOf(ProviderOfferData).read),
    );
  }

  /** Shows the new job post that a push message is about. Returns false when it can't be loaded. */
  async getPostDetailsForNotification(postId: string) {
    const answer = await this.repo.getPostDetails(postId);
    const post = succeeded(answer) && PostDetailsContent.read(answer.content);
    if (!post) return false;
    // Loaded at this point, so that the controller doesn't pull in the dialog from the start.
    const { openNewPost } = await import('./notification-dialog');
    openNewPost(post);
    return true;
  }

  bidCustomBooking(postId: string, price: number, note: string) {
    const body = { post_id: postId, offered_price: String(price), provider_note: note };
    return change(this.repo.bidCustomPost(body), {
      codes: ['default_store_200'],
      about: { post: {} },
      // Compares price and note, as an earlier offer with other terms would prove nothing. A
      // stored offer of 500 without a note matches a sent price of 500 with the note ''.
      isDone: () =>
        this.isOffer(postId, (own) => own?.offeredPrice === price && (own.providerNote ?? '') === note),
      doneText: t('your_request_submitted_successfully'),
      // Shows a message just for an outage and tells by the result whether it did.
      refused({ isOutage }) {
        if (isOutage) showMessage(t('failed_to_submit_request'));
        return isOutage;
      },
    });
  }

  rejectCustomerPost(postId: string) {
    const rejected = change(this.repo.rejectCustomerPost(postId), {
      codes: ['default_200'],
      about: { post: {} },
      // A rejected post counts as gone: `getPost` must return `null` for it.
      isDone: () => whether(this.getPost(postId), (post) => post === null),
    });
    return whenDone(rejected, () => void this.posts.new_request.remove(postId));
  }

  withdrawBidRequest(postId: string) {
    const withdrawn = change(this.repo.withdrawBidRequest(postId), {
      codes: ['default_delete_200'],
      about: { post: {} },
      // The reverse of the check after bidding: no own offer may be left.
      isDone: () => this.isOffer(postId, (own) => own === null),
      doneText: t('crm_offer_withdrawn'),
    });
    return whenDone(withdrawn, () => void this.posts.placed_offer.remove(postId));
  }

  private isOffer(postId: string, isSo: (own: ProviderOfferData | null) => boolean) {
    return whether(this.getOwnOffer(postId), isSo);
  }

  /** Finds the provider's own offer. The server's list can contain offers of other providers, too. */
  private async getOwnOffer(postId: string) {
    // The profile has to be there first, because its id tells the provider's own offer from the
    // others. The search goes through the pages, since that offer needn't be on the first.
    const profile = find(PvUserProfileController);
    await profile.getProviderInfo();
    return findInPages(
      (page) => ask(this.repo.getProviderOfferList(postId, page), pageOf(ProviderOfferData).read),
      ({ providerId }) => providerId === profile.providerInfo?.id,
    );
  }
}

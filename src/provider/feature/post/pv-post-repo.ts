/*
 * Names the server's addresses for job posts and offers, and returns the raw answers for
 * `PvPostController` to read and judge.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { path, withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';

export type PostStatus = 'new_request' | 'placed_offer';

export class PvPostRepo {
  private readonly apiClient = find(PvApiClient);

  /**
   * `offset` receives the page that `PagedList` asks for, unchanged; it isn't multiplied by
   * `limit`.
   */
  getCustomerPostList(offset: number, limit: number, status: PostStatus) {
    return this.apiClient.getData(withQuery('/api/v1/provider/post', { status, offset, limit }));
  }

  getPostDetails(postId: string) {
    return this.apiClient.getData(path`/api/v1/provider/post/details/${postId}`);
  }

  getProviderOfferList(post_id: string, offset: number) {
    return this.apiClient.getData(withQuery('/api/v1/provider/post/bid', { post_id, limit: 30, offset }));
  }

  /**
   * Same address as the list of offers; the method decides between reading and bidding.
   */
  bidCustomPost(body: { post_id: string; offered_price: string; provider_note: string }) {
    return this.apiClient.postData('/api/v1/provider/post/bid', body);
  }

  /**
   * Rejects the post, although the address is the one that lists posts when read.
   */
  rejectCustomerPost(post_id: string) {
    return this.apiClient.postData('/api/v1/provider/post', { post_id });
  }

  withdrawBidRequest(post_id: string) {
    return this.apiClient.postData('/api/v1/provider/post/bid/withdraw', { post_id });
  }
}

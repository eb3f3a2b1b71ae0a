import { observableRef } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { withQuery } from '#/shared/api/path';
import { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { news } from '#/shared/realtime/news';
import { one, record } from '#/shared/records/record';
import type { Service } from '#/shared/service/service-model';
import { find } from '#/ui/registry';

const BidAnswer = record({ postBid: one(ProviderOfferData) });

/** What a customer asks providers for, and what they offer. */
export class CreatePostController {
  @observableRef accessor selectedService: Service | undefined;

  private readonly apiClient = find(ApiClient);

  updateSelectedService(service: Service | undefined) {
    this.selectedService = service;
  }

  /** Shows a new offer at once. False when it couldn't be had. */
  async providerBidDetailsForNotification(postId: string, providerId: string) {
    const answer = await this.apiClient.getData(
      withQuery('/api/v1/customer/post/bid/details', { post_id: postId, provider_id: providerId }),
    );
    if (!succeeded(answer)) return false;
    const { postBid } = BidAnswer.fromJson(answer.content);
    // An offer that was withdrawn meanwhile is no news.
    if (!postBid) return true;
    const { openProviderBid } = await import('./provider-bidding-notification-dialog');
    openProviderBid(postBid, postId);
    return true;
  }

  async updatePostStatus(postId: string, providerId: string, status: 'deny') {
    const answer = await this.apiClient.postData('/api/v1/customer/post/bid/update-status', {
      _method: 'put',
      post_id: postId,
      provider_id: providerId,
      status,
    });
    if (!succeeded(answer)) ApiChecker.checkApi(answer);
    news.tell('post', {});
  }
}

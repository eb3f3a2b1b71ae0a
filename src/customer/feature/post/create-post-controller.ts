import { observableRef } from 'mobx';

import { ApiChecker } from '#/customer/api/api-checker';
import { ApiClient } from '#/customer/api/api-client';
import type { Service } from '#/customer/feature/service/service-model';
import { news } from '#/customer/helper/news';
import { succeeded } from '#/shared/api/answer';
import { withQuery } from '#/shared/api/path';
import { one, record } from '#/shared/records/record';
import { find, register } from '#/ui/registry';

import { ProviderOfferData } from './provider-offer-model';

const BidAnswer = record({ postBid: one(ProviderOfferData) });

/** What a customer asks providers for, and what they offer. */
export class CreatePostController {
  @observableRef accessor selectedService: Service | undefined;

  constructor(private readonly apiClient: ApiClient) {}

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

register(CreatePostController, () => new CreatePostController(find(ApiClient)));

import { observable, observableRef } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { AddressModel } from '#/shared/address/address-model';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { type PagedList, pageOf } from '#/shared/api/paged-list';
import { path, withQuery } from '#/shared/api/path';
import { news } from '#/shared/news/news';
import { PostDetailsContent } from '#/shared/post/post-model';
import { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { one, record, under } from '#/shared/records/record';
import type { Service } from '#/shared/service/service-model';
import { find } from '#/ui/registry';

const BidAnswer = record({ postBid: one(ProviderOfferData) });

/** What a customer asks providers for, and what they offer. */
export class CreatePostController {
  // What is being written outlives a look at another page.
  @observableRef accessor selectedService: Service | undefined;
  @observable accessor description = '';
  @observableRef accessor additionalInstructions: readonly string[] = [];
  /** While a post is being sent. */
  @observable accessor isCreating = false;

  private readonly apiClient = find(ApiClient);

  updateSelectedService(service: Service | undefined) {
    this.selectedService = service;
  }

  /** Opens the form for a wish. What was written for another one doesn't belong to it. */
  begin(service: Service | undefined) {
    if (service?.id !== this.selectedService?.id) this.resetCreatePostValue();
    this.updateSelectedService(service);
  }

  resetCreatePostValue() {
    this.selectedService = undefined;
    this.description = '';
    this.additionalInstructions = [];
  }

  /** False when the server didn't take it; the customer has been told why, and all is still there. */
  async createCustomPost(schedule: string, address: AddressModel) {
    if (this.isCreating) return false;
    this.isCreating = true;
    const { id = '', categoryId = '', subCategoryId = '' } = this.selectedService ?? {};
    const answer = await this.apiClient.postData('/api/v1/customer/post', {
      service_id: id,
      category_id: categoryId,
      sub_category_id: subCategoryId,
      service_address_id: address.id ?? '',
      service_address: JSON.stringify(AddressModel.toJson(address)),
      service_description: this.description.trim(),
      booking_schedule: schedule,
      additional_instructions: this.additionalInstructions,
    });
    this.isCreating = false;
    if (!succeeded(answer)) {
      ApiChecker.checkApi(answer);
      return false;
    }
    this.resetCreatePostValue();
    news.tell('post', {});
    return true;
  }

  getMyPostList(list: PagedList<PostDetailsContent>) {
    return list.from((page) =>
      ask(
        this.apiClient.getData(`/api/v1/customer/post?limit=10&offset=${page}`),
        pageOf(PostDetailsContent).read,
      ),
    );
  }

  getProvidersOfferList(list: PagedList<ProviderOfferData>, postId: string) {
    return list.from((page) =>
      ask(
        this.apiClient.getData(
          withQuery('/api/v1/customer/post/bid', { post_id: postId, limit: 10, offset: page }),
        ),
        pageOf(ProviderOfferData).read,
        'default_200',
      ),
    );
  }

  getPost(postId: string) {
    return ask(
      this.apiClient.getData(path`/api/v1/customer/post/details/${postId}`),
      under('post_details', PostDetailsContent),
      'default_200',
    );
  }

  /** Null once the provider has withdrawn it. */
  getBid(postId: string, providerId: string) {
    return ask(
      this.apiClient.getData(
        withQuery('/api/v1/customer/post/bid/details', { post_id: postId, provider_id: providerId }),
      ),
      (content) => BidAnswer.fromJson(content).postBid ?? null,
    );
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
    if (!succeeded(answer)) {
      ApiChecker.checkApi(answer);
      return false;
    }
    news.tell('post', {});
    return true;
  }
}

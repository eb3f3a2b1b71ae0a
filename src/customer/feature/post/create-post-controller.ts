import { ApiClient } from '#/customer/api/api-client';
import { hasContact } from '#/customer/feature/checkout/booking-address';
import { AddressModel } from '#/shared/address/address-model';
import { Answer, succeeded } from '#/shared/api/answer';
import { ask, ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { type EntryWays, NewEntry } from '#/shared/api/new-entry';
import { type PagedList, pageOf } from '#/shared/api/paged-list';
import { path, withQuery } from '#/shared/api/path';
import { PostDetailsContent } from '#/shared/post/post-model';
import { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { one, record, under } from '#/shared/records/record';
import { readWallClock } from '#/shared/time/read';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { PostForm } from './post-form';

const BidAnswer = record({ postBid: one(ProviderOfferData) });

/** The customer's job posts, and the providers' offers for them. */
export class CreatePostController {
  private readonly apiClient = find(ApiClient);

  /** Returns a `NewEntry`, which keeps a form from creating its job post twice. */
  private newPost(form: PostForm, earlier: Wish | undefined) {
    const ways: EntryWays<PostDetailsContent, Wish> = {
      // The server can't change job posts, so a corrected version becomes a second one.
      send: (arrived, wish) => {
        if (arrived && saysSame(arrived, withoutAsapTime(wish, form)))
          return Promise.resolve(new Answer(200, {}));
        form.isSecond = arrived !== undefined;
        return this.apiClient.postData('/api/v1/customer/post', wish.body);
      },
      list: async () => {
        const newest = await this.askForPosts(1);
        return newest instanceof ReadFailure ? newest : newest.data;
      },
      isSame: (post, wish) => !post.isBooked && saysSame(post, wish),
    };
    return new NewEntry(ways, earlier);
  }

  /**
   * Sends a job post to all providers. Returns false if the server refuses it, after telling the customer
   * why.
   */
  createCustomPost(form: PostForm, address: AddressModel, earlier?: PostForm) {
    const before = earlier && withoutAsapTime(wishOf(earlier, earlier.visit.address), earlier);
    const entry = (form.entry ??= this.newPost(form, before));
    return change(entry.send(wishOf(form, address)), {
      about: { post: {} },
      isDone: entry.hasArrived,
      doneText: () => (form.isSecond ? t('earlier_post_stands_too') : undefined),
    });
  }

  private askForPosts(page: number) {
    const address = `/api/v1/customer/post?limit=10&offset=${page}`;
    return ask(this.apiClient.getData(address), pageOf(PostDetailsContent).read);
  }

  getMyPostList(list: PagedList<PostDetailsContent>) {
    return list.from((page) => this.askForPosts(page));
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

  /** Loads a provider's offer. Returns null if the provider has withdrawn it. */
  getBid(postId: string, providerId: string) {
    return ask(
      this.apiClient.getData(
        withQuery('/api/v1/customer/post/bid/details', { post_id: postId, provider_id: providerId }),
      ),
      (content) => BidAnswer.fromJson(content).postBid ?? null,
    );
  }

  /** Loads a new offer and shows it in a dialog. Returns false if it can't be loaded. */
  async providerBidDetailsForNotification(postId: string, providerId: string) {
    const answer = await this.apiClient.getData(
      withQuery('/api/v1/customer/post/bid/details', { post_id: postId, provider_id: providerId }),
    );
    if (!succeeded(answer)) return false;
    const { postBid } = BidAnswer.fromJson(answer.content);
    // If the provider has already withdrawn the offer, there is nothing to show.
    if (!postBid) return true;
    const { openProviderBid } = await import('./provider-bidding-notification-dialog');
    openProviderBid(postBid, postId);
    return true;
  }

  updatePostStatus(postId: string, providerId: string, status: 'deny') {
    const body = { _method: 'put', post_id: postId, provider_id: providerId, status };
    return change(this.apiClient.postData('/api/v1/customer/post/bid/update-status', body), {
      about: { post: {} },
      isDone: () =>
        whether(this.getBid(postId, providerId), (bid) => bid === null || bid.status === 'denied'),
      lateText: t('crm_offer_declined'),
    });
  }
}

const wishOf = (form: PostForm, address: AddressModel) => {
  const { service = {}, description, instructions, schedule } = form;
  const body = {
    service_id: service.id ?? '',
    category_id: service.categoryId ?? '',
    sub_category_id: service.subCategoryId ?? '',
    service_address_id: address.id ?? '',
    service_address: JSON.stringify(AddressModel.toJson(address)),
    service_description: description.trim(),
    // "As soon as possible" is sent as two minutes from now.
    booking_schedule: schedule.scheduleText ?? '',
    additional_instructions: instructions,
  };
  return { body, address };
};
type Wish = ReturnType<typeof wishOf>;
export type NewPost = NewEntry<PostDetailsContent, Wish>;

/**
 * Removes the time of an "as soon as possible" job post before it is compared with those on the server. Each
 * request contains a different time, so the same post would seem to be another one.
 */
const withoutAsapTime = ({ body, address }: Wish, { schedule }: PostForm): Wish => ({
  address,
  body: { ...body, booking_schedule: schedule.scheduleTime === 'asap' ? '' : body.booking_schedule },
});

function saysSame(post: PostDetailsContent, { body, address }: Wish) {
  const { serviceAddress = address, additionInstructions = [] } = post;
  const time = readWallClock(body.booking_schedule);
  const doorOf = ({ address: line, house, street, floor }: AddressModel) =>
    [line, house, street, floor].join('\n');
  // The address of an old job post may have no contact person.
  const isSameContact =
    !hasContact(serviceAddress) || serviceAddress.contactPersonNumber === address.contactPersonNumber;
  return (
    post.serviceId === body.service_id &&
    post.serviceDescription === body.service_description &&
    additionInstructions.map(({ details }) => details).join('\n') ===
      body.additional_instructions.join('\n') &&
    doorOf(serviceAddress) === doorOf(address) &&
    isSameContact &&
    (!time || readWallClock(post.bookingSchedule)?.getTime() === time.getTime())
  );
}

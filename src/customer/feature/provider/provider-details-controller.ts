/*
 * Loads a provider's details, its reviews and the customer's earlier bookings with it, each with a
 * load state of its own. Details and reviews come from the same request method, the reviews page
 * by page. The details load tells a provider that is gone, which gives null, from a request that
 * failed, so that screens can show an empty page for the one and an error for the other.
 */
import { configuration } from '#/customer/api/configuration';
import { EasyReBooking } from '#/customer/feature/booking/easy-re-booking-model';
import { ask, ReadFailure } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { ProviderData } from '#/shared/provider/provider-model';
import { many, type Of, one, record, text, under } from '#/shared/records/record';
import { ReviewList } from '#/shared/review/review-list';
import { Rating } from '#/shared/review/review-model';
import { Service } from '#/shared/service/service-model';
import { morvaneSession } from '#/shared/session/session';
import { waitForConfiguration } from '#/shared/side/side';
import { find } from '#/ui/registry';

import { ProviderBookingRepo } from './provider-booking-repo';

const SubCategories = record({ id: text, name: text, services: many(Service) });

const ProviderDetailsContent = record({
  provider: one(ProviderData),
  subCategories: many(SubCategories),
  rating: one(Rating),
});
export type ProviderDetailsContent = Of<typeof ProviderDetailsContent>;

/** A sub-category with the services that the provider offers in it. */
export interface CategoryModelItem {
  readonly id: string;
  readonly title: string;
  readonly serviceList: readonly Service[];
}

/**
 * A provider's services and reviews. Each page has its own instance, since several may be open on top of each
 * other.
 */
export class ProviderDetailsController {
  /** Null if the provider doesn't exist or was deleted. */
  readonly details = new Load<ProviderDetailsContent | null>();
  readonly reviews = new ReviewList();
  /** The customer's earlier bookings with this provider. */
  readonly rebookingList = new Load<readonly EasyReBooking[]>();
  private readonly repo = find(ProviderBookingRepo);

  constructor(private readonly id: string) {}

  getProviderDetailsData() {
    return this.details.from(async () => {
      const request = this.repo.getProviderDetails(this.id, 1);
      const details = await ask(request, readDetails);
      // Takes the status from the request already handed to `ask`, instead of sending another.
      const { isOutage, statusCode } = await request;
      // A failed read means "gone" if the server did answer: with 404, or with 200 and no usable
      // provider. A status of 500 or an outage stays a failure.
      const isGone = details instanceof ReadFailure && !isOutage && [200, 404].includes(statusCode);
      return isGone ? null : details;
    });
  }

  getReviews() {
    return this.reviews.getReviews((page) => this.repo.getProviderDetails(this.id, page));
  }

  async getRebookingListForProvider() {
    // Guests have no earlier bookings to ask for, so `rebookingList` is left untouched.
    if (!morvaneSession.isLoggedIn) return;
    await this.rebookingList.from(async () => {
      // Has to come before `configuration()` is read, since the flag there decides whether a
      // request is sent. If the feature is off, the list loads as empty.
      await waitForConfiguration();
      return configuration().isRebookingFeatureEnabled
        ? ask(this.repo.getRebookingListForProvider(this.id), under('data', many(EasyReBooking)))
        : [];
    });
  }

  /**
   * Empty until the details are loaded. Sub-categories without services are dropped: of three with
   * 3, 0 and 1 services, two remain.
   */
  get categoryItemList(): readonly CategoryModelItem[] {
    return (this.details.value?.subCategories ?? [])
      .map(({ id = '', name = '', services = [] }) => ({ id, title: name, serviceList: services }))
      .filter(({ serviceList }) => serviceList.length > 0);
  }
}

/**
 * Refuses an answer without a provider by returning undefined, even if its other fields could be
 * read.
 */
function readDetails(content: unknown) {
  const details = ProviderDetailsContent.fromJson(content);
  return details.provider ? details : undefined;
}

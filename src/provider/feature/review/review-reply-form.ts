import { observable } from 'mobx';

import { configuration } from '#/provider/api/configuration';
import { Load } from '#/shared/api/load';
import type { Review } from '#/shared/review/review-model';
import { find } from '#/ui/registry';

import { PvReviewController } from './pv-review-controller';

/** The provider's answer to one review. */
export class ReviewReplyForm {
  /** Null when it is gone. */
  readonly review = new Load<Review | null>();
  @observable accessor busy = false;
  @observable private accessor typed: string | undefined;
  private readonly reviews = find(PvReviewController);

  constructor(
    private readonly id: string,
    private readonly serviceId: string,
  ) {}

  /** The reply as it was, until something is typed. */
  get text() {
    return this.typed ?? this.review.value?.reviewReply?.reply ?? '';
  }

  set text(typed: string) {
    this.typed = typed;
  }

  get isAllowed() {
    return configuration().providerCanReplyReview !== false && this.review.value?.isActive !== false;
  }

  load() {
    return this.review.from((preview) => {
      const known = this.reviews.known(this.id);
      if (known) preview(known);
      return this.reviews.getReview(this.id, this.serviceId);
    });
  }

  /** False when the server didn't take it; the provider has been told, and the text stays. */
  async send() {
    this.busy = true;
    const reply = this.text.trim();
    const isDone = await this.reviews.replyReview(this.id, reply);
    this.busy = false;
    const { value } = this.review;
    if (isDone && value) this.review.set({ ...value, reviewReply: { ...value.reviewReply, reply } });
    return isDone;
  }
}

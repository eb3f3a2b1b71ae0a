import { observableRef } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { PagedList } from '#/shared/api/paged-list';

import { type Rating, readRating, readReviews, type Review } from './review-model';

/** The reviews of a service or a provider, page by page, with the figures of all of them. */
export class ReviewList extends PagedList<Review> {
  @observableRef accessor rating: Rating | undefined;

  /** Whether there are figures to show. */
  get isRated() {
    return Boolean(this.items?.length || this.rating?.ratingCount);
  }

  /** `request` gives the answer for a page. */
  getReviews(request: (page: number) => Promise<Answer>) {
    return this.from((page) =>
      ask(
        request(page),
        (content) => {
          this.rating = readRating(content) ?? this.rating;
          return readReviews(content);
        },
        'default_200',
      ),
    );
  }
}

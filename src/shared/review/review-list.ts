import { observableRef } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { PagedList } from '#/shared/api/paged-list';

import { type Rating, readRating, readReviews, type Review } from './review-model';

/** Reviews of a service or a provider, loaded page by page, and a summary of all ratings. */
export class ReviewList extends PagedList<Review> {
  @observableRef accessor rating: Rating | undefined;

  get isRated() {
    return Boolean(this.items?.length || this.rating?.ratingCount);
  }

  /** Loads the reviews. `request` asks the server for one page of them. */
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

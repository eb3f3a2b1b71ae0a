import { expect, test, vi } from 'vitest';

import { providerApp } from '#/test-app';

import { PvReviewController } from './pv-review-controller';
import { ReviewReplyForm } from './review-reply-form';

const reply = '/api/v1/provider/review-reply';

test('a reply stays typed until the server has it, and then shows wherever the review does', async () => {
  const { find, backend, last } = await providerApp();
  const { reviews } = find(PvReviewController);
  await find(PvReviewController).getProviderReview();
  const review = reviews.items?.find(({ reviewReply }) => !reviewReply);
  const form = new ReviewReplyForm(review?.id ?? '', review?.serviceId ?? '');
  await form.load();
  form.text = ' ধন্যবাদ ';
  backend.refuseNext(reply);
  expect(await form.send()).toBe(false);
  expect(form.text).toBe(' ধন্যবাদ ');
  expect(await form.send()).toBe(true);
  expect(last(reply)?.body).toEqual({ review_id: review?.id, reply_content: 'ধন্যবাদ' });
  expect(form.review.value?.reviewReply?.reply).toBe('ধন্যবাদ');
  await vi.waitFor(() =>
    expect(reviews.items?.find(({ id }) => id === review?.id)?.reviewReply?.reply).toBe('ধন্যবাদ'),
  );
});

test.each([
  [{}, 1, true],
  [{ provider_can_reply_review: 0 }, 1, false],
  [{}, 0, false],
])('with %o and a review whose state is %d a reply may be written: %s', async (settings, is_active, may) => {
  const { find, backend } = await providerApp({ settings });
  const reviews = find(PvReviewController);
  await reviews.getProviderReview();
  const { id = '', serviceId = '' } = reviews.reviews.items?.[0] ?? {};
  Object.assign(backend.state.reviews.get(id) ?? {}, { is_active });
  const form = new ReviewReplyForm(id, serviceId);
  await form.load();
  expect(form.isAllowed).toBe(may);
});

test('a link finds a review behind hundreds of newer ones', async () => {
  const { find, backend } = await providerApp();
  const reviews = find(PvReviewController);
  await reviews.getProviderReview();
  const { id = '', serviceId = '' } = reviews.reviews.items?.[0] ?? {};
  reviews.reviews.clear();
  const old = backend.state.reviews.get(id);
  if (!old) throw new Error('No reviews');
  for (let count = 0; count < 200; count++)
    backend.state.reviews.add({ ...old, id: `newer ${count}`, created_at: '2031-01-01T00:00:00.000000Z' });
  expect(await reviews.getReview(id, serviceId)).toMatchObject({ id });
  expect(await reviews.getReview('gone', serviceId)).toBeNull();
});

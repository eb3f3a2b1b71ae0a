/*
 * Runs the provider app against a test backend to check how replies are saved, when they are
 * allowed, and how a single review is found. Each test loads the provider's reviews first, because
 * the ids it works with come from that list.
 */
import { expect, test } from 'vitest';

import { loseAnswer, providerApp } from '#/test-app';

import { at } from '../../../../backend/clock';
import { PvReviewController, ReviewReplyForm } from './pv-review-controller';

const reply = '/api/v1/provider/review-reply';

test('a reply is there once the server has it, also when its answer is lost', async () => {
  const { find, backend, last } = await providerApp();
  const reviews = find(PvReviewController);
  await reviews.getProviderReview();
  // Take a review without a reply, so that the text read at the end can only come from this test.
  const { id = '', serviceId = '' } = reviews.reviews.items?.find(({ reviewReply }) => !reviewReply) ?? {};
  const begin = async () => {
    const form = await reviews.begin(id, serviceId);
    if (!(form instanceof ReviewReplyForm)) throw new Error('The review is gone');
    return form;
  };
  const form = await begin();
  // The spaces around the word show that the reply is trimmed: the body expected below has none.
  form.write({ reply: ' ধন্যবাদ ' });
  backend.refuseNext(reply);
  expect(await reviews.replyReview(form)).toBe(false);
  loseAnswer(reply);
  expect(await reviews.replyReview(form)).toBe(true);
  expect(last(reply)?.body).toEqual({ review_id: id, reply_content: 'ধন্যবাদ' });
  expect((await begin()).values.reply).toBe('ধন্যবাদ');
});

// Each row holds the settings, the state of the review and the expected result. Either of the two
// is enough to forbid a reply.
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
  expect(await reviews.begin(id, serviceId)).toMatchObject({ isAllowed: may });
});

test('a link finds a review behind hundreds of newer ones', async () => {
  const { find, backend } = await providerApp();
  const reviews = find(PvReviewController);
  await reviews.getProviderReview();
  const { id = '', serviceId = '' } = reviews.reviews.items?.[0] ?? {};
  // Empty the list, so that it can't supply the review.
  reviews.reviews.clear();
  const old = backend.state.reviews.get(id);
  if (!old) throw new Error('No reviews');
  for (let count = 0; count < 200; count++)
    backend.state.reviews.add({ ...old, id: `newer ${count}`, created_at: at(Date.now()) });
  expect(await reviews.getReview(id, serviceId)).toMatchObject({ id });
  expect(await reviews.getReview('gone', serviceId)).toBeNull();
});

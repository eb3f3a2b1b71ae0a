/*
 * Follows one offer through a failed request, a lost answer and a restart of the app, and checks
 * that the backend ends up with a single copy.
 */
import { expect, test } from 'vitest';

import { network } from '#/platform/network';
import { ConversationController } from '#/shared/chat/conversation-controller';
import { providerApp } from '#/test-app';

import { OfferForms } from './offer-form';

test('an offer without an answer is sent again only if it has not arrived', async () => {
  const { backend, find } = await providerApp();
  const channelId = backend.state.offers.all()[0]?.channel_id ?? '';
  const conversation = find(ConversationController).conversation(channelId);
  await conversation.refresh();
  const offers = find(OfferForms);
  const form = offers.of(channelId);
  form.title = 'Tank cleaning';
  for (const line of form.lines.all) {
    line.name = 'Tank';
    // 1200 in Bengali digits; the stored total below must be the number 1200.
    line.typedPrice = '১২০০';
  }
  const count = () => backend.state.offers.all().length;
  const before = count();

  backend.failNext('/api/v1/provider/chat/offer');
  expect(await offers.send(conversation)).toBe(false);
  expect(count()).toBe(before);

  const { fetch } = network;
  // Lets the request reach the backend and then throws the answer away, so the offer has arrived
  // but the app can't know it.
  network.fetch = async (request) => {
    const answer = await fetch(request);
    if (request.url.endsWith('/chat/offer')) throw new TypeError('Lost');
    return answer;
  };
  expect(await offers.send(conversation)).toBe(false);
  network.fetch = fetch;
  expect(offers.of(channelId)).toBe(form);
  // The app may end before anybody tries again.
  offers.dispose();
  // Stands for the app after a restart: a new object must find the unsent draft again.
  const later = new OfferForms();
  expect(later.of(channelId).toJson()).toEqual(form.toJson());

  // Whoever closes the sheet meanwhile, and opens it again, finds it under way.
  expect(await Promise.all([later.send(conversation), later.send(conversation)])).toEqual([true, false]);
  // One more than at the start, although the offer was sent again after the lost answer.
  expect(count()).toBe(before + 1);
  expect(backend.state.offers.all().at(-1)).toMatchObject({ title: 'Tank cleaning', total: 1200 });
  // Once the offer has gone out, the draft is gone too, and the next form starts empty.
  expect(new OfferForms().of(channelId).title).toBe('');
});

import { expect, test } from 'vitest';

import { savedAddress } from '#/shared/address/saved-address';
import { PagedList } from '#/shared/api/paged-list';
import type { PostDetailsContent } from '#/shared/post/post-model';
import type { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { Service } from '#/shared/service/service-model';
import { customerApp } from '#/test-app';
import { find } from '#/ui/registry';

import { CreatePostController } from './create-post-controller';

test('a wish is posted once, and stays in the form until the server has it', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const posts = find(CreatePostController);
  const list = new PagedList<PostDetailsContent>();
  await posts.getMyPostList(list);
  const before = list.total;
  const [service] = backend.state.services.all();
  posts.updateSelectedService(Service.fromJson(service));
  posts.description = 'দুই তলা বাসা';
  posts.additionalInstructions = ['লিফট নেই'];

  const address = savedAddress.read() ?? {};
  backend.refuseNext('/api/v1/customer/post', { status: 500 });
  expect(await posts.createCustomPost('2027-01-02 10:00:00', address)).toBe(false);
  expect(posts.description).toBe('দুই তলা বাসা');

  const sent = posts.createCustomPost('2027-01-02 10:00:00', address);
  expect(await posts.createCustomPost('2027-01-02 10:00:00', address)).toBe(false);
  expect(await sent).toBe(true);
  expect(posts.description).toBe('');
  await posts.getMyPostList(list);
  expect(list.total).toBe(before + 1);
  expect(
    list.items?.some(({ additionInstructions }) => additionInstructions?.[0]?.details === 'লিফট নেই'),
  ).toBe(true);
});

test('a declined offer is gone, and a refused no changes nothing', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const posts = find(CreatePostController);
  const list = new PagedList<PostDetailsContent>();
  await posts.getMyPostList(list);
  const postId = list.items?.find(({ bidsCount = 0, isBooked }) => bidsCount > 1 && !isBooked)?.id ?? '';
  const offers = new PagedList<ProviderOfferData>();
  await posts.getProvidersOfferList(offers, postId);
  const [first] = offers.items ?? [];

  backend.refuseNext('/api/v1/customer/post/bid/update-status', { status: 500 });
  expect(await posts.updatePostStatus(postId, first?.providerId ?? '', 'deny')).toBe(false);
  expect(await posts.updatePostStatus(postId, first?.providerId ?? '', 'deny')).toBe(true);
  await offers.refresh();
  expect(offers.items?.map(({ id }) => id)).not.toContain(first?.id);
});

test('what was written for one service doesn’t stand in the form for another', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const posts = find(CreatePostController);
  const [first, second] = backend.state.services.all().map((service) => Service.fromJson(service));
  posts.begin(first);
  posts.description = 'দুই তলা বাসা';
  posts.begin(first);
  expect(posts.description).toBe('দুই তলা বাসা');
  posts.begin(second);
  expect([posts.selectedService?.id, posts.description]).toEqual([second?.id, '']);
});

/*
 * Runs `CreatePostController` and `PostForm` against the test backend, mostly with requests that
 * fail or whose answers get lost. The tests check that one wish makes one post however often it is
 * sent, while a changed wish makes another. They also follow the address of a restored form and
 * the declining of an offer. Each test starts its own app with `customerApp`, and takes the
 * controllers from the registry only after that.
 */
import { expect, test } from 'vitest';

import { LocationController } from '#/customer/feature/location/location-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { PagedList } from '#/shared/api/paged-list';
import type { PostDetailsContent } from '#/shared/post/post-model';
import type { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { customerApp, loseAnswer, told } from '#/test-app';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CreatePostController } from './create-post-controller';
import { PostForm } from './post-form';

// The first case leaves the address book alone. The second adds an entry with an empty contact,
// because the comparison of posts treats an address without a contact person differently.
test.each([
  ['a place from the map', undefined],
  ['an entry of the address book that names nobody', { contactPersonName: '', contactPersonNumber: '' }],
])('a wish for %s is posted once, though its answer is lost', async (_, entry) => {
  const { backend } = await customerApp({ as: 'customer' });
  if (entry) await find(LocationController).addAddress({ ...savedAddress.read(), house: '12', ...entry });
  const posts = find(CreatePostController);
  const list = new PagedList<PostDetailsContent>();
  await posts.getMyPostList(list);
  const before = list.total;
  const form = new PostForm(find(LocationController).forCart);
  const [service] = backend.state.services.all();
  form.restore({ service, description: 'দুই তলা বাসা', instructions: ['লিফট নেই'] });

  const address = savedAddress.read() ?? {};
  // This try is refused outright, so the one new post counted at the end has to come from the next
  // try.
  backend.refuseNext('/api/v1/customer/post', { status: 500 });
  expect(await posts.createCustomPost(form, address)).toBe(false);
  loseAnswer('/api/v1/customer/post');
  // The answer is lost but the post exists, so the result has to be true. The third call reuses
  // `form.entry` with an unchanged wish and must not post again.
  expect(await posts.createCustomPost(form, address)).toBe(true);
  expect(await posts.createCustomPost(form, address), 'tapped again').toBe(true);
  await posts.getMyPostList(list);
  // Three calls, one more post: a total of 5 before would have to be 6 now.
  expect(list.total).toBe(before + 1);
  expect(
    list.items?.some(({ additionInstructions }) => additionInstructions?.[0]?.details === 'লিফট নেই'),
  ).toBe(true);
});

test('what was changed after an unheard try is another wish, and the customer reads that both stand', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const posts = find(CreatePostController);
  const form = new PostForm(find(LocationController).forCart);
  const [service] = backend.state.services.all();
  form.restore({ service, description: 'দুই তলা বাসা' });
  const address = savedAddress.read() ?? {};
  // Reads the backend's own records instead of the customer's list. The description is the same in
  // all versions, so it finds each of them.
  const own = () => backend.state.posts.all((post) => post.service_description === 'দুই তলা বাসা');

  loseAnswer('/api/v1/customer/post');
  expect(await posts.createCustomPost(form, address)).toBe(true);
  const tomorrow = new Date(Date.now() + 86_400_000);
  form.schedule.scheduleTime = tomorrow;
  form.instructions = ['লিফট নেই'];
  loseAnswer('/api/v1/customer/post');
  expect(await posts.createCustomPost(form, address)).toBe(true);
  // The first post has no instructions and the second has one, which shows that the change made a
  // new post and left the old one as it was.
  expect(own().map(({ instructions }) => instructions.length)).toEqual([0, 1]);
  expect(told()).toBe(t('earlier_post_stands_too'));
  // The time of an 'asap' wish is left out of the comparison. It therefore matches the second
  // post, which was made for tomorrow, and the count stays at two.
  form.schedule.scheduleTime = 'asap';
  expect(await posts.createCustomPost(form, address), 'at any time').toBe(true);
  expect(own()).toHaveLength(2);
  // Only the contact person differs. A different phone number is enough to make it another wish,
  // so a third post follows.
  const other = { ...address, contactPersonName: 'মা', contactPersonNumber: '+8801911000009' };
  expect(await posts.createCustomPost(form, other), 'with somebody else there').toBe(true);
  expect(own().at(-1)?.address?.contact_person_name).toBe('মা');
});

test('a wish for a mother’s flat goes there also when the app has started anew, and no booking does', async () => {
  await customerApp({ as: 'customer' });
  const home = savedAddress.read();
  const form = new PostForm(find(LocationController).forCart);
  form.description = 'দুই তলা বাসা';
  const locations = find(LocationController);
  locations.selectedAddress = { ...home, address: 'মায়ের বাসা' };
  // Has to be read while the mother's address is still selected, as the next line clears the
  // selection.
  const { written } = form;
  locations.selectedAddress = undefined;
  const restored = new PostForm(find(LocationController).forCart);
  // The round trip through JSON gives the form what it would get from stored text, without shared
  // objects.
  restored.restore(JSON.parse(JSON.stringify(written)) as typeof written);
  // Restoring fills the form only. The selection of the whole app stays empty, so the address
  // can't slip into a booking.
  expect([restored.visit.address.address, locations.selectedAddress]).toEqual(['মায়ের বাসা', undefined]);

  // When the address book loads again, it sets an equal address, which must not replace the restored one.
  locations.selectedAddress = { ...home };
  expect(restored.visit.address.address).toBe('মায়ের বাসা');
  // From here on the form follows the selection again. The same address that was ignored above now
  // replaces the restored one.
  restored.takeRestoredAddress();
  locations.selectedAddress = home;
  expect(restored.visit.address.address).toBe(home?.address);
});

test('a declined offer is gone, and a refused no changes nothing', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const posts = find(CreatePostController);
  const list = new PagedList<PostDetailsContent>();
  await posts.getMyPostList(list);
  // Needs an open post with at least two offers, so that the list still has something in it after
  // one is declined.
  const postId = list.items?.find(({ bidsCount = 0, isBooked }) => bidsCount > 1 && !isBooked)?.id ?? '';
  const offers = new PagedList<ProviderOfferData>();
  await posts.getProvidersOfferList(offers, postId);
  const [first] = offers.items ?? [];

  backend.refuseNext('/api/v1/customer/post/bid/update-status', { status: 500 });
  expect(await posts.updatePostStatus(postId, first?.providerId ?? '', 'deny')).toBe(false);
  expect(await posts.updatePostStatus(postId, first?.providerId ?? '', 'deny')).toBe(true);
  // The list still holds what it loaded before the decline, so it has to be loaded again.
  await offers.refresh();
  expect(offers.items?.map(({ id }) => id)).not.toContain(first?.id);
});

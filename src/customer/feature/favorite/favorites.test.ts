/*
 * Checks that hearts and lists of favourites stay true to the server when answers come late, get
 * lost or are refused. Each test starts the app as a customer with a test backend, sets the
 * favourites straight on the account, and then compares what the controller says with what the
 * backend holds.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { ServiceController } from '#/customer/feature/service/service-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { loseAnswer, loseLine, startApp, told } from '#/test-app';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { MyFavoriteController } from './my-favorite-controller';

// The last test uses fake timers, and they must not leak into another test, even if it fails
// halfway.
afterEach(() => {
  vi.useRealTimers();
});

test('the newest word on a heart wins: a tap here, or an answer that was asked for later', async () => {
  const { backend, session } = await startApp({ as: 'customer' });
  savedAddress.write({ zoneId: backend.state.zones.all()[0]?.id });
  const account = backend.accountOf(session.token ?? '');
  const services = find(ServiceController);
  const { services: favorites } = find(MyFavoriteController);
  const first = () => services.allServiceList.items?.[0] ?? {};
  if (account) account.favourite_services = [];
  await services.getAllServiceList();

  // Holds back a list that was asked for before the tap and releases it after. Its older word
  // about the heart must not undo the tap.
  const late = backend.holdNext('/api/v1/customer/service');
  const asked = services.getAllServiceList();
  await favorites.toggle(first());
  late.release();
  await asked;
  expect(favorites.has(first())).toBe(true);

  // Now the list is asked for after the tap, so its word is newer and turns the heart off.
  if (account) account.favourite_services = [];
  await services.getAllServiceList();
  expect(favorites.has(first())).toBe(false);
});

test('what is no favourite any more leaves the list, whoever took its heart away', async () => {
  const { backend, session } = await startApp({ as: 'customer' });
  const account = backend.accountOf(session.token ?? '');
  const ids = backend.state.services.all().map(({ id }) => id);
  if (account) account.favourite_services = ids.slice(0, 12);
  const favorites = find(MyFavoriteController);
  const { favoriteServiceList: services, favoriteProviderList: providers } = favorites;
  await Promise.all([favorites.getFavoriteServiceList(), favorites.getProviderList()]);

  await favorites.services.toggle(services.items?.[0] ?? {});
  // Of 12 favourites the first is removed, and the list must hold the ten ids from the second to
  // the eleventh: the gap is filled, not just closed.
  await vi.waitFor(() => expect(services.items?.map(({ id }) => id)).toEqual(ids.slice(1, 11)));

  const kept = providers.items?.length;
  const path = '/api/v1/customer/favorite/provider-destroy/*';
  // The HTTP status is 200, but the code isn't one that confirms the removal, so `remove` must
  // return false and the provider must stay in the list.
  backend.refuseNext(path, { status: 200, code: 'default_200' });
  expect(await favorites.providers.remove(providers.items?.[0]?.id ?? '')).toBe(false);
  expect(providers.items?.length).toBe(kept);
});

test('a tap that takes away what became a favourite elsewhere says so', async () => {
  const { backend, session } = await startApp({ as: 'customer' });
  const account = backend.accountOf(session.token ?? '');
  const [service] = backend.state.services.all();
  if (account && service) account.favourite_services = [service.id];
  const { services: favorites } = find(MyFavoriteController);
  // The heart is passed as empty although the account already has the favourite, so the tap
  // removes it and the customer must be told.
  await favorites.toggle({ id: service?.id, isFavorite: false });
  expect([favorites.has({ id: service?.id }), told()]).toEqual([false, t('no_favorite_any_more')]);
});

test('a heart whose answer got lost stands as it was tapped', async () => {
  const { backend, session } = await startApp({ as: 'customer' });
  const account = backend.accountOf(session.token ?? '');
  const [service] = backend.state.services.all();
  if (account) account.favourite_services = [];
  const { services: favorites } = find(MyFavoriteController);
  const heart = { id: service?.id };
  loseAnswer();
  await favorites.toggle(heart);
  // The backend did store the favourite and only the answer was lost, so the heart must stay on.
  expect([favorites.has(heart), account?.favourite_services]).toEqual([true, [service?.id]]);
});

test('a heart of which nobody knows yet is not taken away by another tap', async () => {
  const { backend, session } = await startApp({ as: 'customer' });
  const account = backend.accountOf(session.token ?? '');
  const [service] = backend.state.services.all();
  if (account) account.favourite_services = [];
  const { services: favorites } = find(MyFavoriteController);
  const heart = { id: service?.id };
  vi.useFakeTimers();
  const mend = loseLine();
  const tapped = favorites.toggle(heart);
  await vi.advanceTimersByTimeAsync(12_100);
  await tapped;
  // Taps again while the line is still down. The first tap's result is unknown, so this one must
  // not be taken as a wish to remove the favourite.
  await favorites.toggle(heart);
  mend();
  await favorites.toggle(heart);
  // With the line back, the third tap adds the favourite; only the fourth, made when the state is
  // known, removes it.
  expect([favorites.has(heart), account?.favourite_services]).toEqual([true, [service?.id]]);
  await favorites.toggle(heart);
  expect(account?.favourite_services).toEqual([]);
});

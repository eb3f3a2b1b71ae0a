import { expect, test } from 'vitest';

import { ServiceController } from '#/customer/feature/service/service-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { startApp } from '#/test-app';
import { find } from '#/ui/registry';

import { MyFavoriteController } from './my-favorite-controller';

test('the newest word on a heart wins: a tap here, or an answer that was asked for later', async () => {
  const { backend, session } = await startApp({ as: 'customer' });
  savedAddress.write({ zoneId: backend.state.zones.all()[0]?.id });
  const account = backend.accountOf(session.token ?? '');
  const services = find(ServiceController);
  const { services: favorites } = find(MyFavoriteController);
  const first = () => services.allServiceList.items?.[0] ?? {};
  if (account) account.favourite_services = [];
  await services.getAllServiceList();

  const late = backend.holdNext('/api/v1/customer/service');
  const asked = services.getAllServiceList();
  await favorites.toggle(first().id ?? '');
  late.release();
  await asked;
  expect(favorites.has(first())).toBe(true);

  if (account) account.favourite_services = [];
  await services.getAllServiceList();
  expect(favorites.has(first())).toBe(false);
});

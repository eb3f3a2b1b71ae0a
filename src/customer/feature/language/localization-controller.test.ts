/*
 * Switches a signed-in customer to English and checks the texts, the discarded account data and
 * the request to the server.
 */
import { expect, test } from 'vitest';

import { UserController } from '#/customer/feature/profile/user-controller';
import { pages } from '#/customer/pages';
import { startApp } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { LocalizationController } from './localization-controller';

test('another language reaches the server, and what was said in the old one is forgotten', async () => {
  const { backend } = await startApp({ as: 'customer' });
  navigator.enter({ pages: Object.values(pages), notFound: () => null });
  const user = find(UserController);
  await user.getUserInfo();
  // Empties the log, so that a request found below can only come from after the switch.
  backend.requests.length = 0;

  const controller = find(LocalizationController);
  const english = controller.languages.find(({ languageCode }) => languageCode === 'en');
  if (english) await controller.setLanguage(english);
  expect(t('home')).toBe('Home');
  // `forgetAccount` dropped the old controller, so `find` returns a new one without the old texts.
  expect(find(UserController)).not.toBe(user);
  const told = () => backend.requests.find(({ path }) => path === '/api/v1/customer/change-language');
  // Polled, because `setLanguage` doesn't wait for the server to be told.
  await expect.poll(() => told()?.headers.get('X-localization')).toBe('en');
});

/*
 * Asks the customer to confirm before a favourite service or provider is removed, and removes it
 * through the matching half of the favourites controller. The swipe rows and the heart buttons in
 * the lists of favourites share this question.
 */
import { Images } from '#/customer/images';
import type { ProviderData } from '#/shared/provider/provider-model';
import type { Service } from '#/shared/service/service-model';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { MyFavoriteController } from './my-favorite-controller';

const questions = {
  service: {
    picture: Images.favoriteService,
    title: 'want_to_remove_service',
    description: 'service_remove_message',
  },
  provider: {
    picture: Images.favoriteProvider,
    title: 'want_to_remove_provider',
    description: 'provider_remove_message',
  },
} as const;

interface Entry {
  service?: Service | undefined;
  /** Used instead of `service` if both are given. */
  provider?: ProviderData | undefined;
}

export function askToRemove({ service, provider }: Entry) {
  const { picture, title, description } = questions[provider ? 'provider' : 'service'];
  const { services, providers } = find(MyFavoriteController);
  // The order matches the choice of question above: a provider wins over a service, so the id and
  // the list it is removed from belong together.
  const { id = '' } = provider ?? service ?? {};
  return confirm({
    picture,
    title: t(title),
    description: t(description),
    yes: t('remove'),
    danger: true,
    // Returns the result of the removal, so the dialog can follow it.
    run: () => (provider ? providers : services).remove(id),
  });
}

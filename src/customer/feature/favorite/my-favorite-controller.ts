import { find } from '#/ui/registry';

import { Favorites } from './favorites';
import { MyFavoriteRepo } from './my-favorite-repo';

export class MyFavoriteController {
  readonly services: Favorites;
  readonly providers: Favorites;

  constructor() {
    const repo = find(MyFavoriteRepo);
    this.services = new Favorites({
      mark: (id) => repo.markService(id),
      marked: ['service_favorite_store_200', 'service_remove_favorite_200'],
      remove: (id) => repo.removeFavoriteService(id),
    });
    this.providers = new Favorites({
      mark: (id) => repo.markProvider(id),
      marked: ['provider_favorite_store_200', 'provider_remove_favorite_200'],
      remove: (id) => repo.removeFavoriteProvider(id),
    });
  }
}

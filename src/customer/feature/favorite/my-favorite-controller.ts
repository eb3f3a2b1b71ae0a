import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { ProviderData } from '#/shared/provider/provider-model';
import { Service } from '#/shared/service/service-model';
import { find } from '#/ui/registry';

import { Favorites } from './favorites';
import { MyFavoriteRepo } from './my-favorite-repo';

/** What the customer likes: the hearts, and the two lists of all that have one. */
export class MyFavoriteController {
  readonly favoriteServiceList = new PagedList<Service>();
  readonly favoriteProviderList = new PagedList<ProviderData>();
  private readonly repo = find(MyFavoriteRepo);

  readonly services = new Favorites({
    mark: (id) => this.repo.markService(id),
    marked: ['service_favorite_store_200', 'service_remove_favorite_200'],
    remove: (id) => this.repo.removeFavoriteService(id),
    onRemoved: (id) => void this.favoriteServiceList.remove(id),
  });
  readonly providers = new Favorites({
    mark: (id) => this.repo.markProvider(id),
    marked: ['provider_favorite_store_200', 'provider_remove_favorite_200'],
    remove: (id) => this.repo.removeFavoriteProvider(id),
    removed: ['default_delete_200'],
    onRemoved: (id) => void this.favoriteProviderList.remove(id),
  });

  getFavoriteServiceList() {
    return this.favoriteServiceList.from((page) =>
      ask(this.repo.getFavoriteServiceList(page), pageOf(Service).read),
    );
  }

  getProviderList() {
    return this.favoriteProviderList.from((page) =>
      ask(this.repo.getFavoriteProviderList(page), pageOf(ProviderData).read),
    );
  }
}

/*
 * Joins the favourites requests to two paged lists and two `Favorites` objects, one pair for
 * services and one for providers. The same page reader feeds the visible list, through `from`, and
 * the lookup by which `Favorites` settles a change whose result is unknown. In the other
 * direction, a change that ends with the entry no longer a favourite calls `onRemoved`, which
 * takes it out of the loaded list without a reload.
 */
import { ask } from '#/shared/api/ask';
import { findInPages, PagedList, pageOf } from '#/shared/api/paged-list';
import { ProviderData } from '#/shared/provider/provider-model';
import { Service } from '#/shared/service/service-model';
import { find } from '#/ui/registry';

import { Favorites } from './favorites';
import { MyFavoriteRepo } from './my-favorite-repo';

/** The customer's favourite services and providers: the state of the heart buttons, and the two lists. */
export class MyFavoriteController {
  readonly favoriteServiceList = new PagedList<Service>();
  readonly favoriteProviderList = new PagedList<ProviderData>();
  private readonly repo = find(MyFavoriteRepo);
  private readonly askForServices = (page: number) =>
    ask(this.repo.getFavoriteServiceList(page), pageOf(Service).read);
  private readonly askForProviders = (page: number) =>
    ask(this.repo.getFavoriteProviderList(page), pageOf(ProviderData).read);

  /**
   * `removed` is left out here, so a removal is judged by the absence of an error, whereas
   * `providers` names the code it expects.
   */
  readonly services = new Favorites({
    mark: (id) => this.repo.markService(id),
    marked: ['service_favorite_store_200', 'service_remove_favorite_200'],
    remove: (id) => this.repo.removeFavoriteService(id),
    find: (id) => findInPages(this.askForServices, (service) => service.id === id),
    onRemoved: (id) => void this.favoriteServiceList.remove(id),
  });
  readonly providers = new Favorites({
    mark: (id) => this.repo.markProvider(id),
    marked: ['provider_favorite_store_200', 'provider_remove_favorite_200'],
    remove: (id) => this.repo.removeFavoriteProvider(id),
    removed: ['default_delete_200'],
    find: (id) => findInPages(this.askForProviders, (provider) => provider.id === id),
    onRemoved: (id) => void this.favoriteProviderList.remove(id),
  });

  getFavoriteServiceList() {
    return this.favoriteServiceList.from(this.askForServices);
  }

  getProviderList() {
    return this.favoriteProviderList.from(this.askForProviders);
  }
}

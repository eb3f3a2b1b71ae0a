/*
 * Draws a titled shelf of provider cards on a coloured background. HomeSection receives the paged
 * list and hands its providers back to the function below, which draws `ordered` in their place if
 * that is given.
 */
import { observer } from 'mobx-react-lite';

import { HomeSection } from '#/customer/feature/home/home-section';
import type { PagedList } from '#/shared/api/paged-list';
import type { ProviderData } from '#/shared/provider/provider-model';
import { Shelf } from '#/ui/lists/shelf';
import { Skeleton } from '#/ui/status/skeleton';

import { MvProviderListCard } from './provider-list-card';

interface ProviderBandProps {
  title: string;
  /**
   * Is given to HomeSection and counted for the link even if `ordered` is present, so `ordered`
   * should hold the same providers in another order.
   */
  list: PagedList<ProviderData>;
  /** Providers of `list` in the order to show. If missing, the server's order is used. */
  ordered?: readonly ProviderData[] | undefined;
  /**
   * Where the link to all providers leads. It is passed on once more than 7 providers are loaded:
   * with 7 the section gets false, with 8 this text.
   */
  seeAll: string;
}

/** Providers in a coloured band, on a wide window. */
export const ProviderBand = observer(function ProviderBand({
  title,
  list,
  ordered,
  seeAll,
}: ProviderBandProps) {
  return (
    <HomeSection
      title={title}
      list={list}
      seeAll={(list.items?.length ?? 0) > 7 && seeAll}
      className="bg-accent/10 mx-4 mt-7 flex-1 rounded-xl pt-3 pb-5"
      placeholder={
        <Shelf>
          {[1, 2, 3].map((each) => (
            <Skeleton key={each} className="h-50.5 w-[375px] rounded-xl" />
          ))}
        </Shelf>
      }
    >
      {(providers) => (
        <Shelf>
          {(ordered ?? providers).map((provider) => (
            <div key={provider.id} className="min-h-50.5 w-[375px]">
              <MvProviderListCard provider={provider} />
            </div>
          ))}
        </Shelf>
      )}
    </HomeSection>
  );
});

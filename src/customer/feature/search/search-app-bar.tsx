import { CartButton } from '#/customer/feature/cart/cart-widget';
import { BackButton } from '#/ui/screen';

import type { AllSearchController } from './all-search-controller';
import { SearchWidget } from './search-widget';

/** Top bar of the result page, with the search field instead of a title. */
export const SearchAppBar = ({ search }: { search: AllSearchController }) => (
  <header className="search-bar bg-card border-line sticky top-0 z-5 border-b pt-(--safe-top)">
    <div className="flex items-center gap-1 px-2 py-2">
      <BackButton />
      <div className="min-w-0 flex-1">
        <SearchWidget search={search} />
      </div>
      <CartButton />
    </div>
  </header>
);

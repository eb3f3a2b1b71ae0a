import { observer } from 'mobx-react-lite';
import { type CSSProperties, type ReactNode, useContext } from 'react';

import { CashOverflowDialog, cashOverflow } from '#/provider/feature/dues/cash-overflow-dialog';
import { pages } from '#/provider/pages';
import { morvaneSession } from '#/shared/session/session';
import { LayerContext } from '#/ui/layer-context';
import { LeadsAway } from '#/ui/leaving';
import { navigator } from '#/ui/navigator';
import { layout } from '#/ui/width';

import { SideMenu } from './feature/bottom-nav/side-menu';

/**
 * Pages without the warning about the provider's debt, because the provider can already pay the debt there or
 * the page needs its whole height.
 */
const withoutCashWarning = [
  pages.businessPlan,
  pages.earnings,
  pages.accountInformation,
  pages.paymentResult,
  pages.chat,
  pages.pickPlace,
  pages.imageList,
  pages.zoomImage,
];

/** Adds the warning about the provider's debt to each page, and in wide windows the side menu. */
export const ProviderFrame = observer(function ProviderFrame({ children }: { children: ReactNode }) {
  const page = useContext(LayerContext);
  const { isLoggedIn } = morvaneSession;
  const mayTell = isLoggedIn && !withoutCashWarning.some((each) => each.in(page?.address ?? ''));
  const overflow = mayTell ? cashOverflow() : undefined;
  // Space after the end of the page, which the warning about the provider's debt would otherwise cover.
  const room = { '--room-below': overflow ? '180px' : '0px' } as CSSProperties;
  return (
    <div className="flex flex-1" style={room}>
      {layout.isDesktop && isLoggedIn && (
        <LeadsAway value>
          <SideMenu />
        </LeadsAway>
      )}
      <div className="desktop:relative flex min-w-0 flex-1 flex-col">{children}</div>
      {overflow && navigator.layers.at(-1) === page && <CashOverflowDialog {...overflow} />}
    </div>
  );
});

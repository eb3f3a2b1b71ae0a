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

/** Where plans and dues are paid, nobody needs to be told to pay. Chats, maps and pictures fill their page to its end. */
const withoutWord = [
  pages.businessPlan,
  pages.earnings,
  pages.accountInformation,
  pages.paymentResult,
  pages.chat,
  pages.pickPlace,
  pages.imageList,
  pages.zoomImage,
];

/** Stands around each page: on a wide window the menu, and wherever it is due a word about the cash in hand. */
export const ProviderFrame = observer(function ProviderFrame({ children }: { children: ReactNode }) {
  const page = useContext(LayerContext);
  const { isLoggedIn } = morvaneSession;
  const mayTell = isLoggedIn && !withoutWord.some((each) => each.in(page?.address ?? ''));
  const overflow = mayTell ? cashOverflow() : undefined;
  // What a page ends with can be scrolled up from below the card.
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

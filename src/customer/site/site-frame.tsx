import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { pages } from '#/customer/pages';
import { Fetched } from '#/ui/fetched';
import { useLayer } from '#/ui/layer';
import { LeadsAway } from '#/ui/leaving';
import { InSite } from '#/ui/screen';
import { layout } from '#/ui/width';

const menuBar = () => import('./web-menu-bar');
const footer = () => import('./footer-view');

/**
 * Frame around each page of the customer's app. On wide windows it adds the menu bar and the footer of a web
 * site.
 */
export const SiteFrame = observer(function SiteFrame({ children }: { children: ReactNode }) {
  const { isDesktop } = layout;
  const { address = '' } = useLayer();
  return (
    <InSite value={isDesktop}>
      <LeadsAway value>
        {isDesktop && (
          <Fetched
            load={menuBar}
            values={{}}
            waiting={<div className="bg-card border-line h-18 shrink-0 border-b" />}
          />
        )}
        <LeadsAway value={false}>{children}</LeadsAway>
        {/* A chat fills the window and has no footer. */}
        {isDesktop && !pages.chat.in(address) && <Fetched load={footer} values={{}} waiting={null} />}
      </LeadsAway>
    </InSite>
  );
});

/*
 * Shows the team as a grid of cards, each with a link to the serviceman's page and a menu to
 * manage him. The list belongs to the controller, and this screen only asks for it again, on
 * refresh and through `useFresh`. Cards and screen are observers, so a change in the list or in
 * one serviceman is drawn without being passed on by hand.
 */
import { UserPlus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { MoreList } from '#/ui/lists/more-list';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { addServiceman, ManageServiceman } from './manage-serviceman';
import { PvServicemanSetupController } from './pv-serviceman-setup-controller';
import { ServicemanFace } from './serviceman-face';
import { nameOf, type ServicemanModel } from './serviceman-model';

export default observer(function ServicemanSetupScreen() {
  const team = find(PvServicemanSetupController);
  // While `items` is missing or empty, there is neither a count below the title nor the wide
  // button; an empty team gets its button from the empty view instead.
  const { items, total } = team.servicemanList;
  useFresh(() => team.getAllServicemanList(), ['team']);
  // The grid classes of the placeholder repeat these numbers and have to change with them. It
  // fills two rows: 4 skeletons on a phone, 8 on a tablet, 12 on a desktop.
  const columns = { phone: 2, tablet: 4, desktop: 6 }[layout.widthClass];
  return (
    <Screen
      cards
      title={t('servicemen')}
      subtitle={Boolean(items?.length) && t('so_many_servicemen', { count: total })}
      onRefresh={() => team.getAllServicemanList()}
      adds={
        items?.length ? (
          <Button wide icon={<UserPlus size={20} aria-hidden />} onClick={addServiceman}>
            {t('add_serviceman')}
          </Button>
        ) : undefined
      }
    >
      <MoreList
        list={team.servicemanList}
        columns={columns}
        gap={12}
        keyOf={({ id }) => id}
        row={(serviceman) => <ServicemanCard serviceman={serviceman} />}
        placeholder={
          <Skeletons
            count={columns * 2}
            className="tablet:grid-cols-4 desktop:grid-cols-6 grid grid-cols-2 gap-3"
          >
            <Skeleton className="h-42 rounded-xl" />
          </Skeletons>
        }
        empty={
          <EmptyView
            picture={Images.serviceManImage}
            title={t('no_serviceman_title')}
            text={t('no_serviceman_subtitle')}
          >
            <Button icon={<UserPlus size={20} aria-hidden />} onClick={addServiceman}>
              {t('add_serviceman')}
            </Button>
          </EmptyView>
        }
      />
    </Screen>
  );
});

/**
 * The menu stands beside the link and not in it, since a link may not contain buttons. `z-1` lifts
 * it above the link that covers the card, so that a tap on the menu doesn't open the page.
 */
const ServicemanCard = observer(function ServicemanCard({ serviceman }: { serviceman: ServicemanModel }) {
  const name = nameOf(serviceman);
  return (
    <article className="card card-link relative flex h-full px-2 py-5">
      <ServicemanFace
        serviceman={serviceman}
        name={
          <PageLink to={pages.serviceman({ id: serviceman.id })} className="card-cover">
            {name}
          </PageLink>
        }
      />
      <ManageServiceman serviceman={serviceman} className="absolute end-0.5 top-0.5 z-1" />
    </article>
  );
});

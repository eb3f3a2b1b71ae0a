/*
 * Shows the active servicemen in a sheet and hands the chosen one to the caller.
 * `chooseServiceman` starts loading the list and opens the sheet, whose result is settled when the
 * layer closes. A tap first goes through `agree`, if there is one, and the sheet stays open when
 * that doesn't succeed. Closing without a serviceman, as for adding or unassigning, gives the
 * caller no choice.
 */
import { Check, Plus, UserMinus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { ask } from '#/shared/api/ask';
import { type Outcome, whenDone } from '#/shared/api/change';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';

import { PvBusinessSubscriptionController } from '../subscription/pv-business-subscription-controller';
import { PvServicemanRepo } from './pv-serviceman-repo';
import { ServicemanFace } from './serviceman-face';
import { ServicemanModel } from './serviceman-model';

interface Choice {
  /** Id of the serviceman who has the job now. */
  current: string | undefined;
  /**
   * Handles the user's choice, for example asks for confirmation and saves it. The list closes when the
   * result is true.
   */
  agree?: (serviceman: ServicemanModel) => Promise<Outcome>;
  /** Removes the current serviceman from the job. Absent if the job always needs one. */
  onNobody?: () => unknown;
}

/** Shows the active servicemen, and resolves to the chosen one. */
export function chooseServiceman(choice: Choice) {
  // Each call has its own list, so the sheet starts with freshly loaded servicemen.
  const list = new PagedList<ServicemanModel>();
  const { read } = pageOf(ServicemanModel);
  // Not awaited, so that the sheet opens at once and shows its placeholder while the first page
  // loads.
  void list.from((page) => ask(find(PvServicemanRepo).getAllServicemanData(page, 'active'), read));
  const sheet = <AssignServicemanScreen list={list} {...choice} />;
  return navigator.sheet<ServicemanModel>(sheet, { title: t('who_does_the_job'), width: 960 }).result;
}

const AssignServicemanScreen = observer(function AssignServicemanScreen({
  list,
  current,
  agree,
  onNobody,
}: Choice & { list: PagedList<ServicemanModel> }) {
  const layer = useLayer<ServicemanModel>();
  const [, run] = useRun();
  // Without `agree`, the fallback `true` closes the sheet right away with the chosen serviceman.
  const choose = (serviceman: ServicemanModel) =>
    whenDone(agree?.(serviceman) ?? true, () => layer.close(serviceman));
  const add = () => {
    // Stop before closing if the plan doesn't allow changes, so that the list stays open.
    if (!find(PvBusinessSubscriptionController).openTrialEndBottomSheet()) return;
    // Close the sheet before opening the page, so that it isn't left behind.
    layer.close();
    navigator.to(pages.addServiceman({}));
  };
  // The placeholder's grid classes repeat these numbers and must change with them. It fills two
  // rows, for example 8 boxes on a tablet with 4 columns.
  const columns = { phone: 2, tablet: 4, desktop: 6 }[layout.widthClass];
  return (
    <div className="px-5 pt-3 pb-5">
      <MoreList
        list={list}
        columns={columns}
        gap={8}
        keyOf={({ id }) => id}
        row={(serviceman) => (
          <button
            type="button"
            disabled={serviceman.id === current}
            onClick={() => run(() => choose(serviceman))}
            className="bg-soft hover:bg-hover relative flex h-full w-full rounded-xl px-2 py-4"
          >
            <ServicemanFace serviceman={serviceman} />
            {serviceman.id === current && (
              <Check
                size={20}
                aria-label={t('has_the_job')}
                className="text-accent absolute end-2.5 top-2.5"
              />
            )}
          </button>
        )}
        placeholder={
          <Skeletons
            count={columns * 2}
            className="tablet:grid-cols-4 desktop:grid-cols-6 grid grid-cols-2 gap-2"
          >
            <Skeleton className="h-36 rounded-xl" />
          </Skeletons>
        }
        empty={
          <EmptyView picture={Images.serviceManImage} title={t('no_serviceman_available')}>
            <Button icon={<Plus size={20} aria-hidden />} onClick={add}>
              {t('add_serviceman')}
            </Button>
          </EmptyView>
        }
      />
      {current && onNobody && (
        <Button
          wide
          look="plain"
          className="!text-danger mt-2"
          icon={<UserMinus size={19} aria-hidden />}
          onClick={() => {
            // Close first and without a serviceman, so that the caller's result doesn't look like
            // a choice. The removal is then up to `onNobody`.
            layer.close();
            onNobody();
          }}
        >
          {t('crm_unassign')}
        </Button>
      )}
    </div>
  );
});

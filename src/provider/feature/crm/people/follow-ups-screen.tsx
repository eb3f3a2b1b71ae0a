/*
 * Shows the provider's follow-ups for one chosen filter, as tiles in one column on a phone and two
 * elsewhere. Choosing a chip empties the shared `followUps` load and asks the repo again, while
 * pulling to refresh and news about 'crm' repeat the request for the current filter. `Loaded` then
 * draws the skeletons, the empty view or the list from that one load.
 */
import { AlarmClock } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { CrmFollowUp } from '#/shared/crm/crm-models';
import { useFresh } from '#/shared/news/use-fresh';
import { many } from '#/shared/records/record';
import { FilterChips } from '#/ui/fields/filter-chips';
import { LongList } from '#/ui/lists/long-list';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { PvCrmRepo } from '../pv-crm-repo';
import { PvCrmFollowUpTile } from './follow-up-row';

/**
 * Each value does three jobs: it is the chip's value, the filter sent to the repo, and the end of
 * a text key, so 'today' needs the text `crm_fu_today`.
 */
const filters = ['today', 'overdue', 'upcoming', 'done'] as const;
type Filter = (typeof filters)[number];

export default observer(function PvCrmFollowUpsScreen() {
  const [followUps] = useState(() => new Load<readonly CrmFollowUp[]>());
  const [filter, setFilter] = useState<Filter>('today');
  const load = (wanted = filter) =>
    followUps.from(() => ask(find(PvCrmRepo).getFollowUps({ filter: wanted }), many(CrmFollowUp).read));
  const choose = (wanted: Filter) => {
    setFilter(wanted);
    // Without this, the rows of the previous filter would stay under the newly selected chip until
    // the answer arrives.
    followUps.set(undefined);
    // The new filter is passed along because `setFilter` takes effect only in the next render; a
    // plain `load()` here would still ask for the old one.
    void load(wanted);
  };
  useFresh(() => load(), ['crm']);
  return (
    <Screen cards title={t('crm_follow_ups')} onRefresh={() => load()}>
      <FilterChips
        label={t('crm_follow_ups')}
        options={filters.map((value) => ({ value, label: t(`crm_fu_${value}`) }))}
        value={filter}
        onChange={choose}
      />
      <Loaded
        load={followUps}
        placeholder={
          <Skeletons count={4} className="tablet:grid-cols-2 grid gap-3">
            <Skeleton className="h-22 rounded-xl" />
          </Skeletons>
        }
      >
        {(found) =>
          found.length === 0 ? (
            <EmptyView picture={<AlarmClock />} title={t('crm_no_follow_ups')} />
          ) : (
            <LongList
              items={found}
              columns={layout.isPhone ? 1 : 2}
              keyOf={({ id = '' }) => id}
              row={(followUp) => <PvCrmFollowUpTile withCustomer followUp={followUp} />}
            />
          )
        }
      </Loaded>
    </Screen>
  );
});

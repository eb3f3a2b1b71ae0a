/*
 * Draws the page shared by the work list and the history. The screen owns the selected tab and
 * passes it in; the frame picks the list of that name from `SmBookingRequestController`, and
 * `Jobs` loads and shows it.
 */
import { observer } from 'mobx-react-lite';

import { BookingListItemShimmer } from '#/shared/booking/booking-card';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { MoreList } from '#/ui/lists/more-list';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs/tabs';
import { t, type TextKey } from '#/ui/texts';
import { layout } from '#/ui/width';

import { JobCard } from './job-card';
import type { JobList } from './job-list';
import { SmBookingRequestController } from './sm-booking-request-controller';

/**
 * The keys also define which tabs are possible, as `JobListProps` takes its type parameter from
 * them. A new tab needs its text here, and `satisfies` checks that the text exists.
 */
const nothing = {
  accepted: 'no_accepted_jobs',
  ongoing: 'no_ongoing_jobs',
  all: 'no_jobs_yet',
  completed: 'no_completed_jobs',
  canceled: 'no_canceled_jobs',
} as const satisfies Record<string, TextKey>;

/**
 * The type parameter ties `tab`, `tabs` and `onChange` together, so a screen can't receive a tab
 * that it doesn't offer. The cast after the component brings the parameter back, which `observer`
 * loses.
 */
interface JobListProps<Tab extends keyof typeof nothing> {
  title: string;
  tabs: readonly Tab[];
  tab: Tab;
  onChange: (tab: Tab) => void;
}

/**
 * List page with a tab for each status. The stored jobs are shown at once and updated when the response
 * arrives.
 */
export const JobListFrame = observer(function JobListFrame<Tab extends keyof typeof nothing>({
  title,
  tabs,
  tab,
  onChange,
}: JobListProps<Tab>) {
  // These are the same list objects that the dashboard uses for accepted and ongoing jobs, so
  // loading them here updates them there as well.
  const list = find(SmBookingRequestController).lists[tab];
  return (
    <Screen cards title={title} back={false} subject={tab} onRefresh={() => list.load()}>
      <Tabs
        look="pill"
        label={t('booking_status')}
        tabs={tabs.map((value) => ({ value, label: t(value) }))}
        value={tab}
        onChange={onChange}
        className="bg-ground tablet:-mx-6 tablet:px-6 desktop:top-0 sticky top-[calc(57px+var(--safe-top))] z-4 -mx-4 -mt-4 mb-2 px-4 !py-3"
      />
      <Jobs key={tab} list={list} nothing={nothing[tab]} />
    </Screen>
  );
}) as <Tab extends keyof typeof nothing>(props: JobListProps<Tab>) => React.ReactNode;

/**
 * The frame sets the tab as the key, so that each change of tab mounts this anew and loads the
 * list of that tab. Here `nothing` is the text for one tab and hides the table of the same name.
 */
const Jobs = observer(function Jobs({ list, nothing }: { list: JobList; nothing: TextKey }) {
  useFresh(() => list.load(), ['booking']);
  return (
    <MoreList
      list={list}
      columns={layout.isPhone ? 1 : 2}
      keyOf={({ id }) => id}
      row={(job) => <JobCard job={job} />}
      placeholder={<BookingListItemShimmer className="tablet:grid-cols-2 grid gap-3" />}
      empty={<NoDataScreen type="bookings" text={nothing} />}
    />
  );
});

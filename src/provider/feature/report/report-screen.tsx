/*
 * Gives the report pages their common frame and loading states. `ReportScreen` takes the
 * controller of its `kind`, loads the current tab and shows the filter as chips, while `Reported`
 * displays the data of one tab. Both observe the controller's state, so a new filter or response
 * redraws them without further wiring.
 */
import { SlidersHorizontal } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { pages } from '#/provider/pages';
import { useFresh } from '#/shared/news/use-fresh';
import { Chip } from '#/ui/chip';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { Screen } from '#/ui/screen';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { FailedView } from '#/ui/status/status-views';
import { t } from '#/ui/texts';

import { partsOf } from './report-filter';
import type { ReportChoices } from './report-models';
import { type ReportKind, reports } from './reports';

/**
 * `kind` picks the controller and is also passed to the filter page, so both pages work on the
 * same report.
 */
interface ReportScreenProps {
  title: string;
  kind: ReportKind;
  children: ReactNode;
}

/** Frame of all report pages, with a button for the filter, and a chip for each active choice. */
export const ReportScreen = observer(function ReportScreen({ title, kind, children }: ReportScreenProps) {
  const report = reports[kind]();
  // `rest` of each part is the filter without that choice. Removing a chip applies it to the
  // current tab, and the chip stays until the new report has loaded.
  const parts = partsOf(report.filter);
  // `open()` without an argument reloads the current tab with its present filter, so a refresh
  // never moves the user to another tab.
  useFresh(() => report.open(), ['booking', 'wallet']);
  return (
    <Screen
      title={title}
      cards
      onRefresh={() => report.open()}
      actions={
        <button
          type="button"
          aria-label={t('filter_data')}
          className="icon-button relative size-11"
          onClick={() => navigator.to(pages.reportFilter({ report: kind }))}
        >
          <SlidersHorizontal size={22} strokeWidth={1.7} aria-hidden />
          {parts.length > 0 && (
            <span className="bg-danger-ground absolute end-2 top-2 size-2.5 rounded-full" />
          )}
        </button>
      }
    >
      {parts.length > 0 && (
        <ul className="mb-3 flex flex-wrap gap-2">
          {parts.map(({ key, text, rest }) => (
            <li key={key} className="max-w-full">
              <Chip tone="brand" onRemove={() => void behindLoader(report.apply(rest))}>
                {text}
              </Chip>
            </li>
          ))}
        </ul>
      )}
      {children}
    </Screen>
  );
});

/**
 * Describes just what `Reported` reads from a tab, so that tabs with different row types fit.
 */
interface ReportedProps<Report extends ReportChoices> {
  tab: {
    readonly report: Report | undefined;
    readonly rows: { failed: boolean; reason: string | undefined; retry(): unknown };
  };
  /**
   * Called only with a loaded report, so it needs no check for `undefined`.
   */
  children: (report: Report) => ReactNode;
}

/** Shows a tab of a report when it is loaded, and a placeholder or an error until then. */
export const Reported = observer(function Reported<Report extends ReportChoices>({
  tab,
  children,
}: ReportedProps<Report>) {
  const { rows, report } = tab;
  // The report is checked before the failure. When a refresh fails, the data from the last good
  // response stays on the page, and the error view appears only if nothing has been loaded.
  if (report) return <div className="flex flex-col gap-3">{children(report)}</div>;
  if (rows.failed) return <FailedView reason={rows.reason} retry={() => void rows.retry()} />;
  return (
    <div className="flex flex-col gap-3">
      <Skeletons count={4} className="tablet:grid-cols-4 grid grid-cols-2 gap-3">
        <Skeleton className="h-24 rounded-xl" />
      </Skeletons>
      <Skeleton className="h-72 rounded-xl" />
      <Skeleton className="h-96 rounded-xl" />
    </div>
  );
}) as <Report extends ReportChoices>(props: ReportedProps<Report>) => ReactNode;

/*
 * Renders the business report as one screen with three tabs. The controller holds the chosen tab,
 * and its value picks both the selected pill and the component below it, which then reads its own
 * data from the same controller.
 */
import { observer } from 'mobx-react-lite';

import { find } from '#/ui/registry';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

import { EarningTab } from './earning-tab';
import { ExpenseTab } from './expense-tab';
import { OverviewTab } from './overview-tab';
import { PvBusinessReportController } from './pv-business-report-controller';
import { ReportScreen } from './report-screen';

const tabs = {
  overview: ['overview', OverviewTab],
  earning: ['earning_report', EarningTab],
  expense: ['expense_report', ExpenseTab],
} as const;
/**
 * Sets the order of the pills. Each name must be a key of tabs, because its label is looked up
 * there.
 */
const names = ['overview', 'earning', 'expense'] as const;

/** Report on the earnings of the business, its costs for discounts, and its profit. */
export default observer(function BusinessReport() {
  const report = find(PvBusinessReportController);
  const [, View] = tabs[report.tab];
  return (
    <ReportScreen title={t('business_report')} kind="business">
      <Tabs
        look="pill"
        label={t('business_report')}
        tabs={names.map((value) => ({ value, label: t(tabs[value][0]) }))}
        value={report.tab}
        onChange={(chosen) => void report.open(chosen)}
        className="mb-3"
      />
      <View />
    </ReportScreen>
  );
});

/*
 * Shows the menu of reports, with one row for each entry of `menu`. A click on a row resets that
 * report's controller, so the page opens on the first tab with no filter and no old rows.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Row, Rows } from '#/ui/lists/rows';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { reports } from './reports';

/**
 * Each entry starts with its key in `reports`. `as const` keeps these keys and the text keys as
 * literal types, which the lookup `reports[kind]` and `t` rely on.
 */
const menu = [
  [
    'transaction',
    'transactions_report',
    'transactions_report_text',
    Images.reportEarning1,
    pages.transactionReport,
  ],
  ['business', 'business_report', 'business_report_text', Images.reportOverview2, pages.businessReport],
  ['booking', 'booking_report', 'booking_report_text', Images.reportOverview3, pages.bookingReport],
] as const;

export default observer(function ReportNavigationView() {
  return (
    <Screen title={t('reports')} cards width={720}>
      <Rows>
        {menu.map(([kind, title, text, picture, page]) => (
          <Row
            key={kind}
            picture={<img src={picture} alt="" className="mx-0.5 size-7" />}
            title={t(title)}
            note={t(text)}
            to={page({})}
            // Clear an old filter, so that reports begin without one.
            onClick={() => reports[kind]().reset()}
          />
        ))}
      </Rows>
    </Screen>
  );
});

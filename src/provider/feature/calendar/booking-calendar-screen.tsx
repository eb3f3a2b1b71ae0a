/*
 * Shows the bookings that aren't canceled in the shared work calendar, with a link to the CRM
 * calendar. All dots have the accent color, and without a legend the rows stay uncolored.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

import { askForBookings } from './calendar-item';
import { WorkCalendar } from './work-calendar';

export default observer(function BookingCalendarScreen() {
  return (
    <WorkCalendar
      title={t('booking_calendar')}
      actions={
        <PageLink to={pages.crmCalendar({})} className="button button-plain">
          {t('crm_calendar')}
        </PageLink>
      }
      ask={askForBookings}
      colorOf={() => 'var(--accent)'}
    />
  );
});

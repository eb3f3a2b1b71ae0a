/*
 * Shows the provider's work in the shared WorkCalendar, which gets askForWork as its source. The
 * same two workColors mark the entries and the legend, so both change together: whatever isBooking
 * accepts gets the marketplace colour, and everything else counts as a CRM job.
 */
import { observer } from 'mobx-react-lite';

import { askForWork, isBooking } from '#/provider/feature/calendar/calendar-item';
import { WorkCalendar } from '#/provider/feature/calendar/work-calendar';
import { t } from '#/ui/texts';

import { workColors } from './revenue';

/** Calendar with the jobs for the provider's own customers, and the bookings from the marketplace. */
export default observer(function PvCrmCalendarScreen() {
  return (
    <WorkCalendar
      title={t('crm_calendar')}
      ask={askForWork}
      colorOf={(item) => (isBooking(item) ? workColors.marketplace : workColors.crm)}
      legend={
        <>
          <Kind color={workColors.crm} name={t('crm_jobs')} />
          <Kind color={workColors.marketplace} name={t('crm_marketplace_bookings')} />
        </>
      }
    />
  );
});

/**
 * The dot is hidden from screen readers, since the name beside it says the same.
 */
const Kind = ({ color, name }: { color: string; name: string }) => (
  <span className="flex items-center gap-1.5">
    <span aria-hidden className="size-2.5 rounded-full" style={{ background: color }} />
    {name}
  </span>
);

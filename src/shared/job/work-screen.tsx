import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { BookingFrame, type BookingFrameProps, type BookingTab } from '#/shared/booking/booking-frame';
import { t, type TextKey } from '#/ui/texts';

import { ReachButtons } from './reach-buttons';
import { StatusBar } from './status-bar';
import { WorkActions } from './work-actions';
import type { WorkBooking } from './work-booking';
import { type SideCards, WorkDetails } from './work-details';
import { WorkHistory } from './work-history';

interface WorkScreenProps extends SideCards {
  /** Nothing when the address names no booking. */
  work: WorkBooking | undefined;
  fromPage: string | undefined;
  /** Shows the booking as a series, when it is one. */
  seriesTabs?: readonly BookingTab[];
  /** What can be said to a booking that nobody has taken yet. */
  answers?: ReactNode;
  /** Whether the user's plan lets a booking be changed; says so itself when not. */
  mayEdit?: () => boolean;
  /** Says that there is no such booking, or none any more. */
  gone?: TextKey;
  /** Leads on from where no booking is. */
  wayOn: BookingFrameProps['wayOn'];
}

/** The page of a booking for those who do the job: what is next, where, and for whom. */
export const WorkScreen = observer(function WorkScreen({
  work,
  fromPage,
  seriesTabs,
  answers,
  mayEdit,
  gone,
  wayOn,
  ...cards
}: WorkScreenProps) {
  const isSeries = work?.kind === 'series' && seriesTabs;
  return (
    <BookingFrame
      title={t(isSeries ? 'repeat_booking' : 'booking_details')}
      shown={work}
      fromPage={fromPage}
      tabs={isSeries ? seriesTabs : tabsOf(work, cards)}
      actions={work && <WorkActions work={work} mayEdit={mayEdit} />}
      footer={work && footerOf(work, answers)}
      gone={gone}
      wayOn={wayOn}
    />
  );
});

const tabsOf = (work: WorkBooking | undefined, cards: SideCards): readonly BookingTab[] => [
  { label: t('details'), view: () => work && <WorkDetails work={work} {...cards} /> },
  { label: t('status'), view: (booking) => <WorkHistory booking={booking} /> },
];

function footerOf(work: WorkBooking, answers: ReactNode) {
  const { booking, kind } = work;
  // A date is taken together with its series.
  if (booking?.bookingStatus === 'pending') return kind === 'occurrence' ? undefined : answers;
  if (booking?.bookingStatus !== 'accepted' && booking?.bookingStatus !== 'ongoing') return undefined;
  return (
    <div data-row className="desktop:grid desktop:grid-cols-2 desktop:items-center flex flex-col gap-2.5">
      <ReachButtons booking={booking} />
      <StatusBar work={work} />
    </div>
  );
}

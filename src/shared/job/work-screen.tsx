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
  /** Undefined if the URL names no booking. */
  work: WorkBooking | undefined;
  fromPage: string | undefined;
  /** Tabs to show for a repeated booking. */
  seriesTabs?: readonly BookingTab[];
  /** Buttons to accept or refuse a pending booking. */
  answers?: ReactNode;
  /** Returns whether the user's plan includes editing bookings. If not, it tells the user. */
  mayEdit?: () => boolean;
  /** Message if the booking doesn't exist (any more). */
  gone?: TextKey;
  /** Button that leads to another page if there is no booking. */
  wayOn: BookingFrameProps['wayOn'];
}

/** Page of a booking for providers and servicemen. */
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
  // A visit of a series has no buttons to accept it: it is accepted together with the whole series.
  if (booking?.bookingStatus === 'pending') return kind === 'occurrence' ? undefined : answers;
  if (booking?.bookingStatus !== 'accepted' && booking?.bookingStatus !== 'ongoing') return undefined;
  return (
    <div data-row className="desktop:grid desktop:grid-cols-2 desktop:items-center flex flex-col gap-2.5">
      <ReachButtons booking={booking} />
      <StatusBar work={work} />
    </div>
  );
}

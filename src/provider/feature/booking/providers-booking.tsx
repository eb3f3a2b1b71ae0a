/*
 * Fits the shared work page to a provider, by supplying the serviceman's part, the buttons to
 * answer a request, the button to change the place and the tabs of a series. Everything is built
 * from one `work` object, and parts that need it are left out while it is undefined.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { openRequests } from '#/provider/feature/requests/open-requests';
import { PvBookingRequestController } from '#/provider/feature/requests/pv-booking-request-controller';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import type { WorkBooking } from '#/shared/job/work-booking';
import { WorkScreen } from '#/shared/job/work-screen';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AnswerButtons } from './answer-buttons';
import { ChangePlaceButton } from './change-place-button';
import { seriesTabs } from './series-tabs';
import { WhoDoesIt } from './who-does-it';

interface ProvidersBookingProps {
  work: WorkBooking | undefined;
  fromPage: string | undefined;
}

/** Details page of a single or repeated booking, with all actions of a provider. */
export const ProvidersBooking = observer(function ProvidersBooking({
  work,
  fromPage,
}: ProvidersBookingProps) {
  const { booking, id } = work ?? {};
  // Null means that the booking is gone. Undefined doesn't count, so a missing `work` never
  // removes a request.
  const isGone = work?.details.value === null;
  useEffect(() => {
    // Takes the vanished booking out of the request list too. This changes another controller's
    // state, so it runs in an effect and not during rendering.
    if (isGone && id) find(PvBookingRequestController).removeRequest(id);
  }, [isGone, id]);
  const placeButton = work && <ChangePlaceButton work={work} />;
  return (
    <WorkScreen
      work={work}
      fromPage={fromPage}
      first={work && <WhoDoesIt work={work} />}
      mayEdit={() => find(PvBusinessSubscriptionController).openTrialEndBottomSheet()}
      seriesTabs={work && seriesTabs(work, placeButton)}
      placeButton={placeButton}
      answers={booking && <AnswerButtons onItsPage booking={booking} />}
      gone="booking_is_gone"
      wayOn={{ label: t('all_booking'), onClick: () => openRequests('all') }}
    />
  );
});

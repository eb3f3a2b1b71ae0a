import type { BookingKind } from '#/shared/booking/shown-booking';
import { EditBookingScreen } from '#/shared/work/edit/edit-booking-screen';

/** A provider also changes who does the job. */
export default function PvEditBookingScreen(props: { kind?: BookingKind; id?: string }) {
  return <EditBookingScreen {...props} />;
}

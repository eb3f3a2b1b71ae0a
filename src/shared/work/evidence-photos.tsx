import { observer } from 'mobx-react-lite';

import type { WorkBooking } from './work-booking';

/** The photos that go along when the work is done. */
export const EvidencePhotos = observer(function EvidencePhotos({ work }: { work: WorkBooking }) {
  return work.booking && null;
});

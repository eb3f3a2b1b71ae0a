import { expect, test, vi } from 'vitest';

import { workOn } from '#/shared/work/work-booking';
import { providerApp } from '#/test-app';

import { assignServiceman } from './assign-serviceman';

test.each([
  ['bookingId', 'regular'],
  ['subBookingId', 'repeat'],
] as const)('somebody else is sent to a job (%s), and its page shows him', async (id, type) => {
  const { backend, last } = await providerApp();
  const [from, to] = backend.state.servicemen.all(({ deleted_at }) => deleted_at === null);
  const job = backend.state.bookings.first(
    (one) =>
      one.serviceman_id === from?.id &&
      one.booking_status === 'accepted' &&
      (one.series_id !== null) === (type === 'repeat'),
  );
  const work = workOn({ [id]: job?.id });
  await work?.load();
  const stop = work?.follow();
  if (work && to) await assignServiceman(work, to);
  expect(last(`/assign-serviceman/${job?.id}`)?.body).toMatchObject({
    booking_type: type,
    serviceman_id: to?.id,
  });
  await vi.waitFor(() => expect(work?.booking?.serviceman?.id).toBe(to?.id));
  stop?.();
});

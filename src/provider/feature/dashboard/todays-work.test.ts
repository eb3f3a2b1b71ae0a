import { expect, test } from 'vitest';

import { clock } from '#/platform/clock';
import { addDays } from '#/shared/time/calendar';
import { writeDay } from '#/shared/time/write';
import { providerApp } from '#/test-app';

import { PvDashboardController } from './pv-dashboard-controller';

test("the day's work begins with what earlier days have left, and counts no request that nobody took", async () => {
  const { backend, find } = await providerApp();
  const at = (days: number, status: string, kind = 'marketplace_booking') => ({
    id: `${days} ${kind} ${status}`,
    kind,
    status,
    scheduled_at: `${writeDay(addDays(clock.today, days))} 10:00:00`,
  });
  const content = [
    at(0, 'completed'),
    at(-2, 'accepted'),
    at(-2, 'completed'),
    at(-2, 'pending'),
    at(-1, 'pending', 'crm_job'),
  ];
  backend.refuseNext('/api/v1/provider/crm/jobs/calendar', { status: 200, body: { content } });
  const controller = find(PvDashboardController);
  await controller.getDashboardData();
  expect(controller.work.value?.map(({ id }) => id)).toEqual([
    '-2 marketplace_booking accepted',
    '-1 crm_job pending',
    '0 marketplace_booking completed',
  ]);
});

/*
 * Checks that the controller builds twelve months out of two yearly answers, and which lines the
 * chart scale picks for a given maximum.
 */
import { expect, test, vi } from 'vitest';

import { providerApp } from '#/test-app';
import { scaleOf } from '#/ui/charts/chart-frame';

import { PvDashboardController } from './pv-dashboard-controller';

test('earnings have twelve months up to this one, also in January', async () => {
  // Fakes only the date, so real timers keep running for the awaited requests. In January, eleven
  // of the twelve months belong to the previous year.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 15) });
  const { backend, find } = await providerApp();
  // The year is sent as text. The controller compares years with ===, so the earnings are found
  // only if the reader has made it a number.
  const sent = (year: string, month: number) => ({ booking_stats: [{ total: 900, year, month }] });
  backend.refuseNext('/api/v1/provider/dashboard', { status: 200, body: { content: [sent('2026', 11)] } });
  backend.refuseNext('/api/v1/provider/dashboard', { status: 200, body: { content: [sent('2027', 1)] } });
  const months = await find(PvDashboardController).getEarnings();
  vi.useRealTimers();
  expect(months).toHaveLength(12);
  expect(
    months?.filter(({ total }) => total > 0).map(({ month }) => [month.getFullYear(), month.getMonth()]),
  ).toEqual([
    [2026, 10],
    [2027, 0],
  ]);
  expect(months?.at(-1)?.month).toEqual(new Date(2027, 0));
});

test.each([
  [0, [0, 1]],
  [3, [0, 1, 2, 3]],
  [5349, [0, 2000, 4000, 6000]],
  [7400, [0, 2500, 5000, 7500]],
  [100, [0, 50, 100]],
])('a chart up to %d has the lines %j', (highest, lines) => {
  expect(scaleOf(highest)).toEqual(lines);
});

/*
 * Tests PvCrmController against the test backend, with refused requests and a lost answer.
 */
import { expect, test, vi } from 'vitest';

import { loseAnswer, providerApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';

import { PvCrmController } from './pv-crm-controller';

test("a period's figures never stand below another period's name", async () => {
  const { backend, find } = await providerApp();
  const told = vi.spyOn(snackBarPlace, 'show');
  const crm = find(PvCrmController);
  await crm.getDashboard();
  // Kept to compare by identity later: a failed load must leave this very object in place.
  const month = crm.dashboard.value;
  expect(month?.jobs?.total).toBeGreaterThan(0);

  backend.refuseNext('/api/v1/provider/crm/dashboard');
  const tapped = crm.getDashboard({ period: 'year' });
  // Checked before the await, because the chosen period applies at once and is taken back only
  // after the failure.
  expect(crm.period).toBe('year');
  await tapped;
  expect(crm.period).toBe('month');
  expect(crm.dashboard.value).toBe(month);
  expect(told).toHaveBeenCalledOnce();

  backend.refuseNext('/api/v1/provider/crm/dashboard');
  await crm.getDashboard({ silent: true });
  expect(crm.dashboard.value).toBe(month);
  // Still one message, the one from the refused 'year' load; the silent failure adds none.
  expect(told).toHaveBeenCalledOnce();
});

test('an application that arrived unheard has arrived, and is not asked for again', async () => {
  const { backend, find } = await providerApp();
  const crm = find(PvCrmController);
  const company = { company_name: 'Jhokjhoke Ltd', trade_license_no: 'TL-1', bin_no: '' };
  const licence = new File(['licence'], 'licence.png', { type: 'image/png' });
  backend.refuseNext('/api/v1/provider/crm/corporate/apply');
  expect(await crm.applyCorporate(company, licence)).toBe(false);
  loseAnswer();
  // True in spite of the lost answer, since the account now reads 'pending' with the licence
  // number TL-1, which is what isDone looks for.
  expect(await crm.applyCorporate(company, licence)).toBe(true);
  expect(crm.account.value?.corporateStatus).toBe('pending');
});

/*
 * Keeps three separate loads for the dashboard's sections, today's work and the earnings, which
 * components observe. News about bookings and related subjects reloads the first two, a new day
 * reloads today's work, and the earnings load only on request. Answered requests and removed
 * servicemen are taken out of the loaded value directly, without asking the server.
 */
import { reaction } from 'mobx';

import { clock } from '#/platform/clock';
import { askForWork } from '#/provider/feature/calendar/calendar-item';
import { ask, ReadFailure } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import type { CrmCalendarItem } from '#/shared/crm/crm-models';
import { follow } from '#/shared/news/follow';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find } from '#/ui/registry';

import { type Dashboard, readDashboard, readMonths } from './dashboard-models';
import { PvDashboardRepo } from './pv-dashboard-repo';

export interface MonthlyEarning {
  /** First day of the month. */
  readonly month: Date;
  readonly total: number;
}

/** Data of the dashboard: pending requests, today's work and the earnings. */
export class PvDashboardController {
  readonly dashboard = new Load<Dashboard>();
  /** Today's bookings and CRM jobs. */
  readonly today = new Load<readonly CrmCalendarItem[]>();
  /** Earnings of the last twelve months, ending with the current one. */
  readonly earnings = new Load<readonly MonthlyEarning[]>();
  private readonly repo = find(PvDashboardRepo);
  // Reloads the data even while another page is open, because the menu in wide windows shows the number of
  // requests.
  private readonly stopHearing = follow(['booking', 'crm', 'post', 'team', 'offer'], () =>
    this.getDashboardData(),
  );
  /**
   * Compares the day as a number, because MobX compares by identity and two Date objects for the
   * same day would count as different. A reaction doesn't run at the start, so the first load has
   * to come from getDashboardData.
   */
  private readonly stopDays = reaction(
    () => clock.today.getTime(),
    () => {
      // Clears the old entries first, or yesterday's work would stand under today's heading until
      // the answer arrives.
      this.today.set(undefined);
      void this.getToday();
    },
  );

  get topCards() {
    return this.dashboard.value?.topCards;
  }

  get pendingCount() {
    return this.dashboard.value?.additionalCounts?.pendingBookingCount ?? 0;
  }

  async getDashboardData() {
    const fetched = DataSyncHelper.ask((source) => this.repo.getDashboardData(source), readDashboard);
    await Promise.all([this.dashboard.from(fetched), this.getToday()]);
  }

  /**
   * Asks for a range that starts and ends on the same day, and leaves out canceled work.
   */
  private getToday() {
    const { today } = clock;
    return this.today.from(() => askForWork(today, today, ({ status }) => status !== 'canceled'));
  }

  getEarnings() {
    const { now } = clock;
    const year = now.getFullYear();
    return this.earnings.from(async () => {
      // Twelve months up to now reach into the previous year except in December, so both years are
      // requested, at the same time.
      const years = await Promise.all(
        [year - 1, year].map((each) => ask(this.repo.getYear(each), readMonths)),
      );
      // One refused year refuses the whole result. Otherwise its months would show as zero, as if
      // nothing had been earned.
      const refusal = years.find((each) => each instanceof ReadFailure);
      if (refusal) return refusal;
      const months = years.flatMap((each) => (each instanceof ReadFailure ? [] : each));
      return Array.from({ length: 12 }, (_, index) => {
        // Date accepts negative months and moves back into the previous year. In January 2027,
        // index 0 gives month -11, which is February 2026, and index 11 gives January 2027.
        const month = new Date(year, now.getMonth() - 11 + index);
        const found = months.find(
          (one) => one.year === month.getFullYear() && one.month === month.getMonth() + 1,
        );
        return { month, total: found?.total ?? 0 };
      });
    });
  }

  /** Removes an answered booking request from the dashboard. */
  removeRequest(id: string) {
    // The count is lowered apart from the list, since it can exceed the number of bookings listed,
    // and it stops at 0.
    this.change(({ bookings = [], additionalCounts, ...rest }) => ({
      ...rest,
      bookings: bookings.filter((one) => one.id !== id),
      additionalCounts: { ...additionalCounts, pendingBookingCount: Math.max(0, this.pendingCount - 1) },
    }));
  }

  removeServiceman(id: string) {
    this.change(({ servicemanList, ...rest }) => ({
      ...rest,
      servicemanList: servicemanList?.filter((one) => one.id !== id),
    }));
  }

  dispose() {
    this.stopHearing();
    this.stopDays();
  }

  private change(change: (dashboard: Dashboard) => Dashboard) {
    const { value } = this.dashboard;
    // Without a loaded dashboard there is nothing to change, so the call has no effect.
    if (value) this.dashboard.set(change(value));
  }
}

/*
 * Ties each report name to a function that looks up its controller, so the registry is asked when
 * an entry is called and not when this module loads.
 */
import { find } from '#/ui/registry';

import { PvBookingReportController } from './pv-booking-report-controller';
import { PvBusinessReportController } from './pv-business-report-controller';
import { PvTransactionReportController } from './pv-transaction-report-controller';
import type { Filtered } from './report-controller';

/** Controllers of the reports, by the name that URLs use. */
export const reports = {
  transaction: () => find(PvTransactionReportController),
  business: () => find(PvBusinessReportController),
  booking: () => find(PvBookingReportController),
} satisfies Record<string, () => Filtered>;
/**
 * Follows the keys of the map, so a new entry there widens this type by itself.
 */
export type ReportKind = keyof typeof reports;

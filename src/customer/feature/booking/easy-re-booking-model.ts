import { amount, flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';

/** An earlier booking that can be booked again with one tap. */
export const EasyReBooking = record({
  id: text,
  readableId: integer,
  totalBookingAmount: amount,
  createdAt: text,
  subCategoryId: text,
  isRepeated: flag01,
  services: many(record({ serviceName: text })),
  provider: one(record({ companyName: text, logoFullPath: text, verifiedBadge: flag01 })),
});
export type EasyReBooking = Of<typeof EasyReBooking>;

import { openOutside } from '#/platform/links';
import { network } from '#/platform/network';
import { path } from '#/shared/api/path';
import { side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { t, texts } from '#/ui/texts';

import type { BookingKind } from './shown-booking';

const pages = {
  regular: 'invoice',
  series: 'fullbooking-invoice',
  occurrence: 'fullbooking-single-invoice',
} satisfies Record<BookingKind, string>;

/** Opens a booking's invoice outside the app, where it can be printed or saved. */
export function openInvoice(kind: BookingKind, id = '') {
  const page = `${side().role}-${pages[kind]}`;
  openInvoicePage(path`/admin/booking/${page}/${id}/${texts.language}`);
}

/** Opens an invoice by its path on the server, or tells the user that this failed. */
export function openInvoicePage(page: string) {
  if (!openOutside(network.origin + page)) showMessage(`${t('can_not_launch')} ${t('invoice')}`);
}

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

/** Opens a booking's invoice beside the app, ready to be printed or kept. */
export function openInvoice(kind: BookingKind, id = '') {
  const page = `${side().role}-${pages[kind]}`;
  const address = network.origin + path`/admin/booking/${page}/${id}/${texts.language}`;
  if (!openOutside(address)) showMessage(`${t('can_not_launch')} ${t('invoice')}`);
}

/*
 * Looks up the administration's ID in the configuration, then opens a channel to it with a
 * prefilled draft that names the booking.
 */
import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { ConversationController } from '#/shared/chat/conversation-controller';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

/** Opens a chat with Morvane's administration about a problem with the booking. */
export function reportProblem({ id, readableId = '' }: BookingDetailsContent) {
  const adminId = configuration().adminDetails?.id;
  // Without an administrator's ID there is nobody to write to, so the call ends without opening a
  // chat.
  if (!adminId) return;
  const draft = t('mv_report_prefill', { id: digits(readableId) });
  return find(ConversationController).createChannel({ id: adminId, draft }, id);
}

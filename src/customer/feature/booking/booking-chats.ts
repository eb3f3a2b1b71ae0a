/*
 * Opens chats about a booking through ConversationController, passing the booking's id along with
 * the partner. openBookingChat first gathers the possible partners: none leads to a message, one
 * opens the chat at once, and two open a menu. reportProblem takes the administration from the
 * configuration and adds a prefilled draft.
 */
import { configuration } from '#/customer/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { ConversationController } from '#/shared/chat/conversation-controller';
import { showMenu } from '#/ui/menu';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

/** Writes to whoever does the job. Where provider and serviceman both do, the customer picks one. */
export async function openBookingChat({ id, provider, serviceman }: BookingDetailsContent) {
  const chat = find(ConversationController);
  // A missing or empty id leaves undefined or an empty string in the list instead of a partner;
  // the filter at the end keeps only the objects.
  const partners = [
    provider?.userId && {
      id: provider.userId,
      name: provider.companyName ?? '',
      role: t('provider-admin'),
    },
    serviceman?.user?.id && {
      id: serviceman.user.id,
      name: `${serviceman.user.firstName ?? ''} ${serviceman.user.lastName ?? ''}`.trim(),
      role: t('provider-serviceman'),
    },
  ].filter((partner) => typeof partner === 'object');
  const [only, another] = partners;
  if (!only) return showMessage(t('provider_or_service_man_assigned'), { type: 'info' });
  if (!another) return chat.createChannel(only, id);
  await showMenu(
    partners.map((partner) => ({
      label: `${partner.name} · ${partner.role}`,
      onClick: () => chat.createChannel(partner, id),
    })),
    { title: t('who_to_write_to'), beside: null },
  );
}

/** Tells the administration that something is wrong with a booking. */
export function reportProblem({ id, readableId = '' }: BookingDetailsContent) {
  const adminId = configuration().adminDetails?.id;
  // Without an administrator's id there is nobody to open a channel with, so the call ends
  // silently.
  if (!adminId) return;
  const draft = t('mv_report_prefill', { id: digits(readableId) });
  void find(ConversationController).createChannel({ id: adminId, draft }, id);
}

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { showMenu } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { chatRules, type PeerKind, peerNames } from './chat-rules';
import { ConversationController } from './conversation-controller';
import { fullName } from './peer';

/**
 * Returns the people that the user can write to about a booking. Customers without an account are left out.
 */
export const partnersIn = (booking: BookingDetailsContent) =>
  chatRules().peers.flatMap((kind) => partnerIn(booking, kind) ?? []);

/**
 * Opens a chat about a booking. A menu asks for the person, unless the only choice is the obvious one: the
 * provider for a customer, the customer for everybody else.
 */
export async function openBookingChat(booking: BookingDetailsContent) {
  if (side().checkChatPlan?.() === false) return;
  const partners = partnersIn(booking);
  const [only, another] = partners;
  if (!only) return showMessage(t('provider_or_service_man_assigned'), { type: 'info' });
  if (!another && only.kind === chatRules().peers[0]) return write(booking, only);
  await showMenu(
    partners.map((partner) => ({
      label: `${partner.name} · ${t(peerNames[partner.kind])}`,
      onClick: () => write(booking, partner),
    })),
    { title: t('who_to_write_to'), beside: null },
  );
}

interface Partner {
  kind: PeerKind;
  /** Id of the chat partner's account. */
  id: string;
  name: string;
  /** Whether the provider's plan or one of its limits forbids chats with customers. */
  mayNotChat?: boolean;
}

/**
 * Returns the customer, provider or serviceman of a booking. If a visit doesn't name them, its repeated
 * booking (`booking.booking`) does.
 */
function partnerIn(booking: BookingDetailsContent, kind: PeerKind): Partner | undefined {
  const { customer, provider, serviceman } = { ...booking.booking, ...booking };
  if (kind === 'customer')
    return customer?.id ? { kind, id: customer.id, name: fullName(customer) } : undefined;
  if (kind === 'serviceman') {
    const { user } = serviceman ?? {};
    return user?.id && user.isActive !== false ? { kind, id: user.id, name: fullName(user) } : undefined;
  }
  const { userId: id, companyName: name = '', chatEligibility } = provider ?? {};
  return id ? { kind, id, name, mayNotChat: side().role === 'customer' && !chatEligibility } : undefined;
}

function write({ id: bookingId }: BookingDetailsContent, { id, mayNotChat }: Partner) {
  if (mayNotChat) return showMessage(t('this_provider_have_not_permission_to_chat'));
  return find(ConversationController).createChannel({ id }, bookingId);
}

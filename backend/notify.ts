import type { Backend } from './backend.ts';
import { at } from './clock.ts';
import { newId, type Account, type Business } from './state.ts';
import type { Booking } from './tables/bookings.ts';
import type { Role } from './tables/chat.ts';
import { textIn, type Text } from './words.ts';

export interface Notice {
  type: string;
  title: Text;
  body: Text;
  image?: string;
  [more: string]: Text | undefined;
}

/** Notifies an account by push, in its list of notifications, and over the socket. */
export function notify(backend: Backend, account: Account | undefined, role: Role, notice: Notice) {
  if (!account) return;
  const texts = Object.entries(notice).map(([key, text]) => [key, textIn(account.language, text ?? '')]);
  const data = { type: notice.type, title: '', body: '', ...Object.fromEntries(texts) };
  for (const token of backend.devicesOf(account)) backend.push(data, { token });
  if (notice.type === 'chatting') return;
  const { id } = addNotification(backend, account.id, role, notice);
  backend.socket.emit(`private-user.${account.id}`, 'notification', { id, title: data.title });
}

function addNotification(backend: Backend, to: string, role: Role, { title, body, image }: Notice) {
  return backend.state.notifications.add({
    id: newId(),
    to,
    role,
    title,
    description: body,
    picture: image ?? null,
    created_at: at(backend.now()),
  });
}

/** Sends a push to everybody who follows a topic, and adds it to the notifications of the topic's role. */
export function announce(backend: Backend, topic: string, notice: Notice) {
  const texts = Object.entries(notice).map(([key, text]) => [key, textIn('bn', text ?? '')]);
  backend.push({ type: notice.type, title: '', body: '', ...Object.fromEntries(texts) }, { topic });
  const role =
    (['provider-admin', 'provider-serviceman'] as const).find((role) => topic.startsWith(role)) ?? 'customer';
  addNotification(backend, topic, role, notice);
}

export const customerOf = (backend: Backend, booking: Booking) =>
  backend.state.accounts.get(booking.customer_id);

export function ownerOf(backend: Backend, providerId: string | null) {
  const business = providerId === null ? undefined : backend.state.businesses.get(providerId);
  return business && backend.state.accounts.get(business.user_id);
}

export function servicemanAccount(backend: Backend, servicemanId: string | null) {
  const man = servicemanId === null ? undefined : backend.state.servicemen.get(servicemanId);
  return man && backend.state.accounts.get(man.user_id);
}

/**
 * Sends socket events about a changed booking. For a date of a series, the series has changed, too. The
 * businesses to which the booking was `offered` also get the events.
 */
export function bookingChanged(backend: Backend, booking: Booking, offered: readonly Business[] = []) {
  const { state, socket } = backend;
  booking.updated_at = at(backend.now());
  const series = booking.series_id === null ? undefined : state.bookings.get(booking.series_id);
  const serviceman = servicemanAccount(backend, booking.serviceman_id);
  for (const { id, booking_status } of series ? [booking, series] : [booking]) {
    const data = { booking_id: id, booking_status };
    socket.emit(`private-user.${booking.customer_id}`, 'booking.updated', data);
    if (serviceman) socket.emit(`private-user.${serviceman.id}`, 'booking.updated', data);
    for (const provider of new Set([booking.provider_id, ...offered.map((business) => business.id)]))
      if (provider) socket.emit(`private-provider.${provider}`, 'booking.updated', data);
  }
}

/** Returns the fields by which a push names a booking. */
export const bookingKeys = (booking: Booking): Record<string, string> => ({
  booking_id: booking.id,
  ...(booking.repeat ? { booking_type: 'repeat' } : {}),
  ...(booking.series_id ? { booking_type: 'repeat', repeat_type: 'single' } : {}),
});

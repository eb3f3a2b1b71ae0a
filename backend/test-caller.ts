/*
 * Lets tests talk to a backend in the same process, without a network port. The set-up creates one
 * backend, takes its first zone and returns senders that differ just in their headers. The sample
 * address and order are ready-made request bodies that a test can spread and change.
 */
import { Backend } from './backend.ts';
import { day, dayOf } from './clock.ts';

interface Envelope {
  status: number;
  response_code: string;
  message: string;
  errors: { error_code: string; message: string }[];
  // `never` makes each test declare the type that it expects.
  content: never;
}

/** Starts a server and returns functions that send requests to it: as a user, as a guest or signed out. */
export function setUp(options?: ConstructorParameters<typeof Backend>[0]) {
  const backend = new Backend(options);
  // Without any zone this is an empty string, and the requests carry an empty zone header.
  const zone = backend.state.zones.first(() => true)?.id ?? '';
  const call =
    (headers: Record<string, string>) =>
    async (method: string, path: string, body?: unknown): Promise<Envelope> => {
      // A form must go out without a content type of ours, because Request adds one with the
      // boundary that separates the parts.
      const json = !(body instanceof FormData);
      const response = await backend.app.fetch(
        new Request(`http://stand-in${path}`, {
          method,
          headers: {
            ...(json ? { 'content-type': 'application/json' } : {}),
            'x-localization': 'en',
            ...headers,
          },
          body: json ? JSON.stringify(body) : body,
        }),
      );
      // The HTTP status comes after the spread, so it wins over a status field in the body.
      return { ...((await response.json()) as Envelope), status: response.status };
    };
  // Signs in once for each call of this function; the requests sent through the result share that
  // token.
  const as = (who: string) => call({ authorization: `Bearer ${backend.signIn(who)}`, zoneId: zone });
  return { backend, zone, as, guest: (id: string) => call({ guest_id: id, zoneId: zone }), nobody: call({}) };
}

export const dhakaAddress = {
  address: 'House 5, Road 11, Banani',
  lat: '23.7937',
  lon: '90.4066',
  contact_person_name: 'Oishi',
  contact_person_number: '+8801911111111',
};

/**
 * The zone is empty, so a test fills in the one from the set-up. The schedule lies 30 days after
 * the module was loaded, which keeps it in the future.
 */
export const order = {
  payment_method: 'cash_after_service',
  zone_id: '',
  service_schedule: `${dayOf(Date.now() + 30 * day)} 10:00:00`,
  service_address_id: null,
  guest_id: null,
  service_address: JSON.stringify(dhakaAddress),
  is_partial: 0,
  service_type: 'regular',
  booking_type: null,
  dates: null,
  new_user_info: null,
  service_location: 'customer',
};

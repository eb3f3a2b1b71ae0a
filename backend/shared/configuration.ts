/*
 * Sends each app its configuration and fills empty addresses from the origin of the request, so
 * that a server without configured addresses still gives usable ones.
 */
import { ok } from '../answer.ts';
import type { Ask } from '../ask.ts';
import type { Side } from '../configuration.ts';
import { Paths } from '../service.ts';

export const configuration = new Paths('/api/v1');

const document = (side: Side) => (ask: Ask) => {
  const { realtime, ...rest } = ask.backend.configuration(side);
  const { protocol, hostname, port } = new URL(ask.origin);
  const scheme = protocol === 'https:' ? 'https' : 'http';
  return ok({
    ...rest,
    base_url: rest.base_url || ask.origin,
    additional_data_image_base_url:
      rest.additional_data_image_base_url || `${ask.origin}/storage/app/public/uploads`,
    // By default, the socket has the host and port to which this request was sent.
    realtime: {
      ...realtime,
      host: realtime.host || hostname,
      port: realtime.port || Number(port) || (scheme === 'https' ? 443 : 80),
      scheme: realtime.scheme || scheme,
    },
  });
};

configuration.get('/customer/config', document('customer'));
configuration.get('/provider/config', document('provider'));
configuration.get('/serviceman/config', document('serviceman'));

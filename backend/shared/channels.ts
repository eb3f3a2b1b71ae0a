/*
 * Decides who may listen to a private socket channel, and connects browsers to the push stream and
 * its topics. The channel's name alone tells which check applies.
 */
import { refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { Paths } from '../service.ts';

export const channels = new Paths('');

channels.post('/api/broadcasting/auth', (ask) => {
  const channel = ask.needed('channel_name');
  return mayJoin(ask, channel)
    ? Response.json({ auth: ask.backend.socket.authorise(ask.needed('socket_id'), channel) })
    : refuse(403);
});

function mayJoin({ account, state }: Ask, channel: string) {
  // "private-provider.12" gives the kind "provider" and the id "12". The kind "channel" falls
  // through to the last line, which asks for membership of that chat.
  const [, kind, id = ''] = /^private-(user|provider|channel)\.(.+)$/.exec(channel) ?? [];
  if (kind === 'user') return id === account.id;
  if (kind === 'provider') return state.businessOf(account)?.id === id;
  return state.channels.get(id)?.members.some((member) => member.user_id === account.id) ?? false;
}

// These paths replace the phones' push service in browsers and tests.
channels.get('/push-channel', (ask) => ask.backend.pushes.stream(ask.query('token')));
channels.post('/push-channel/topics', (ask) => {
  // Only an explicit false ends a subscription; a request without the field subscribes.
  ask.backend.pushes.follow(ask.needed('token'), ask.needed('topic'), ask.body.subscribed !== false);
  return Response.json({ topics: ask.backend.pushes.topicsOf(ask.text('token')) });
});

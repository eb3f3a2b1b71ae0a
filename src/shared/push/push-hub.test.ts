/*
 * Tests which topics the push hub subscribes to and which role's app gets a message, using a
 * simulated push service and backend. `runApp` plays a role's app and records what reaches it. The
 * first tests compare the topics that the service holds after `sync` with those that the account
 * needs, even if requests fail in between. The later ones send or tap messages, and check the role
 * that is entered and that a tapped message opens just once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { modeController } from '#/mode/mode-controller';
import type { PushMessage } from '#/platform/push';
import { signedIn, forgetOnDevice } from '#/shared/session/account';
import { morvaneSession } from '#/shared/session/session';
import { startApp } from '#/test-app';
import { forgetRole } from '#/ui/registry';

import { morvanePush, type MorvanePushRole, roleForTopic } from './push-hub';

// The hub reports failed requests with `console.debug`, and some tests make requests fail on
// purpose.
beforeEach(() => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
});

afterEach(() => {
  vi.restoreAllMocks();
});

/**
 * Registers a role's app with handlers that only record. The arrays returned keep filling while
 * the app runs, so read them after the push or tap.
 */
function runApp(role: MorvanePushRole, zone?: () => string | undefined) {
  forgetRole();
  const seen = { messages: [] as PushMessage[], opened: [] as PushMessage[] };
  morvanePush.registerMode(role, {
    onMessage: (message) => seen.messages.push(message),
    onOpened: (message) => seen.opened.push(message),
    zone: zone ?? (() => undefined),
  });
  return seen;
}

// A topic belongs to a role if it equals the role's base or continues it with a hyphen. That is
// why `provider-adminx` has no role.
test.each([
  ['zone_9_customer', 'customer'],
  ['customer-9', 'customer'],
  ['provider-admin-12', 'provider'],
  ['provider-serviceman', 'serviceman'],
  ['provider-adminx', undefined],
])('the topic %s is for the role %s', (topic, role) => {
  expect(roleForTopic(topic)).toBe(role);
});

test('the chooser asks for no topic, and a guest hears what customers hear', async () => {
  const { push } = await startApp();
  modeController.loadSavedMode();
  await morvanePush.sync();
  expect(push.topics).toEqual([]);

  runApp('customer', () => '7');
  await morvanePush.sync();
  // The zone "7" adds `customer-7` to the base topic and, for customers only, `zone_7_customer`.
  expect(push.topics).toEqual(['customer', 'customer-7', 'zone_7_customer']);
});

test('what the platform refused is tried again, and a sign-out ends with nothing left over', async () => {
  const { backend, push } = await startApp();
  runApp('customer', () => '7');
  push.broken.add('customer-7');
  await signedIn(backend.signIn('provider'));
  await morvanePush.sync();
  // `customer-7` was refused. No provider app has run yet, so the provider's zone is unknown and
  // only the base topic is requested.
  expect(push.topics).toEqual(['customer', 'zone_7_customer', 'provider-admin']);
  push.broken.clear();
  await morvanePush.sync();
  expect(push.topics).toContain('customer-7');

  // This time the unsubscribing fails. The hub must remember the topic as unsure, or the next
  // `sync` wouldn't know that it is still subscribed.
  push.broken.add('provider-admin');
  forgetOnDevice();
  await morvanePush.sync();
  expect(push.topics).toContain('provider-admin');
  push.broken.clear();
  await morvanePush.sync();
  expect(push.topics.toSorted()).toEqual(['customer', 'customer-7', 'zone_7_customer']);
});

/** Makes a random number generator that gives the same numbers at every run. */
function dice(seed: number) {
  // The seed must not be 0, because the state would then stay 0. The products stay far below 2^53,
  // so the remainders are exact.
  let state = seed;
  return (sides: number) => {
    state = (state * 48271) % 0x7fffffff;
    return state % sides;
  };
}

test('topics end up right after any order of sign-in, zone change, role switch and failure', async () => {
  for (let seed = 1; seed <= 60; seed++) {
    const roll = dice(seed * 7919);
    const { backend, push } = await startApp();
    let reliable = false;
    // The push service may fail before or after it has carried out a request.
    for (const name of ['subscribe', 'unsubscribe'] as const) {
      // Keeps the real method, bound to `push`, because the next statement replaces it on the same
      // object.
      const act = push[name].bind(push);
      push[name] = async (topic) => {
        if (!reliable && roll(3) === 0) throw new Error('No way out');
        await act(topic);
        // The topic has changed by now although the hub sees an error, so the hub can trust
        // neither the old state nor the new one.
        if (!reliable && roll(3) === 0) throw new Error('No way back');
      };
    }

    // `who` and `zones` record what the random steps have led to. The expected topics are worked
    // out from them at the end, so each step must keep them in line with the session.
    let who: 'guest' | MorvanePushRole = 'guest';
    const zones = { customer: '1', provider: '1', serviceman: '1' };
    const enter = (mode: 'customer' | 'provider') => {
      modeController.enterMode(mode);
      // A serviceman has no mode of his own: he works in the provider mode, but with the topics of
      // `serviceman`.
      const role = mode === 'provider' && who === 'serviceman' ? 'serviceman' : mode;
      runApp(role, () => zones[role]);
      // Not awaited, so that the next steps can change the account or zone while this work is
      // still in the hub's queue.
      void morvanePush.sync();
    };
    enter('customer');
    const steps: (() => Promise<void> | void)[] = [
      async () => {
        who = (['customer', 'provider', 'serviceman'] as const)[roll(3)] ?? 'customer';
        await signedIn(backend.signIn(who), who === 'serviceman' ? 'serviceman' : 'owner');
        enter(who === 'customer' ? 'customer' : 'provider');
      },
      () => {
        who = 'guest';
        forgetOnDevice();
      },
      () => enter(roll(2) ? 'customer' : 'provider'),
      () => {
        zones[(['customer', 'provider', 'serviceman'] as const)[roll(3)] ?? 'customer'] = String(roll(4) + 1);
        void morvanePush.sync();
      },
      () => morvanePush.sync(),
    ];
    for (let step = 0; step < 12; step++) await steps[roll(steps.length)]?.();

    // From here on requests succeed, so the syncs below must repair whatever the failures have
    // left behind.
    reliable = true;
    const { mode } = modeController;
    const apps = { guest: [mode], customer: [who], provider: ['customer', who], serviceman: [who] } as const;
    // Each role's app runs once more, so that its zone is known.
    for (const role of apps[who] as readonly MorvanePushRole[]) {
      runApp(role, () => zones[role]);
      await morvanePush.sync();
    }
    const customers = ['customer', `customer-${zones.customer}`, `zone_${zones.customer}_customer`];
    const providers = ['provider-admin', `provider-admin-${zones.provider}`];
    // For example, a provider with the customer zone "3" and the provider zone "2" needs
    // `customer`, `customer-3`, `zone_3_customer`, `provider-admin` and `provider-admin-2`.
    const right = {
      guest: mode === 'customer' ? customers : [],
      customer: customers,
      provider: [...customers, ...providers],
      serviceman: ['provider-serviceman', `provider-serviceman-${zones.serviceman}`],
    };
    // Sorted, because the order of the subscriptions depends on the steps. The label names the
    // seed, with which a failing run can be repeated.
    expect(push.topics.toSorted(), `seed ${seed}, ${who} in ${mode}`).toEqual(right[who].toSorted());
  }
});

const toProviders: PushMessage = {
  from: '/topics/provider-admin-3',
  data: { type: 'booking', title: 'New' },
};
/**
 * Has neither a topic nor a `user_type`, so the hub can't tell the role and takes the active one.
 */
const direct: PushMessage = { data: { type: 'chatting', title: 'Hello' } };

test('a message reaches the running role that it is for', async () => {
  const { backend } = await startApp({ as: 'provider' });
  const customer = runApp('customer');
  await morvanePush.sync();
  backend.pushes.follow('test-device', 'provider-admin');
  backend.push({ type: 'general', title: 'For customers', body: '' }, { topic: 'customer' });
  backend.push({ type: 'general', title: 'For providers', body: '' }, { topic: 'provider-admin' });
  // Sent without a topic, and its type points to no role, so it goes to the active app.
  backend.push({ type: 'general', title: 'For the phone', body: '' }, { token: 'test-device' });
  expect(customer.messages.map((message) => message.data.title)).toEqual(['For customers', 'For the phone']);
});

test('a tap on another role’s notification enters that role first, and then opens it once', async () => {
  const { push } = await startApp({ as: 'provider' });
  await morvaneSession.refreshRoles();
  modeController.enterMode('customer');
  const customer = runApp('customer');
  await morvanePush.sync();

  push.tap(direct);
  expect(customer.opened).toEqual([direct]);

  push.tap(toProviders);
  expect(customer.opened).toHaveLength(1);
  expect(modeController.mode).toBe('provider');
  // The customer's app never sees this message. The hub holds it until the provider's app asks for
  // it.
  expect(await morvanePush.launchMessage('provider')).toEqual(toProviders);
  // Registering an app opens a message that is still held for its role. `launchMessage` has
  // already taken this one, so it isn't opened a second time.
  const provider = runApp('provider');
  expect(provider.opened).toEqual([]);
  expect(await morvanePush.launchMessage('provider')).toBeUndefined();
});

test('the notification that started the app opens the role that it is for', async () => {
  const { push } = await startApp({ as: 'provider' });
  modeController.loadSavedMode();
  push.opening = toProviders;
  // Asking for the customer reads the launch message and enters the provider role, but leaves the
  // message for the provider's app to collect.
  expect(await morvanePush.launchMessage('customer')).toBeUndefined();
  expect(modeController.mode).toBe('provider');
  expect(await morvanePush.launchMessage('provider')).toEqual(toProviders);
});

// These messages have no topic, so their content decides. A `bidding` message with a `provider_id`
// is for the customer, and one without it is for providers.
test.each([
  [{ type: 'chatting', user_type: 'customer' }, 'provider'],
  [{ type: 'chatting', user_type: 'provider-admin' }, 'customer'],
  [{ type: 'bidding', post_id: 'p' }, 'provider'],
  [{ type: 'bidding', post_id: 'p', provider_id: 'b' }, 'customer'],
  [{ type: 'crm', crm_type: 'job_reminder' }, 'provider'],
  [{ type: 'loyalty_point' }, 'customer'],
] as const)('who has both roles opens %o as a %s', async (data, role) => {
  const { push } = await startApp({ as: 'provider' });
  await morvaneSession.refreshRoles();
  // Starts in the opposite role, so that the final mode proves that the tap has switched it.
  modeController.enterMode(role === 'provider' ? 'customer' : 'provider');
  runApp(modeController.mode);
  await morvanePush.sync();
  push.tap({ data: { title: 'Title', ...data } });
  expect(modeController.mode).toBe(role);
});

test('what may be for either role can be opened in the other one', async () => {
  const { push } = await startApp({ as: 'provider' });
  await morvaneSession.refreshRoles();
  modeController.enterMode('customer');
  const { opened } = runApp('customer');
  await morvanePush.sync();
  // A `booking` message may concern either role. It opens in the active app, and the hub remembers
  // it so that `otherRole` can offer the provider's app.
  const request = { data: { title: 'New request', type: 'booking', booking_id: 'b' } };
  push.tap(request);
  expect([opened, morvanePush.otherRole]).toEqual([[request], 'provider']);
  morvanePush.openInOtherRole();
  expect(await morvanePush.launchMessage('provider')).toEqual(request);
});

/*
 * Shows a minimal home page for any role: the user's name and phone number, or a guest heading,
 * with buttons to switch role, sign in or log out. When a signed-in user opens it, `askWho`
 * requests the role's own endpoint and picks the user out of the answer through `whoIs`, and
 * `Loaded` renders the result. Logging out notifies the server, ends the local session and returns
 * to the role chooser, in that order.
 */
import { ArrowLeftRight, LogOut } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { succeeded } from '#/shared/api/answer';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { one, type Of, record, text } from '#/shared/records/record';
import { signedOut } from '#/shared/session/account';
import type { Role } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { shellClient } from '#/shared/session/shell-client';
import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { modeController } from './mode-controller';

const names = { firstName: text, lastName: text, phone: text };
const User = record(names);
/**
 * Serves two answers: the customer's names are read from the top level, the serviceman's from the
 * nested `user`.
 */
const Info = record({ ...names, user: one(User) });
const Overview = record({ providerInfo: one(record({ owner: one(User) })) });
type User = Of<typeof User>;

/**
 * Each role has its own endpoint and its own place for the user in the answer. `read` hides this
 * difference, so a new role needs just another entry here.
 */
const whoIs: Record<Role, { path: string; read: (content: unknown) => User | undefined }> = {
  customer: { path: '/api/v1/customer/info', read: (content) => Info.read(content) },
  provider: {
    path: '/api/v1/provider/account/overview',
    read: (content) => Overview.fromJson(content).providerInfo?.owner,
  },
  serviceman: { path: '/api/v1/serviceman/info', read: (content) => Info.fromJson(content).user },
};

async function askWho(role: Role) {
  const { path, read } = whoIs[role];
  const answer = await shellClient.getData(path);
  // A failed request and an answer without a user both give undefined.
  return succeeded(answer) ? read(answer.content) : undefined;
}

/** Says who is signed in, and leads to the other role or out. */
export const PlainHome = observer(function PlainHome({ role }: { role: Role }) {
  const [user] = useState(() => new Load<User>());
  useEffect(() => {
    // Guests have no account to ask for, so the load isn't started and the page shows the guest
    // heading instead.
    if (morvaneSession.isLoggedIn) void user.from(() => askWho(role));
  }, [user, role]);

  const other = role === 'customer' ? 'provider' : 'customer';
  const leave = () => {
    // Neither request is awaited, so a slow or failed one doesn't hold up the logout. They must
    // start before `signedOut`, while the user still counts as signed in. For a provider the path
    // becomes '/api/v1/provider/update/fcm-token'; only servicemen also call a logout endpoint.
    void shellClient.postData(`/api/v1/${role}/update/fcm-token`, { _method: 'put', fcm_token: '@' });
    if (role === 'serviceman') void shellClient.postData('/api/v1/serviceman/auth/logout', {});
    signedOut();
    modeController.backToChooser();
  };

  return (
    <main className="m-auto flex w-full max-w-md flex-col gap-3 px-6 py-10">
      <p className="text-accent text-default font-medium">{t(`morvane_${role}`)}</p>
      {morvaneSession.isLoggedIn ? (
        <Loaded load={user}>
          {({ firstName = '', lastName = '', phone }) => (
            <div className="mb-4">
              <h1 className="text-over-large font-bold break-words">{`${firstName} ${lastName}`}</h1>
              <p className="text-hint">{phone}</p>
            </div>
          )}
        </Loaded>
      ) : (
        <h1 className="text-over-large mb-4 font-bold">{t('guest')}</h1>
      )}
      {role !== 'serviceman' && (
        <Button
          look="outlined"
          icon={<ArrowLeftRight size={18} />}
          onClick={() => modeController.switchTo(other)}
        >
          {t(`morvane_switch_to_${other}`)}
        </Button>
      )}
      {morvaneSession.isLoggedIn ? (
        <Button look="soft" icon={<LogOut size={18} />} onClick={leave}>
          {t('logout')}
        </Button>
      ) : (
        <Button onClick={() => modeController.enterMode('customer', { signIn: true })}>{t('sign_in')}</Button>
      )}
    </main>
  );
});

import { hasPlugin, isNative, nativePlugin } from './device';
import { network } from './network';

export type SocialMedium = 'google' | 'facebook';

export interface SocialAccount {
  email?: string | undefined;
  name?: string | undefined;
  /** Token that proves to the server that the account belongs to the user. */
  token: string;
  id?: string | undefined;
  picture?: string | undefined;
}

/** Lets a developer choose one of the local test server's accounts. */
type Choose = (accounts: readonly SocialAccount[]) => Promise<SocialAccount | undefined>;

/**
 * Returns whether sign-in with Google or Facebook is possible. Some Android builds lack the settings for it.
 */
export function offersSocialMedium(medium: SocialMedium) {
  if (!isNative) return network.hasStandIn;
  return (
    hasPlugin('FirebaseAuthentication') &&
    (medium === 'google' || Boolean(import.meta.env?.VITE_FACEBOOK_APP))
  );
}

interface SignIn {
  user: {
    email: string | null;
    displayName: string | null;
    providerData: { providerId: string; uid: string; email: string | null }[];
  } | null;
  credential: { accessToken?: string } | null;
}

interface SocialPlugin {
  signInWithGoogle(options: { useCredentialManager: boolean }): Promise<SignIn>;
  signInWithFacebook(): Promise<SignIn>;
  signOut(): Promise<void>;
}

const plugin = () => nativePlugin<SocialPlugin>('FirebaseAuthentication');

/** Signs in with a Google or Facebook account. Resolves to `undefined` if the user cancels. */
export async function signInWithSocialMedium(medium: SocialMedium, choose: Choose) {
  return isNative ? askAndroid(medium) : choose(await standInAccounts(medium));
}

export async function signOutOfSocialMedia() {
  if (hasPlugin('FirebaseAuthentication')) await (await plugin()).signOut();
}

/** Returns whether the user has cancelled: Google reports error 12501, Facebook a text with "cancel". */
const isCancelled = (error: unknown) => error instanceof Error && /^12501\b|cancel/i.test(error.message);

async function askAndroid(medium: SocialMedium): Promise<SocialAccount | undefined> {
  const android = await plugin();
  const signIn =
    medium === 'google'
      ? // With the credential manager, Google returns no access token.
        android.signInWithGoogle({ useCredentialManager: false })
      : android.signInWithFacebook();
  const signedIn = await signIn.catch((error: unknown) => {
    if (isCancelled(error)) return undefined;
    throw error;
  });
  const token = signedIn?.credential?.accessToken;
  if (!signedIn?.user || !token) return undefined;
  const { user } = signedIn;
  const own = user.providerData.find(({ providerId }) => providerId === `${medium}.com`);
  return {
    email: user.email ?? own?.email ?? undefined,
    name: user.displayName ?? undefined,
    token,
    id: own?.uid,
  };
}

interface StandInAccount {
  email: string;
  userName: string;
  token: string;
  unique_id: string;
  picture: string;
}

async function standInAccounts(medium: SocialMedium): Promise<SocialAccount[]> {
  const answer = await network.fetch(new Request(`${network.origin}/stand-in/social/${medium}`));
  if (!answer.ok) throw new Error(`There are no ${medium} accounts here`);
  const accounts = (await answer.json()) as StandInAccount[];
  return accounts.map(({ userName, unique_id: id, ...account }) => ({ ...account, name: userName, id }));
}

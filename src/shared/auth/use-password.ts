import { useState } from 'react';

import { type Identity, readIdentity } from '#/shared/phone/phone';

import type { Remembered } from './remembered-sign-in';

/**
 * Holds the text of the password field beside `useIdentity`. It may start with the remembered password, which
 * is only used for its own account and never shown.
 */
export function usePassword(identity: Identity | undefined) {
  const whose = identity?.value ?? '';
  /** `owner` is the account of a remembered password. A typed one has none. */
  const [now, set] = useState<{ text: string; owner?: string }>({ text: '' });
  const password = (now.owner ?? whose) === whose ? now.text : '';
  return {
    password,
    fill: ({ number, password: text }: Remembered) =>
      set((now) => (now.text || !text ? now : { text, owner: readIdentity(number, '')?.value ?? '' })),
    field: {
      value: password,
      canShow: now.owner !== whose,
      // The rest of a remembered password stays hidden, or deleting it letter by letter would reveal it.
      onChange: (text: string) => set(({ owner }) => (text && owner === whose ? { text, owner } : { text })),
    },
  };
}

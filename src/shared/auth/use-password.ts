import { useState } from 'react';

import { type Identity, readIdentity } from '#/shared/phone/phone';

import type { Remembered } from './remembered-sign-in';

/**
 * Holds the text of a password field. It may start with the remembered password, which is only used for its
 * own account and never shown.
 */
export function usePassword(identity: Identity | undefined) {
  const whose = identity?.value ?? '';
  /** `owner` is the account that a remembered password belongs to. A typed password has no `owner`. */
  const [now, set] = useState<{ text: string; owner?: string }>({ text: '' });
  const password = (now.owner ?? whose) === whose ? now.text : '';
  return {
    password,
    fill: ({ number, password: text }: Remembered) =>
      set((now) => (now.text || !text ? now : { text, owner: readIdentity(number, '')?.value ?? '' })),
    field: {
      value: password,
      canShow: now.owner !== whose,
      // Passwords with an `owner` stay hidden. Keep the `owner` until the user has emptied the field.
      onChange: (text: string) => set(({ owner }) => (text && owner === whose ? { text, owner } : { text })),
    },
  };
}

import { useState } from 'react';

import { type Identity, readIdentity } from '#/shared/phone/phone';

import type { Remembered } from './remembered-sign-in';

/**
 * For the password field beside the one that asks whose account it is. It may begin with the remembered password: that is
 * used for its own account alone, and shown to nobody.
 */
export function usePassword(identity: Identity | undefined) {
  const whose = identity?.value ?? '';
  /** The owner is known of a remembered one. */
  const [now, set] = useState<{ text: string; owner?: string }>({ text: '' });
  const password = (now.owner ?? whose) === whose ? now.text : '';
  return {
    password,
    fill: ({ number, password: text }: Remembered) =>
      set((now) => (now.text || !text ? now : { text, owner: readIdentity(number, '')?.value ?? '' })),
    field: {
      value: password,
      canShow: now.owner !== whose,
      // Whatever is left of it stays hidden: letter by letter it could be read all the same.
      onChange: (text: string) => set(({ owner }) => (text && owner === whose ? { text, owner } : { text })),
    },
  };
}

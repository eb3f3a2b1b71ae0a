import { useState } from 'react';

import { atStart } from '#/platform/process';
import { splitPhone } from '#/shared/phone/phone';
import { morvaneSession } from '#/shared/session/session';

interface Typed {
  text: string;
  dialCode: string;
}

let typed: Typed | undefined;
atStart(() => {
  typed = undefined;
  morvaneSession.onSignOut(() => {
    typed = undefined;
  });
});

/**
 * Holds the text of a field for a phone number or e-mail address. The text typed on the previous page, such
 * as the sign-in page, is filled in if `fits` accepts it.
 */
export function useIdentity(usualDialCode: string, fits: (text: string) => boolean = () => true) {
  const [identity, set] = useState<Typed>(() =>
    typed && fits(typed.text) ? typed : { text: '', dialCode: usualDialCode },
  );
  const change = (part: Partial<Typed>) =>
    set((now) => {
      typed = { ...now, ...part };
      return typed;
    });
  return {
    ...identity,
    /** Fills in a remembered phone number or e-mail address, unless the field has a text already. */
    fill: (known: string) => {
      const { number: text, dialCode } = splitPhone(known, usualDialCode);
      set((now) => (now.text ? now : { text, dialCode }));
    },
    field: {
      value: identity.text,
      onChange: (text: string) => change({ text }),
      dialCode: identity.dialCode,
      onDialCode: (dialCode: string) => change({ dialCode }),
    },
  };
}

import { useState } from 'react';

/** For a password field that may begin with the remembered one: that is used, and shown to nobody. */
export function usePassword() {
  const [{ password, isRemembered }, set] = useState({ password: '', isRemembered: false });
  return {
    password,
    fill: (known: string) =>
      set((now) => (now.password || !known ? now : { password: known, isRemembered: true })),
    field: {
      value: password,
      canShow: !isRemembered,
      // Whatever is left of it stays hidden: letter by letter it could be read all the same.
      onChange: (typed: string) =>
        set((now) => ({ password: typed, isRemembered: now.isRemembered && typed !== '' })),
    },
  };
}

import { ChevronDown } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { word } from '#/ui/words';

import { pickCountry } from './country-picker';
import { Flag } from './flag';

interface DialCodeProps {
  dialCode: string;
  onChange: (dialCode: string) => void;
  disabled?: boolean | undefined;
  hidden?: boolean;
}

/** Button in front of a phone number that shows the dial code and opens the list of countries. */
export const DialCode = observer(function DialCode({
  dialCode,
  onChange,
  disabled = false,
  hidden = false,
}: DialCodeProps) {
  const [country, setCountry] = useCountryOf(dialCode);
  const choose = async () => {
    const picked = await pickCountry({ favorites: [country, 'BD'] });
    if (!picked) return;
    setCountry(picked);
    onChange(picked.dialCode);
  };
  return (
    <button
      type="button"
      disabled={disabled}
      hidden={hidden}
      onClick={() => void choose()}
      aria-label={`${word('country_code')} ${dialCode}`}
      className="border-line -ms-3.5 flex min-h-11 shrink-0 items-center gap-1.5 border-e ps-3.5 pe-2"
    >
      <Flag code={country} />
      <span className="text-[max(16px,var(--size-default))]">{dialCode}</span>
      <ChevronDown size={16} className="text-hint" aria-hidden />
    </button>
  );
});

/**
 * Returns the country whose flag is shown for a dial code. If several countries share the code, it is the one
 * that the user has picked, or else the first in the list.
 */
function useCountryOf(dialCode: string) {
  const [country, setCountry] = useState({ code: 'BD', dialCode: '+880' });
  const known = country.dialCode === dialCode;

  useEffect(() => {
    if (known) return undefined;
    let gone = false;
    const look = async () => {
      const { findCountry } = await import('./countries');
      const found = findCountry(dialCode);
      if (found && !gone) setCountry(found);
    };
    // Ignores errors: if the list of countries can't be loaded, only the flag is missing.
    look().catch(() => {});
    return () => {
      gone = true;
    };
  }, [dialCode, known]);

  return [known ? country.code : '', setCountry] as const;
}

import { BriefcaseBusiness, House, MapPin } from 'lucide-react';

/** What an address can be to its owner, in the order in which one chooses; the texts have the same keys. */
export const labelIcons = { home: House, office: BriefcaseBusiness, others: MapPin };
export type AddressLabel = keyof typeof labelIcons;

export function readLabel(text = ''): AddressLabel | undefined {
  const word = text.toLowerCase();
  return Object.hasOwn(labelIcons, word) ? (word as AddressLabel) : undefined;
}

import { BriefcaseBusiness, House, MapPin } from 'lucide-react';

import { t } from '#/ui/texts';

/** What an address can be to its owner, in the order in which one chooses. */
export const labelIcons = { home: House, office: BriefcaseBusiness, others: MapPin };
export type AddressLabel = keyof typeof labelIcons;

export function readLabel(text = ''): AddressLabel | undefined {
  const word = text.toLowerCase();
  return Object.hasOwn(labelIcons, word) ? (word as AddressLabel) : undefined;
}

/** How an address is called; one that another app saved may have a name of its own. */
export function labelName(text: string | undefined) {
  const label = readLabel(text);
  return label || !text ? t(`label_${label ?? 'others'}`) : text;
}

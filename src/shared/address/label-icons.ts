import { BriefcaseBusiness, House, MapPin } from 'lucide-react';

import { t } from '#/ui/texts';

/** Icons of the labels that an address can have, in the order in which the form shows them. */
export const labelIcons = { home: House, office: BriefcaseBusiness, others: MapPin };
export type AddressLabel = keyof typeof labelIcons;

export function readLabel(text = ''): AddressLabel | undefined {
  const word = text.toLowerCase();
  return Object.hasOwn(labelIcons, word) ? (word as AddressLabel) : undefined;
}

/** Returns a label's name for the user. Addresses that another app has saved may have labels of their own. */
export function labelName(text: string | undefined) {
  const label = readLabel(text);
  return label || !text ? t(`label_${label ?? 'others'}`) : text;
}

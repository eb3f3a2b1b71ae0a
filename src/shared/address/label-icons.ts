import { BriefcaseBusiness, House, MapPin } from 'lucide-react';

import { t } from '#/ui/texts';

/** Icons of the labels that an address can have, in the order in which the form shows them. */
export const labelIcons = { home: House, office: BriefcaseBusiness, others: MapPin };
export type AddressLabel = keyof typeof labelIcons;

export function readLabel(text = ''): AddressLabel | undefined {
  const word = text.toLowerCase();
  return Object.hasOwn(labelIcons, word) ? (word as AddressLabel) : undefined;
}

/**
 * Returns the label's name in the user's language. A label that this app doesn't know is returned unchanged.
 */
export function labelName(text: string | undefined) {
  const label = readLabel(text);
  return label || !text ? t(`label_${label ?? 'others'}`) : text;
}

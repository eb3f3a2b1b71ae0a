import { capitalised } from '#/shared/form/string-parser';
import type { Service } from '#/shared/service/service-model';

interface Booked {
  variantKey?: string | undefined;
  service?: Pick<Service, 'variationsAppFormat'> | undefined;
}

/**
 * Returns a variation's name. If it is no longer sold, makes the name from its key: "1-2-rooms" becomes "1-2
 * rooms".
 */
export const variantOf = ({ variantKey = '', service }: Booked) =>
  service?.variationsAppFormat?.zoneWiseVariations?.find((variation) => variation.variantKey === variantKey)
    ?.variantName ?? capitalised(variantKey.replace(/(?<!\d)-|-(?!\d)/g, ' ').trim());

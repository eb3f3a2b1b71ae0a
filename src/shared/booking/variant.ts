import { capitalised } from '#/shared/form/string-parser';
import type { Service } from '#/shared/service/service-model';

interface Booked {
  variantKey?: string | undefined;
  service?: Pick<Service, 'variationsAppFormat'> | undefined;
}

/** The name of a variation. One that is sold no more has only its key: "1-2-rooms" reads as "1-2 rooms". */
export const variantOf = ({ variantKey = '', service }: Booked) =>
  service?.variationsAppFormat?.zoneWiseVariations?.find((variation) => variation.variantKey === variantKey)
    ?.variantName ?? capitalised(variantKey.replace(/(?<!\d)-|-(?!\d)/g, ' ').trim());

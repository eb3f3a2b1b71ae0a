import { capitalised } from '#/shared/form/string-parser';

/** "1-2-rooms" as people read it: "1-2 rooms". */
export const variantOf = ({ variantKey = '' }: { variantKey?: string | undefined }) =>
  capitalised(variantKey.replace(/(?<!\d)-|-(?!\d)/g, ' ').trim());

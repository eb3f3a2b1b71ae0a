import { capitalised } from '#/shared/form/string-parser';

/** "2-bedroom-flat" as people read it. */
export const variantOf = ({ variantKey = '' }: { variantKey?: string | undefined }) =>
  capitalised(variantKey.replaceAll('-', ' ').trim());

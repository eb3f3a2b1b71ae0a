import { configuration } from '#/shared/side/side';
import { digits, t } from '#/ui/texts';

import { formatFileSize } from './file-size';

interface More {
  /** How wide a picture should be for its height, such as "3:1". */
  shape?: string;
  /** In bytes; the one for pictures when it is left out. */
  most?: number | undefined;
}

/** "PNG, JPG · up to 5.00 MB · 3:1": what may be uploaded. */
export function fileRules(
  formats: readonly string[],
  { shape, most = configuration().maxImageUploadSize }: More = {},
) {
  const size = most && t('less_than', { size: digits(formatFileSize(most)) });
  return [formats.join(', ').toUpperCase(), size, shape && digits(shape)].filter(Boolean).join(' · ');
}

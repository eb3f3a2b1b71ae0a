import { configuration } from '#/shared/side/side';
import { digits, t } from '#/ui/texts';

import { formatFileSize } from './file-size';

interface More {
  /** Aspect ratio that a picture should have, such as "3:1". */
  shape?: string;
  /** Largest size in bytes. The default is the limit for pictures. */
  most?: number | undefined;
}

/** Describes what may be uploaded, such as "PNG, JPG · up to 5.00 MB · 3:1". */
export function fileRules(
  formats: readonly string[],
  { shape, most = configuration().maxImageUploadSize }: More = {},
) {
  const size = most && t('less_than', { size: digits(formatFileSize(most)) });
  return [formats.join(', ').toUpperCase(), size, shape && digits(shape)].filter(Boolean).join(' · ');
}

import { configuration } from '#/shared/side/side';
import { digits, t } from '#/ui/texts';

import { formatFileSize } from './file-size';

/** "PNG, JPG · up to 5.00 MB": what may be uploaded. */
export function fileRules(formats: readonly string[], ...more: string[]) {
  const { maxImageUploadSize: most } = configuration();
  const size = most && t('less_than', { size: digits(formatFileSize(most)) });
  return [formats.join(', ').toUpperCase(), size, ...more].filter(Boolean).join(' · ');
}

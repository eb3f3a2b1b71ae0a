import { t } from '#/ui/texts';

const kilobyte = 1024;
const megabyte = 1024 * kilobyte;
const gigabyte = 1024 * megabyte;

/** Formats a file size for a sentence, such as "1.50 MB". */
export function formatFileSize(bytes: number) {
  if (bytes < kilobyte) return `${bytes} B`;
  if (bytes < megabyte) return `${(bytes / kilobyte).toFixed(2)} ${t('kb')}`;
  if (bytes < gigabyte) return `${(bytes / megabyte).toFixed(2)} ${t('mb')}`;
  return `${(bytes / gigabyte).toFixed(2)} GB`;
}

export const ImageSize = {
  /** Formats a file size for the short label under an attachment, such as "1.5 MB". */
  getFileSizeFromPlatformFileToString: ({ size }: Pick<File, 'size'>) =>
    size > megabyte ? `${(size / megabyte).toFixed(1)} MB` : `${(size / kilobyte).toFixed(1)} KB`,
};

import { chooseFiles, rewriteImage, type Shrinking } from '#/platform/files';
import { configuration } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { digits, t } from '#/ui/texts';

import { formatFileSize } from './file-size';

export const imageFormats = ['png', 'jpg', 'jpeg', 'gif', 'webp'] as const;
export const documentFormats = [...imageFormats, 'pdf', 'csv', 'txt', 'xls', 'xlsx', 'doc', 'docx'] as const;
export const videoFormats = [
  'mp4',
  'mkv',
  'avi',
  'mov',
  'wmv',
  'flv',
  'webm',
  'mpeg',
  'mpg',
  'm4v',
  '3gp',
  'ogv',
] as const;

const imageTypes = 'image/png,image/jpeg,image/gif,image/webp';
// Some systems don't count these extensions as videos, so `video/*` alone would hide such files.
const videoTypes = 'video/*,.mkv,.flv,.wmv,.ogv';

/** Returns the file's extension. If Android gives a name without one, it is taken from the MIME type. */
function extensionOf({ name, type }: File) {
  const [text, mark] = name.includes('.') ? [name, '.'] : [type, '/'];
  return text.slice(text.lastIndexOf(mark) + 1).toLowerCase();
}

/** Returns an error text if the file's format isn't in the list. An empty list allows all formats. */
export function validateFileExtension(file: File, formats: readonly string[]) {
  if (formats.length === 0 || formats.includes(extensionOf(file))) return undefined;
  return `${t('invalid_file_type')} ${t('allowed_formats')}: ${formats.join(', ')}`;
}

export function validateFileSize({ size }: File, limit: number) {
  if (size === 0) return t('file_is_empty');
  if (size <= limit) return undefined;
  return digits(
    `${t('file_size')} (${formatFileSize(size)}) ${t('exceeds_maximum_allowed_size')} (${formatFileSize(limit)})`,
  );
}

/**
 * Returns the error text of the first file with a problem. With `several`, the text contains the file's
 * number.
 */
function firstProblem<T>(files: readonly T[], several: boolean, problemOf: (file: T) => string | undefined) {
  for (const [index, file] of files.entries()) {
    const problem = problemOf(file);
    if (problem) return several ? `${t('file')} ${digits(index + 1)}: ${problem}` : problem;
  }
  return undefined;
}

interface Wanted {
  kind: 'Image' | 'Multiple images' | 'Video' | 'File' | 'Document';
  formats: readonly string[];
  accept?: string;
  multiple?: boolean;
  limit?: number | undefined;
  camera?: boolean;
  shrinking?: Shrinking;
  /** Called as soon as files are chosen. Preparing large photos for the upload then takes a while. */
  onChosen?: (() => void) | undefined;
}

async function pick({
  kind,
  formats,
  accept,
  multiple = false,
  limit,
  camera = false,
  shrinking = {},
  onChosen,
}: Wanted): Promise<File[]> {
  try {
    const chosen = await chooseFiles({
      accept: accept ?? formats.map((format) => `.${format}`).join(),
      multiple,
      camera,
    });
    if (chosen.length > 0) onChosen?.();
    let problem = firstProblem(chosen, multiple, (file) => validateFileExtension(file, formats));
    if (!problem) {
      const files: (File | undefined)[] = [];
      // Process one photo after the other: each takes about 50 MB of memory, which cheap phones may not have.
      const rewrite = (file: File) => rewriteImage(file, shrinking).catch(() => undefined);
      for (const file of chosen)
        files.push(validateFileExtension(file, imageFormats) ? file : await rewrite(file));
      const most = limit ?? configuration().maxImageUploadSize ?? 20 * 1024 * 1024;
      problem = firstProblem(files, multiple, (file) =>
        file ? validateFileSize(file, most) : t('picture_not_readable'),
      );
      if (!problem) return files.filter((file) => file !== undefined);
    }
    showMessage(problem, { type: 'error' });
  } catch (error) {
    console.debug(`${kind} picking error: `, error);
  }
  return [];
}

/** Lets users pick files, and checks each file. All uploaded files are picked here. */
export const FileValidationHelper = {
  validateAndPickImage: async ({ camera = false, ...shrinking }: Shrinking & { camera?: boolean } = {}) =>
    (await pick({ kind: 'Image', formats: imageFormats, accept: imageTypes, camera, shrinking })).at(0),

  validateAndPickMultipleImages: (onChosen?: () => void) =>
    pick({ kind: 'Multiple images', formats: imageFormats, accept: imageTypes, multiple: true, onChosen }),

  validateAndPickVideo: async () => {
    const limit = configuration().maxVideoUploadSize ?? Infinity;
    return (await pick({ kind: 'Video', formats: videoFormats, accept: videoTypes, limit })).at(0);
  },

  validateAndPickFile: async (
    formats: readonly string[],
    { maxFileSizeInMB }: { maxFileSizeInMB?: number } = {},
  ) => (await pick({ kind: 'File', formats, limit: maxFileSizeInMB && maxFileSizeInMB * 1024 * 1024 })).at(0),

  validateAndPickDocuments: () => pick({ kind: 'Document', formats: documentFormats, multiple: true }),
};

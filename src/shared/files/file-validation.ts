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
// Some systems don't count the listed extensions as videos.
const videoTypes = 'video/*,.mkv,.flv,.wmv,.ogv';

/** Returns the file's extension. If Android gives a name without one, the MIME type tells it. */
function extensionOf({ name, type }: File) {
  const [text, mark] = name.includes('.') ? [name, '.'] : [type, '/'];
  return text.slice(text.lastIndexOf(mark) + 1).toLowerCase();
}

/** Returns an error text if the file has none of the formats. An empty list allows all. */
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

/** Returns the first file's problem. If there can be several files, the text names that file's number. */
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
  /** Called when files have been chosen. Large photos then take a while until they are ready to upload. */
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
      // One photo after the other: opening one takes 50 MB of memory, and fails if the phone has less.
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

/** Lets users pick files. Nothing else in the app does, so that every file is checked before it is uploaded. */
export const FileValidationHelper = {
  validateAndPickImage: async ({ camera = false, ...shrinking }: Shrinking & { camera?: boolean } = {}) =>
    (await pick({ kind: 'Image', formats: imageFormats, accept: imageTypes, camera, shrinking })).at(0),

  validateAndPickMultipleImages: (onChosen?: () => void) =>
    pick({ kind: 'Multiple images', formats: imageFormats, accept: imageTypes, multiple: true, onChosen }),

  /** Lets the user pick a video of any length. */
  validateAndPickVideo: async () => {
    const limit = configuration().maxVideoUploadSize ?? Infinity;
    return (await pick({ kind: 'Video', formats: videoFormats, accept: videoTypes, limit })).at(0);
  },

  /** Lets the user pick a single file in one of the given formats. */
  validateAndPickFile: async (
    formats: readonly string[],
    { maxFileSizeInMB }: { maxFileSizeInMB?: number } = {},
  ) => (await pick({ kind: 'File', formats, limit: maxFileSizeInMB && maxFileSizeInMB * 1024 * 1024 })).at(0),

  validateAndPickDocuments: () => pick({ kind: 'Document', formats: documentFormats, multiple: true }),
};

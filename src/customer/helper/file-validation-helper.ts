/*
 * Checks files against the configured size limit, read when needed.
 */
import { fileValidation } from '#/shared/files/file-validation';

import { configuration } from './configuration';

export const FileValidationHelper = fileValidation({ maxSize: () => configuration().maxImageUploadSize });

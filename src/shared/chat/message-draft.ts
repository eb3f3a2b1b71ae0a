import { action, observable, observableRef } from 'mobx';

import { withoutMarks } from '#/platform/plain-text';
import type { MultipartBody } from '#/shared/api/request-client';
import { FileValidationHelper } from '#/shared/files/file-validation';

/** Content of a message. Its files are either pictures or documents, never both. */
export interface Written {
  readonly text: string;
  readonly images: readonly MultipartBody[];
  readonly documents: readonly File[];
}

export const filesOf = ({ images, documents }: Omit<Written, 'text'>) => [
  ...images.map(({ file }) => file),
  ...documents,
];

export const mostFiles = 5;

export class MessageDraft implements Written {
  @observable accessor text = '';
  @observableRef accessor images: readonly MultipartBody[] = [];
  @observableRef accessor documents: readonly File[] = [];
  /** Whether more files were picked than a message can hold. */
  @observable accessor isOverLimit = false;
  /** Whether picked photos are still being made smaller. */
  @observable accessor isPreparing = false;

  get files() {
    return filesOf(this);
  }

  get isEmpty() {
    return !this.text.trim() && this.files.length === 0;
  }

  @action attach({ images, documents }: Omit<Written, 'text'> = { images: [], documents: [] }) {
    this.images = images;
    this.documents = documents;
  }

  async pickImages() {
    const picked = await FileValidationHelper.validateAndPickMultipleImages(() => {
      this.isPreparing = true;
    });
    this.isPreparing = false;
    if (picked.length === 0) return;
    this.images = picked.slice(0, mostFiles).map((file, place) => ({ key: `files[${place}]`, file }));
    this.documents = [];
    this.isOverLimit = picked.length > mostFiles;
  }

  async pickDocuments() {
    const picked = await FileValidationHelper.validateAndPickDocuments();
    if (picked.length === 0) return;
    this.documents = picked.slice(0, mostFiles);
    this.images = [];
    this.isOverLimit = picked.length > mostFiles;
  }

  remove(file: File) {
    this.images = this.images.filter((image) => image.file !== file);
    this.documents = this.documents.filter((document) => document !== file);
    this.isOverLimit = false;
  }

  /** Returns the message and empties the draft. */
  take(): Written {
    const { images, documents } = this;
    // Remove invisible text-direction marks: this text is later compared with the loaded messages, which have
    // none.
    const text = withoutMarks(this.text).trim();
    this.text = '';
    this.attach();
    this.isOverLimit = false;
    return { text, images, documents };
  }
}

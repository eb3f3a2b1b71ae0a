import { observableRef } from 'mobx';

import { fileName, haveArrived } from '#/shared/files/have-arrived';
import { isObject } from '#/shared/records/record';

/** A picture of an identity document: stored, new, or a new one that replaces a stored one. */
export interface IdentityImage {
  readonly stored?: string;
  readonly picked?: File;
}

interface Rules {
  most: number;
  /** Whether stored pictures are read-only, and don't count towards the limit. */
  keepsStored?: boolean;
}

/** The pictures of an identity document, with the changes that are not saved yet. */
export class IdentityImages {
  @observableRef accessor images: readonly IdentityImage[];

  constructor(
    private readonly stored: readonly string[] = [],
    private readonly rules: Rules = { most: 5 },
  ) {
    this.images = stored.map((address) => ({ stored: address }));
  }

  get hasRoom() {
    const { most, keepsStored } = this.rules;
    return (keepsStored ? this.uploaded : this.images).length < most;
  }

  mayChange({ picked }: IdentityImage) {
    return picked !== undefined || !this.rules.keepsStored;
  }

  add(picked: File) {
    if (this.hasRoom) this.images = [...this.images, { picked }];
  }

  replace(image: IdentityImage, picked: File) {
    this.images = this.images.map((one) => (one === image ? { ...one, picked } : one));
  }

  /** Drops a newly picked file. If it replaced a stored picture, that picture shows again. */
  undo(image: IdentityImage) {
    this.images = this.images.flatMap((one) => {
      if (one !== image) return [one];
      return one.stored ? [{ stored: one.stored }] : [];
    });
  }

  remove(image: IdentityImage) {
    this.images = this.images.filter((one) => one !== image);
  }

  /**
   * Changes to keep in the draft: the names of deleted pictures, and the new files. Unchanged pictures are
   * left out, because the server may have other ones when the draft is restored.
   */
  get written() {
    return { gone: this.deleted, picked: this.images.filter(({ picked }) => picked) };
  }

  restore(written: unknown) {
    if (!isObject(written)) return;
    const { gone, picked } = written as IdentityImages['written'];
    this.images = [
      ...this.stored.flatMap((stored) => {
        const other = picked.find((image) => image.stored === stored);
        return other ?? (gone.includes(fileName(stored)) ? [] : { stored });
      }),
      ...picked.flatMap(({ stored = '', picked: file }) =>
        file && !this.stored.includes(stored) ? { picked: file } : [],
      ),
    ];
  }

  /** Whether the server has saved these pictures. `stored` are the pictures that the server has now. */
  areIn({ stored }: IdentityImages) {
    const wanted = this.images.flatMap((image) => image.picked ?? image.stored ?? []);
    return haveArrived(wanted, this.stored, stored);
  }

  get uploaded() {
    return this.images.flatMap(({ picked }) => picked ?? []);
  }

  /** File names of the stored pictures that have to be deleted. */
  get deleted() {
    const kept = new Set(this.images.filter(({ picked }) => !picked).map(({ stored }) => stored));
    return this.stored.filter((address) => !kept.has(address)).map(fileName);
  }
}

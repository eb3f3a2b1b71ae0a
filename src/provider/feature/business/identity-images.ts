import { observableRef } from 'mobx';

import { fileName, haveArrived } from '#/shared/files/have-arrived';
import { isObject } from '#/shared/records/record';

/** A picture of the set: stored, new, or a new one in place of a stored one. */
export interface IdentityImage {
  readonly stored?: string;
  readonly picked?: File;
}

interface Rules {
  most: number;
  /** Stored pictures stay as they are, and take nobody's place. */
  keepsStored?: boolean;
}

/** The pictures of somebody's identity document: those that the server has, and what is to become of them. */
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

  /** Takes back what was picked last: the stored picture shows again, a new one goes. */
  undo(image: IdentityImage) {
    this.images = this.images.flatMap((one) => {
      if (one !== image) return [one];
      return one.stored ? [{ stored: one.stored }] : [];
    });
  }

  remove(image: IdentityImage) {
    this.images = this.images.filter((one) => one !== image);
  }

  /** What a draft keeps: only what is to change, since other pictures may be stored by then. */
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

  /** Whether the server has them so now. */
  areIn({ stored }: IdentityImages) {
    const wanted = this.images.flatMap((image) => image.picked ?? image.stored ?? []);
    return haveArrived(wanted, this.stored, stored);
  }

  get uploaded() {
    return this.images.flatMap(({ picked }) => picked ?? []);
  }

  /** The file names of the stored pictures that go. */
  get deleted() {
    const kept = new Set(this.images.filter(({ picked }) => !picked).map(({ stored }) => stored));
    return this.stored.filter((address) => !kept.has(address)).map(fileName);
  }
}

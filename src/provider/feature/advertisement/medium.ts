import { observable, observableRef } from 'mobx';

/** A picture or film of an advertisement: the one that the server has, until another one is picked. */
export class Medium {
  @observableRef accessor picked: File | undefined;
  /** Where it can be seen. */
  @observable accessor address: string | undefined;

  constructor(stored?: string) {
    this.address = stored;
  }

  pick(file: File) {
    this.clear();
    this.picked = file;
    this.address = URL.createObjectURL(file);
  }

  clear() {
    if (this.picked && this.address) URL.revokeObjectURL(this.address);
    this.picked = this.address = undefined;
  }
}

import { observable } from 'mobx';

export type Side = 'shell' | 'customer' | 'provider' | 'serviceman';

class Theme {
  @observable accessor side: Side = 'shell';
  @observable accessor dark = false;

  /** The look stands on the document, so that dialogs have it too. */
  use(side: Side, dark = false) {
    this.side = side;
    this.dark = dark;
    if (!('document' in globalThis)) return;
    const { dataset } = document.documentElement;
    dataset.side = side;
    dataset.theme = dark ? 'dark' : 'light';
    document.querySelector('meta[name=theme-color]')?.setAttribute('content', dark ? '#151515' : '#ffffff');
  }
}

export const theme = new Theme();

import { observable } from 'mobx';

/** `part` is how much of the current upload has been sent, from 0 to 1. Busy buttons show it. */
export const uploading = observable({ part: undefined as number | undefined });

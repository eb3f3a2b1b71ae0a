import { observable } from 'mobx';

/** State of the current upload: `part` is the share that has been sent, from 0 to 1. Busy buttons show it. */
export const uploading = observable({ part: undefined as number | undefined });

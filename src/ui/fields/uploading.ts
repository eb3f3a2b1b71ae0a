import { observable } from 'mobx';

/** How much of the files that are being sent is there, from 0 to 1. Whatever waits for them shows that they move. */
export const uploading = observable({ part: undefined as number | undefined });

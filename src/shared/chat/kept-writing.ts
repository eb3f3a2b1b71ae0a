import { keptFiles } from '#/platform/kept-files';
import { preferences } from '#/platform/preferences';
import { flag, many, mapOf, type Of, record, text } from '#/shared/records/record';
import { chatWritingKey as key } from '#/shared/session/account';

import type { Written } from './draft';

/** `after` names the message below which it stands; `isUnsure` says that it may have arrived. */
const KeptMessage = record({ key: text, text, after: text, isUnsure: flag });
export type KeptMessage = Of<typeof KeptMessage>;
const Writing = record({ text, unsent: many(KeptMessage) });
type Writing = Of<typeof Writing>;
const Writings = mapOf(Writing);

type Files = Omit<Written, 'text'>;
/** Those of the message that is being written stand under an empty key, the others under that of their message. */
type FilesByMessage = Partial<Record<string, Files>>;

function readAll() {
  try {
    return Writings.read(JSON.parse(preferences.text(key) ?? '{}')) ?? {};
  } catch {
    return {};
  }
}

/** What somebody has written in a chat and not sent, or couldn't: it outlives the app. */
export const keptWriting = {
  read: (channelId: string): Writing => readAll()[channelId] ?? {},

  keep(channelId: string, writing: Writing) {
    const { [channelId]: before, ...others } = readAll();
    const isEmpty = !writing.text && !writing.unsent?.length;
    if (isEmpty && !before) return;
    preferences.set(
      key,
      JSON.stringify(Writings.write(isEmpty ? others : { ...others, [channelId]: writing })),
    );
  },

  readFiles: async (channelId: string) => ((await keptFiles.read(channelId)) ?? {}) as FilesByMessage,

  keepFiles(channelId: string, files: FilesByMessage) {
    const isEmpty = Object.keys(files).length === 0;
    return isEmpty ? keptFiles.forget(channelId) : keptFiles.keep(channelId, files);
  },
};

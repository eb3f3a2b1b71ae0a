import { preferences } from '#/platform/preferences';
import { atStart } from '#/platform/process';
import { many, mapOf, type Of, record, text } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';

const key = 'chat_writing';

const Writing = record({ text, unsent: many(record({ text, after: text })) });
type Writing = Of<typeof Writing>;

function readAll() {
  try {
    return mapOf(Writing).read(JSON.parse(preferences.text(key) ?? '{}')) ?? {};
  } catch {
    return {};
  }
}

/** Outlives the app: what somebody has written in a chat and not sent, or couldn't. */
export const keptWriting = {
  read: (channelId: string): Writing => readAll()[channelId] ?? {},

  keep(channelId: string, writing: Writing) {
    const { [channelId]: before, ...others } = readAll();
    const isEmpty = !writing.text && !writing.unsent?.length;
    if (isEmpty && !before) return;
    preferences.set(key, JSON.stringify(isEmpty ? others : { ...others, [channelId]: writing }));
  },
};

atStart(() => morvaneSession.onSignOut(() => preferences.remove(key)));

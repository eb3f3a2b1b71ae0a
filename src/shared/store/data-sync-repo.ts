import { Answer, succeeded } from '#/shared/api/answer';
import { isObject } from '#/shared/records/record';
import { side } from '#/shared/side/side';

import { atHand, type NameAtHand } from './at-hand';
import { audience } from './audience';
import { database } from './database';

/** Whether an answer comes from the server or was stored by an earlier start. */
export type DataSourceEnum = 'client' | 'local';

interface Cacheable {
  /** Makes it a POST. */
  body?: unknown;
  /** The answer is the same for all accounts and zones. */
  forEveryone?: boolean;
  /** Belongs to a first screen, and is read at once. */
  name?: NameAtHand;
}

/** The base of the repositories whose answers are kept for the next start. */
export class DataSyncRepo {
  protected get apiClient() {
    return side().client();
  }

  /** The fresh answer, whatever it says, or the stored one, if there is any. */
  async fetchData(uri: string, source: DataSourceEnum, { body, forEveryone = false, name }: Cacheable = {}) {
    const request = {
      ...audience(),
      endPoint: uri,
      body: body === undefined ? '' : JSON.stringify(body),
      forEveryone,
    };
    if (source === 'local') {
      const first = name && atHand.read(name, request);
      if (first) return new Answer(200, first);
      const row = await database.getCacheResponseById(request);
      return row && new Answer(200, JSON.parse(row.response));
    }
    const answer = await (body === undefined
      ? this.apiClient.getData(uri)
      : this.apiClient.readByPost(uri, body));
    // Who has signed out meanwhile leaves nothing behind.
    const isWanted = forEveryone || audience().account === request.account;
    // An answer without content would only push out one that shows something.
    if (isWanted && succeeded(answer) && hasContent(answer.content)) {
      if (name) atHand.keep(name, request, answer.body);
      void database.insertOrUpdate(request, JSON.stringify(answer.headers), toKeep(answer.body));
    }
    return answer;
  }
}

/** With a booking's code anybody could end the work: on the device it would lie open. */
const toKeep = (body: unknown) =>
  JSON.stringify(body, (key, value: unknown) => (key === 'booking_otp' ? undefined : value));

/** An empty list says something; an empty object never does. */
const hasContent = (content: unknown) =>
  Array.isArray(content) || (isObject(content) && Object.keys(content).length > 0);

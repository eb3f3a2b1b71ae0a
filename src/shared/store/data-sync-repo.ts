import { Answer, succeeded } from '#/shared/api/answer';
import { isObject } from '#/shared/records/record';
import { side } from '#/shared/side/side';

import { atHand, type NameAtHand } from './at-hand';
import { audience } from './audience';
import { database } from './database';

/** The source of a response: "client" asks the server, "local" reads an earlier response from the device. */
export type DataSourceEnum = 'client' | 'local';

interface Cacheable {
  /** The body of a POST. Without it the request is a GET. */
  body?: unknown;
  /** Whether the response is the same for all accounts and zones. */
  forEveryone?: boolean;
  /** Storage key for a response that the first screen shows at once. */
  name?: NameAtHand;
}

/** The base class of repositories whose responses are stored for the next start. */
export class DataSyncRepo {
  protected get apiClient() {
    return side().client();
  }

  /**
   * Returns the server's response, even if it is an error, or the stored response; undefined if none is
   * stored.
   */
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
    // Don't store data of an account that has signed out meanwhile.
    const isWanted = forEveryone || audience().account === request.account;
    // A response without content isn't stored, as it could replace one with content.
    if (isWanted && succeeded(answer) && hasContent(answer.content)) {
      if (name) atHand.keep(name, request, answer.body);
      void database.insertOrUpdate(request, JSON.stringify(answer.headers), toKeep(answer.body));
    }
    return answer;
  }
}

/**
 * Returns a response's body as JSON, without the booking's code: anybody who found the code on the device
 * could end the job with it.
 */
const toKeep = (body: unknown) =>
  JSON.stringify(body, (key, value: unknown) => (key === 'booking_otp' ? undefined : value));

/** Whether a response has content. An empty list counts as content, an empty object doesn't. */
const hasContent = (content: unknown) =>
  Array.isArray(content) || (isObject(content) && Object.keys(content).length > 0);

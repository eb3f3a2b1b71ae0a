import { observable } from 'mobx';

import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { flag01, isObject } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';

interface Requests {
  /** Marks an entry, or takes its mark away; the answer says which. */
  mark: (id: string) => Promise<Answer>;
  /** The codes that say that this was done. */
  marked: readonly string[];
  remove: (id: string) => Promise<Answer>;
}

interface Entry {
  readonly id?: string | undefined;
  readonly isFavorite?: boolean | undefined;
}

/**
 * What has become a favourite, or stopped being one, since the lists were loaded. All hearts ask here: so one tap shows
 * on every page that has the same entry.
 */
export class Favorites {
  private readonly changed = observable.map<string, boolean>();
  private readonly asked = new Set<string>();

  constructor(private readonly requests: Requests) {}

  has({ id = '', isFavorite = false }: Entry) {
    return this.changed.get(id) ?? isFavorite;
  }

  async toggle(id: string) {
    const answer = await this.ask(id, this.requests.mark);
    if (!answer) return;
    const isFavorite = isObject(answer.content) ? flag01.read(answer.content.status) : undefined;
    if (isFavorite === undefined || !succeeded(answer, ...this.requests.marked)) {
      ApiChecker.checkApi(answer);
      return;
    }
    this.changed.set(id, isFavorite);
    showMessage(answer.message, { type: isFavorite ? 'success' : 'info' });
  }

  /** False when the server didn't remove it. */
  async remove(id: string) {
    const answer = await this.ask(id, this.requests.remove);
    if (!answer) return false;
    if (succeeded(answer)) this.changed.set(id, false);
    else ApiChecker.checkApi(answer);
    return succeeded(answer);
  }

  /** One request for an entry at a time: a second one would undo the first. */
  private async ask(id: string, request: (id: string) => Promise<Answer>) {
    if (this.asked.has(id)) return undefined;
    this.asked.add(id);
    const answer = await request(id);
    this.asked.delete(id);
    return answer;
  }
}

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
  /** The same for a removal; without any, each answer that is no refusal says so. */
  removed?: readonly string[];
  /** An entry is no favourite any more. */
  onRemoved: (id: string) => void;
}

interface Entry {
  readonly id?: string | undefined;
  readonly isFavorite?: boolean | undefined;
  /** When the server was asked for it. */
  readonly favoriteAsOf?: number | undefined;
}

/**
 * What has become a favourite here, or stopped being one. All hearts ask here: so one tap shows on every page that has the
 * same entry, until a newer answer knows better.
 */
export class Favorites {
  private readonly changed = observable.map<string, { isFavorite: boolean; at: number }>();
  private readonly asked = new Set<string>();

  constructor(private readonly requests: Requests) {}

  has({ id = '', isFavorite = false, favoriteAsOf = -Infinity }: Entry) {
    const change = this.changed.get(id);
    return change && change.at > favoriteAsOf ? change.isFavorite : isFavorite;
  }

  async toggle(id: string) {
    const answer = await this.ask(id, this.requests.mark);
    if (!answer) return;
    const isFavorite = isObject(answer.content) ? flag01.read(answer.content.status) : undefined;
    if (isFavorite === undefined || !succeeded(answer, ...this.requests.marked)) {
      ApiChecker.checkApi(answer);
      return;
    }
    this.change(id, isFavorite);
    showMessage(answer.message, { type: isFavorite ? 'success' : 'info' });
  }

  /** False when the server didn't remove it. */
  async remove(id: string) {
    const answer = await this.ask(id, this.requests.remove);
    if (!answer) return false;
    const isRemoved = succeeded(answer, ...(this.requests.removed ?? []));
    if (isRemoved) this.change(id, false);
    else ApiChecker.checkApi(answer);
    return isRemoved;
  }

  private change(id: string, isFavorite: boolean) {
    this.changed.set(id, { isFavorite, at: performance.now() });
    if (!isFavorite) this.requests.onRemoved(id);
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

import { observable } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import type { ReadFailure } from '#/shared/api/ask';
import { change, type UnconfirmedChange, whenDone, whether } from '#/shared/api/change';
import { flag01, isObject } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

interface Requests {
  /** Marks an entry, or takes its mark away; the answer says which. */
  mark: (id: string) => Promise<Answer>;
  /** The codes that say that this was done. */
  marked: readonly string[];
  remove: (id: string) => Promise<Answer>;
  /** The same for a removal; without any, each answer that is no refusal says so. */
  removed?: readonly string[];
  /** Looks it up among the favourites that the server has; null when it is none. */
  find: (id: string) => Promise<object | ReadFailure | null>;
  /** An entry is no favourite any more. */
  onRemoved: (id: string) => void;
}

interface Entry {
  readonly id?: string | undefined;
  readonly isFavorite?: boolean | undefined;
  /** When the server was asked for it. */
  readonly favoriteAsOf?: number | undefined;
}

/** Whether it is a favourite now: it may have become one elsewhere, and a mark takes that away. */
const statusIn = ({ content }: Answer) => (isObject(content) ? flag01.read(content.status) : undefined);

/**
 * What has become a favourite here, or stopped being one. All hearts ask here: so one tap shows on every page that has the
 * same entry, until a newer answer knows better.
 */
export class Favorites {
  private readonly changed = observable.map<string, { isFavorite: boolean; at: number }>();
  private readonly asked = new Set<string>();
  /** Taps of which nobody knows yet what became of them. */
  private readonly unheard = new Map<string, UnconfirmedChange>();

  constructor(private readonly requests: Requests) {}

  has({ id = '', isFavorite = false, favoriteAsOf = -Infinity }: Entry) {
    const change = this.changed.get(id);
    return change && change.at > favoriteAsOf ? change.isFavorite : isFavorite;
  }

  async toggle(entry: Entry) {
    const { id = '' } = entry;
    const { mark, marked } = this.requests;
    await this.ask(id, !this.has(entry), mark, marked);
  }

  remove(id: string) {
    const { remove, removed } = this.requests;
    return this.ask(id, false, remove, removed);
  }

  /** One request for an entry at a time, and none again after a lost answer: a second one would undo the first. */
  private async ask(id: string, isWanted: boolean, send: Requests['mark'], codes: readonly string[] = []) {
    if (this.asked.has(id)) return false;
    this.asked.add(id);
    const before = this.unheard.get(id);
    const isDone = await before?.look();
    if (before && isDone !== false) {
      this.asked.delete(id);
      if (isDone === undefined) showMessage(t('change_not_known'));
      return before;
    }
    const request = send(id);
    const outcome = await change(request, {
      codes,
      about: { favorite: {} },
      isDone: () => whether(this.requests.find(id), (found) => (found !== null) === isWanted),
      doneText: (answer) => t((statusIn(answer) ?? isWanted) ? 'now_a_favorite' : 'no_favorite_any_more'),
    });
    this.asked.delete(id);
    if (typeof outcome === 'object') {
      this.unheard.set(id, outcome);
      void outcome.isDone.then(() => this.unheard.delete(id));
    }
    const status = statusIn(await request);
    return whenDone(outcome, () => this.change(id, status ?? isWanted));
  }

  private change(id: string, isFavorite: boolean) {
    this.changed.set(id, { isFavorite, at: performance.now() });
    if (!isFavorite) this.requests.onRemoved(id);
  }
}

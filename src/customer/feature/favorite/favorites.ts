import { observable } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import type { ReadFailure } from '#/shared/api/ask';
import { change, type UnconfirmedChange, whenDone, whether } from '#/shared/api/change';
import { flag01, isObject } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

interface Requests {
  /**
   * Adds an entry to the favourites, or removes it if it is there already. The response says whether it is a
   * favourite now.
   */
  mark: (id: string) => Promise<Answer>;
  /** Response codes that mean success of `mark`. */
  marked: readonly string[];
  remove: (id: string) => Promise<Answer>;
  /**
   * Response codes that mean success of `remove`. If missing, every response without an error counts as
   * success.
   */
  removed?: readonly string[];
  /** Looks an entry up in the server's list of favourites; null if it isn't there. */
  find: (id: string) => Promise<object | ReadFailure | null>;
  onRemoved: (id: string) => void;
}

interface Entry {
  readonly id?: string | undefined;
  readonly isFavorite?: boolean | undefined;
  /** Time at which `isFavorite` was requested from the server, as returned by `performance.now()`. */
  readonly favoriteAsOf?: number | undefined;
}

/**
 * Reads from a response whether the entry is a favourite now. The app can't know this beforehand: `mark`
 * toggles the status, which another device may have changed.
 */
const statusIn = ({ content }: Answer) => (isObject(content) ? flag01.read(content.status) : undefined);

/**
 * Favourites that were added or removed on this device. All heart buttons read them, so that a tap shows on
 * every page with the same entry.
 */
export class Favorites {
  private readonly changed = observable.map<string, { isFavorite: boolean; at: number }>();
  private readonly asked = new Set<string>();
  /** Changes whose result is still unknown, by the entry's id. */
  private readonly unheard = new Map<string, UnconfirmedChange>();

  constructor(private readonly requests: Requests) {}

  has({ id = '', isFavorite = false, favoriteAsOf = -Infinity }: Entry) {
    const change = this.changed.get(id);
    return change && change.at > favoriteAsOf ? change.isFavorite : isFavorite;
  }

  async toggle(entry: Entry) {
    const { id = '' } = entry;
    const { mark, marked } = this.requests;
    await this.sendOnce(id, !this.has(entry), mark, marked);
  }

  remove(id: string) {
    const { remove, removed } = this.requests;
    return this.sendOnce(id, false, remove, removed);
  }

  /**
   * Sends one request per entry at a time. Sends none while the result of an earlier one is unknown, because
   * a second request would undo the first.
   */
  private async sendOnce(
    id: string,
    isWanted: boolean,
    send: Requests['mark'],
    codes: readonly string[] = [],
  ) {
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

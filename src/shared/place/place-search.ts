import { observable, observableRef } from 'mobx';

import { ReadFailure } from '#/shared/api/ask';
import { DebounceHelper } from '#/shared/time/debounce';
import { searchText } from '#/ui/fields/search-text';

import type { Suggestion } from './place-models';
import type { Places } from './places';

/** A search for places while the user types. Responses for an older text are ignored. */
export class PlaceSearch {
  @observable accessor text = '';
  @observable accessor isSearching = false;
  @observable accessor failed = false;
  /** Reason why the search failed, as text for the user. */
  @observable accessor reason: string | undefined;
  /** `undefined` until a search has ended; empty if nothing was found. */
  @observableRef accessor suggestions: readonly Suggestion[] | undefined;
  private readonly pause = new DebounceHelper(400);
  private latest = 0;

  constructor(private readonly places: Places) {}

  type(text: string) {
    this.text = text;
    this.latest++;
    this.pause.cancel();
    this.failed = false;
    this.isSearching = text.trim().length > 1;
    if (this.isSearching) this.pause.run(() => void this.search());
    else this.suggestions = undefined;
  }

  /** Shows the name of a place that is chosen already, without a search. */
  name(text: string) {
    this.type('');
    this.text = text;
  }

  retry() {
    this.type(this.text);
  }

  private async search() {
    const mine = this.latest;
    const found = await this.places.searchLocation(searchText(this.text));
    if (mine !== this.latest) return;
    this.isSearching = false;
    this.failed = found instanceof ReadFailure;
    this.reason = found instanceof ReadFailure ? found.reason : undefined;
    this.suggestions = found instanceof ReadFailure ? undefined : found;
  }
}

import { action, observable, observableRef, runInAction } from 'mobx';

import type { Position } from '#/platform/position';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import type { Place, Suggestion } from './place-models';
import type { Places } from './places';

/** The server's response to the question in which service zone a point is. */
export interface ZoneResponseModel {
  /** Whether the point is in one of Morvane's service zones. Unknown if `noAnswer` is `true`. */
  readonly isSuccess: boolean;
  readonly noAnswer: boolean;
  /** Empty if the point is in no zone. */
  readonly zoneId: string;
  readonly message?: string | undefined;
  readonly availableServicesCount: number;
}

export interface PlaceInZone extends Place {
  /** Empty if the point is in no zone, `undefined` if the server wasn't asked for the zone. */
  readonly zoneId?: string | undefined;
  readonly availableServiceCount?: number | undefined;
}

interface MapPointSettings {
  places: Places;
  /** Returns the zone at a position. If this function is given, only points in a zone can be picked. */
  zoneAt?: (position: Position) => Promise<ZoneResponseModel>;
  /** Id of the service zone in which the point must be. */
  within?: string | undefined;
  /** Initial point, such as an address that is being edited. It keeps its text and zone until the map moves. */
  start?: PlaceInZone | undefined;
}

/**
 * - `empty`: no point yet
 * - `moving`: the map moves
 * - `locating`: the address and the zone of the map's centre are being loaded
 * - `failed`: the request got no response; `retry()` repeats it
 * - `outside`: the point is in no zone, so there is no service
 * - `otherZone`: the point is in another zone than the required one
 * - `ready`: the point can be picked
 */
export type MapPointStatus = 'empty' | 'moving' | 'locating' | 'failed' | 'outside' | 'otherZone' | 'ready';

/**
 * Returns whether two positions are less than about 3 m apart. Animated moves may stop this far from their
 * target.
 */
const isNear = (one: Position, other: Position) =>
  Math.abs(one.latitude - other.latitude) < 0.00003 && Math.abs(one.longitude - other.longitude) < 0.00003;

/**
 * The point under the pin of a map. Its coordinates, address and zone are changed in a single MobX action, so
 * that they always belong together.
 */
export class MapPoint {
  @observable accessor cameraMoving = false;
  @observable accessor isLocating = false;
  /**
   * Whether the user has chosen a place from the search results and its position is being loaded. Meanwhile
   * `known` is still the previous point.
   */
  @observable private accessor isChoosing = false;
  @observable accessor failed = false;
  @observableRef private accessor known: PlaceInZone | undefined;
  /** The latest selected point, with its address if that is known already. */
  private wanted: Place | undefined;
  private latest = 0;
  private choices = 0;

  constructor(private readonly settings: MapPointSettings) {
    const { start, zoneAt } = settings;
    this.wanted = start;
    if (start && (start.zoneId || !zoneAt)) this.known = start;
  }

  /** The point with its address and zone, or `undefined` while they are being loaded and after a failure. */
  get place() {
    return this.status === 'moving' || this.status === 'locating' || this.failed ? undefined : this.known;
  }

  get status(): MapPointStatus {
    const { zoneAt, within } = this.settings;
    if (this.cameraMoving) return 'moving';
    if (this.isLocating || this.isChoosing) return 'locating';
    if (this.failed) return 'failed';
    if (!this.known) return 'empty';
    if (zoneAt && !this.known.zoneId) return 'outside';
    return within !== undefined && this.known.zoneId !== within ? 'otherZone' : 'ready';
  }

  /** Called when the map starts to move. Until it stops, no point can be picked. */
  moveStarted() {
    this.cameraMoving = true;
  }

  /**
   * Called when the map has stopped. Loads address and zone of its centre, unless they are known or being
   * loaded already.
   */
  @action async updatePosition(position: Position) {
    this.cameraMoving = false;
    const { wanted } = this;
    if (!wanted || !isNear(wanted, position)) await this.lookUp(position);
    else if (this.failed || (!this.known && !this.isLocating)) await this.lookUp(wanted);
  }

  /**
   * Selects a place from the search results and returns its position, so that the map can move there. Changes
   * nothing if the position can't be loaded.
   */
  async setLocation(suggestion: Suggestion): Promise<Position | undefined> {
    const mine = ++this.choices;
    const { latest } = this;
    this.isChoosing = true;
    const place = await this.settings.places.getPlaceDetails(suggestion);
    if (mine !== this.choices) return undefined;
    return runInAction(() => {
      this.isChoosing = false;
      if (!place) showMessage(t('place_not_found'));
      // Ignore the loaded place if the user has moved the map meanwhile.
      if (!place || latest !== this.latest) return undefined;
      void this.lookUp(place);
      return place;
    });
  }

  /** Selects a point, and loads its zone and, if needed, its address. */
  async lookUp(wanted: Place) {
    const { places, zoneAt } = this.settings;
    const mine = ++this.latest;
    this.wanted = wanted;
    this.isLocating = true;
    const [zone, parts] = await Promise.all([
      zoneAt?.(wanted),
      wanted.address ? wanted : places.getAddressFromGeocode(wanted),
    ]);
    if (mine !== this.latest) return;
    const { latitude, longitude } = wanted;
    const { zoneId, availableServicesCount: availableServiceCount, noAnswer = false } = zone ?? {};
    runInAction(() => {
      this.known = { ...parts, latitude, longitude, zoneId, availableServiceCount };
      this.failed = noAnswer;
      this.isLocating = false;
    });
  }

  /** Selects a point whose address and zone are known already, such as one that was picked on another map. */
  @action take(place: PlaceInZone) {
    this.latest++;
    this.wanted = place;
    this.known = place;
    this.isLocating = false;
    this.failed = false;
  }

  async retry() {
    if (this.wanted) await this.lookUp(this.wanted);
  }
}

import { action, observable, observableRef, runInAction } from 'mobx';

import type { Position } from '#/platform/position';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import type { Place, Suggestion } from './place-models';
import type { Places } from './places';

/** What the server says about the service at a point. */
export interface ZoneResponseModel {
  /** The point lies in a zone. False with `noAnswer` says nothing about the point. */
  readonly isSuccess: boolean;
  readonly noAnswer: boolean;
  /** Empty outside every zone. */
  readonly zoneId: string;
  readonly message?: string | undefined;
  readonly availableServicesCount: number;
}

export interface PlaceInZone extends Place {
  /** Empty outside every zone, absent where nobody asked for it. */
  readonly zoneId?: string | undefined;
  readonly availableServiceCount?: number | undefined;
}

interface MapPointSettings {
  places: Places;
  /** Where the zone counts, only a point in a zone can be picked. */
  zoneAt?: (position: Position) => Promise<ZoneResponseModel>;
  /** The only zone in which the point may lie. */
  within?: string | undefined;
  /** Known from the beginning, such as an address that is being edited; it keeps its text and zone until it moves. */
  start?: PlaceInZone | undefined;
}

/**
 * - `empty`: no point yet
 * - `moving`, `locating`: the map moves, or the answers for its centre are on their way
 * - `failed`: nobody answered; `retry` asks again
 * - `outside`, `otherZone`: no service there, or not the one that is wanted
 * - `ready`: the point can be picked
 */
export type MapPointStatus = 'empty' | 'moving' | 'locating' | 'failed' | 'outside' | 'otherZone' | 'ready';

/** About three metres: less than a map's animation is off its goal. */
const isNear = (one: Position, other: Position) =>
  Math.abs(one.latitude - other.latitude) < 0.00003 && Math.abs(one.longitude - other.longitude) < 0.00003;

/**
 * The point under the pin of one map. Its coordinates, address and zone arrive together and belong together, however
 * fast the map moves and however late the answers come. Hence the actions: nobody sees half of a change.
 */
export class MapPoint {
  @observable accessor cameraMoving = false;
  @observable accessor isLocating = false;
  /** A chosen suggestion is on its way; the point under the pin is still the one before. */
  @observable private accessor isChoosing = false;
  @observable accessor failed = false;
  @observableRef private accessor known: PlaceInZone | undefined;
  /** The point last asked for, with its address where that is known already. */
  private wanted: Place | undefined;
  private latest = 0;
  private choices = 0;

  constructor(private readonly settings: MapPointSettings) {
    const { start, zoneAt } = settings;
    this.wanted = start;
    if (start && (start.zoneId || !zoneAt)) this.known = start;
  }

  /** Only while all of it is known. */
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

  /** The camera sets out; until it rests there is nothing to pick. */
  moveStarted() {
    this.cameraMoving = true;
  }

  /** The camera rests. Where it only went to a point that was asked for already, that one stays with its text. */
  @action async updatePosition(position: Position) {
    this.cameraMoving = false;
    const { wanted } = this;
    if (!wanted || !isNear(wanted, position)) await this.lookUp(position);
    else if (this.failed || (!this.known && !this.isLocating)) await this.lookUp(wanted);
  }

  /** Goes to a suggestion. Gives the point for the camera; nothing, and nothing changes, when it can't be had. */
  async setLocation(suggestion: Suggestion): Promise<Position | undefined> {
    const mine = ++this.choices;
    const { latest } = this;
    this.isChoosing = true;
    const place = await this.settings.places.getPlaceDetails(suggestion);
    if (mine !== this.choices) return undefined;
    return runInAction(() => {
      this.isChoosing = false;
      if (!place) showMessage(t('place_not_found'));
      // The map was moved meanwhile: that is the newer wish.
      if (!place || latest !== this.latest) return undefined;
      void this.lookUp(place);
      return place;
    });
  }

  /** Goes to a point, with its address where that is known. */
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

  /** Takes over a point of which all is known already, such as the pick of another map. */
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

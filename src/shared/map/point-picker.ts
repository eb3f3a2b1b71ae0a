import { observable } from 'mobx';

import { currentPosition, type Position } from '#/platform/position';
import { askForPosition } from '#/shared/place/ask-for-position';
import type { MapPoint, PlaceInZone } from '#/shared/place/map-point';
import type { Suggestion } from '#/shared/place/place-models';

import { isSamePixel } from './geometry';
import { MapCamera } from './map-camera';

interface Beginning {
  /** The place that the map is opened for, if there is one. */
  known?: Position | undefined;
  /** What it shows otherwise: nobody's place, which must not be taken for one. */
  ground: Position;
}

/** A map and the point under its pin: whoever moves one moves the other. */
export class PointPicker {
  readonly camera: MapCamera;
  /** The device is asked where it is. */
  @observable accessor isAskingDevice = false;

  constructor(
    readonly point: MapPoint,
    private readonly beginning: Beginning,
  ) {
    this.camera = new MapCamera(beginning.known ?? beginning.ground, {
      onMoveStart: () => point.moveStarted(),
      onRest: (target) => void point.updatePosition(target),
    });
  }

  /** Takes the place that the map was opened for as the first point. False when it was opened for none. */
  begin() {
    const { known } = this.beginning;
    if (known) void this.point.updatePosition(known);
    return known !== undefined;
  }

  async choose(suggestion: Suggestion) {
    const place = await this.point.setLocation(suggestion);
    if (place) this.camera.moveTo(place);
  }

  /** Shows a point that was picked on another map. */
  take(place: PlaceInZone) {
    this.point.take(place);
    this.camera.moveTo(place, { animated: false });
  }

  /** Goes to where the device is. Quietly: says nothing when that can't be learned. */
  async locate({ quietly = false } = {}) {
    if (this.isAskingDevice) return;
    const before = this.camera.target;
    this.isAskingDevice = true;
    try {
      const position = quietly ? await positionOrNothing() : await askForPosition();
      // Who moved the map meanwhile has made up their mind.
      const { moving, target, zoom } = this.camera;
      if (position && !moving && isSamePixel(before, target, zoom)) this.camera.moveTo(position);
    } finally {
      this.isAskingDevice = false;
    }
  }
}

async function positionOrNothing() {
  const answer = await currentPosition();
  return 'found' in answer ? answer.found : undefined;
}

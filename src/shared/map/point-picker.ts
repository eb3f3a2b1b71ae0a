import { observable } from 'mobx';

import { currentPosition, type Position } from '#/platform/position';
import { askForPosition } from '#/shared/place/ask-for-position';
import type { MapPoint, PlaceInZone } from '#/shared/place/map-point';
import type { Suggestion } from '#/shared/place/place-models';

import { isSamePixel } from './geometry';
import { MapCamera } from './map-camera';

interface Beginning {
  /** Position that is already picked at the start, such as that of a saved address. */
  known?: Position | undefined;
  /** Position to show if there is no `known` one. It doesn't count as picked. */
  ground: Position;
}

/** A map and the point under its pin: moving the map changes the point, and choosing a point moves the map. */
export class PointPicker {
  readonly camera: MapCamera;
  /** Whether the device's position is being determined. */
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

  /** Picks the `known` position, if there is one. Returns whether there is. */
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

  /** Moves the map to the device's position. With `quietly` the user sees no message if that fails. */
  async locate({ quietly = false } = {}) {
    if (this.isAskingDevice) return;
    const before = this.camera.target;
    this.isAskingDevice = true;
    try {
      const position = quietly ? await positionOrNothing() : await askForPosition();
      // If the user has moved the map while the position was being determined, leave the map there.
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

import { observable, observableRef } from 'mobx';

import type { Position } from '#/platform/position';

import { type Box, isSamePixel, onMap } from './geometry';

/** Methods with which a `MapCamera` moves the map on the screen. */
export interface DrawnMap {
  show(target: Position, zoom: number, animated: boolean): void;
  fit(box: Box, margin: number, animated: boolean): void;
}

interface CameraEvents {
  zoom?: number;
  onMoveStart?: () => void;
  /** Called when the camera has stopped, with the position in the middle of the map. */
  onRest?: (target: Position) => void;
}

export const closestZoom = 16;

/**
 * The position and zoom that a map shows. The screen creates the camera, and may move it even before the map
 * is drawn.
 */
export class MapCamera {
  @observableRef accessor target: Position;
  @observable accessor zoom: number;
  @observable accessor moving = false;
  onMoveStart: (() => void) | undefined;
  onRest: ((target: Position) => void) | undefined;
  @observableRef private accessor map: DrawnMap | undefined;
  /** Destination of the current move. */
  private wanted: { target: Position; zoom: number } | undefined;
  private boxToFit: { box: Box; margin: number } | undefined;

  constructor(start: Position, { zoom = closestZoom, onMoveStart, onRest }: CameraEvents = {}) {
    this.target = onMap(start);
    this.zoom = zoom;
    this.onMoveStart = onMoveStart;
    this.onRest = onRest;
  }

  get isDrawn() {
    return this.map !== undefined;
  }

  moveTo(position: Position, { zoom = closestZoom, animated = true } = {}) {
    const target = onMap(position);
    this.boxToFit = undefined;
    if (this.map) {
      this.wanted = { target, zoom };
      this.map.show(target, zoom, animated);
      return;
    }
    this.started();
    this.moved(target, zoom);
    this.rested();
  }

  /** Zooms in by positive steps, and out by negative ones. */
  zoomBy(steps: number) {
    const { target, zoom } = this.wanted ?? this;
    const next = Math.min(closestZoom, Math.max(0, zoom + steps));
    if (next !== zoom) this.moveTo(target, { zoom: next });
  }

  /** Moves and zooms the map so that the whole box is visible, with a margin in pixels. */
  fit(box: Box, margin = 100.5) {
    if (this.map) this.map.fit(box, margin, true);
    else this.boxToFit = { box, margin };
  }

  /** Lets this camera control a map. Returns a function that disconnects the map. */
  attach(map: DrawnMap) {
    this.map = map;
    const { boxToFit } = this;
    this.boxToFit = undefined;
    if (boxToFit) map.fit(boxToFit.box, boxToFit.margin, false);
    return () => {
      if (this.map === map) this.map = undefined;
      // If the map is removed during a move, it doesn't report the end of the move, so end it here.
      if (this.moving) this.rested();
    };
  }

  started() {
    if (this.moving) return;
    this.moving = true;
    this.onMoveStart?.();
  }

  moved(target: Position, zoom: number) {
    this.target = onMap(target);
    this.zoom = zoom;
  }

  rested() {
    if (!this.moving) return;
    // Undo the map's rounding of the position to whole pixels.
    const { wanted } = this;
    if (wanted && isSamePixel(wanted.target, this.target, this.zoom)) this.target = wanted.target;
    this.wanted = undefined;
    this.moving = false;
    this.onRest?.(this.target);
  }
}

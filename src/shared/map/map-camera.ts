import { observable, observableRef } from 'mobx';

import type { Position } from '#/platform/position';

import { type Box, isSamePixel, onMap } from './geometry';

/** What really draws the map. It comes with its own code, later than the screen. */
export interface DrawnMap {
  show(target: Position, zoom: number, animated: boolean): void;
  fit(box: Box, margin: number, animated: boolean): void;
}

interface CameraEvents {
  zoom?: number;
  onMoveStart?: () => void;
  /** The camera stands still again, over this position. */
  onRest?: (target: Position) => void;
}

export const closestZoom = 16;

/**
 * Where a map looks. The screen owns it and may move it at any time, also before there is a map to draw; then the move
 * is over at once.
 */
export class MapCamera {
  @observableRef accessor target: Position;
  @observable accessor zoom: number;
  @observable accessor moving = false;
  onMoveStart: (() => void) | undefined;
  onRest: ((target: Position) => void) | undefined;
  @observableRef private accessor map: DrawnMap | undefined;
  /** Where it was sent, until it gets there. */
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

  /** Closer with 1, further away with -1. */
  zoomBy(steps: number) {
    const { target, zoom } = this.wanted ?? this;
    const next = Math.min(closestZoom, Math.max(0, zoom + steps));
    if (next !== zoom) this.moveTo(target, { zoom: next });
  }

  /** Shows the whole box, with a margin in pixels. */
  fit(box: Box, margin = 100.5) {
    if (this.map) this.map.fit(box, margin, true);
    else this.boxToFit = { box, margin };
  }

  /** For the drawn map: takes the commands from now on, and reports what the user does with it. */
  attach(map: DrawnMap) {
    this.map = map;
    const { boxToFit } = this;
    this.boxToFit = undefined;
    if (boxToFit) map.fit(boxToFit.box, boxToFit.margin, false);
    return () => {
      if (this.map === map) this.map = undefined;
      // A map that is taken away in the middle of a move reports no end.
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
    // The drawn map stops at whole pixels; who sent the camera to a place gets back just that place.
    const { wanted } = this;
    if (wanted && isSamePixel(wanted.target, this.target, this.zoom)) this.target = wanted.target;
    this.wanted = undefined;
    this.moving = false;
    this.onRest?.(this.target);
  }
}

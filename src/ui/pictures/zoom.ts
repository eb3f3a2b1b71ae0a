export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Magnification of a picture, and its distance from the middle of its box in px. */
export interface Zoom extends Point {
  readonly scale: number;
}

interface Size {
  readonly width: number;
  readonly height: number;
}

export const fitted: Zoom = { scale: 1, x: 0, y: 0 };

/** Highest magnification. It is enough for any photo, and with more, browsers run out of memory. */
const maxScale = 40;

/**
 * Returns the picture's position after a change of its magnification. The spot at `point` stays where it is.
 * `point` is measured in px from the middle of the box.
 */
export function zoomAt(zoom: Zoom, point: Point, scale: number): Zoom {
  const next = Math.max(1, Math.min(maxScale, scale));
  const grown = next / zoom.scale;
  return {
    scale: next,
    x: point.x - (point.x - zoom.x) * grown,
    y: point.y - (point.y - zoom.y) * grown,
  };
}

/** Moves a picture back if there is a gap between its edge and the edge of its box. */
export function keepInside(zoom: Zoom, picture: Size, box: Size): Zoom {
  const fit = Math.min(box.width / picture.width, box.height / picture.height) * zoom.scale;
  const within = (offset: number, size: number, room: number) => {
    const slack = Math.max(0, (size * fit - room) / 2);
    return Math.max(-slack, Math.min(slack, offset));
  };
  return {
    scale: zoom.scale,
    x: within(zoom.x, picture.width, box.width),
    y: within(zoom.y, picture.height, box.height),
  };
}

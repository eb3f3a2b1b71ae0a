export interface Point {
  readonly x: number;
  readonly y: number;
}

/** How a picture lies in its box: magnified, and moved away from the middle by so many pixels. */
export interface Zoom extends Point {
  readonly scale: number;
}

interface Size {
  readonly width: number;
  readonly height: number;
}

export const fitted: Zoom = { scale: 1, x: 0, y: 0 };

/** Sharper than any photo; beyond it browsers run out of memory. */
const closest = 40;

/** Magnifies so that what lies under a point, seen from the middle of the box, stays there. */
export function zoomAt(zoom: Zoom, point: Point, scale: number): Zoom {
  const next = Math.max(1, Math.min(closest, scale));
  const grown = next / zoom.scale;
  return {
    scale: next,
    x: point.x - (point.x - zoom.x) * grown,
    y: point.y - (point.y - zoom.y) * grown,
  };
}

/** Keeps the picture from leaving its box: its edges move in no further than the box's own. */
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

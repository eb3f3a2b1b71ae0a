/** Colours of the imaginary town that maps show if there are no map tiles. */
export interface GroundColors {
  block: string;
  otherBlock: string;
  park: string;
  street: string;
  road: string;
}

interface Tile {
  x: number;
  y: number;
  z: number;
}

const tileSize = 256;
/** Longest side of a block of houses on the placeholder map, in pixels at any zoom. */
const blockSize = 84;
/** Smallest zoom at which streets are drawn. Further out the ground has a single colour. */
const farthestTown = 11;
/** Longest side of parks on the placeholder map, as a fraction of the world's width: 500 m in Dhaka. */
const largestPark = 240 / (tileSize * 2 ** 16);
/** Angle of the streets on the placeholder map, in radians. */
const streetAngle = 0.23;
const [cos, sin] = [Math.cos(streetAngle), Math.sin(streetAngle)];

const clip = (pixels: number) => Math.min(2000, Math.max(-2000, pixels));

const mix = (seed: number) => {
  let value = Math.imul(seed ^ (seed >>> 16), 0x45d9f3b);
  value = Math.imul(value ^ (value >>> 16), 0x45d9f3b);
  return (value ^ (value >>> 16)) >>> 0;
};

/**
 * Draws one tile of an imaginary town, which maps show if no real map tiles are available. Its streets are
 * always at the same places, so that the user sees how far the map moves.
 */
export function drawGround(canvas: CanvasRenderingContext2D, tile: Tile, colors: GroundColors) {
  if (tile.z < farthestTown) {
    canvas.fillStyle = colors.block;
    canvas.fillRect(0, 0, tileSize, tileSize);
    return;
  }
  const scale = tileSize * 2 ** tile.z;
  const [left, top] = [tile.x / 2 ** tile.z, tile.y / 2 ** tile.z];
  const side = 1 / 2 ** tile.z;
  const [east, south] = [left + side / 2, top + side / 2];
  // Draw relative to the tile's middle: the canvas isn't precise enough for coordinates of the whole world.
  const middle = { x: east * cos + south * sin, y: south * cos - east * sin };
  const reach = (side / 2) * (cos + sin) + 12 / scale;
  const across = (x: number) => (x - middle.x) * scale;
  const down = (y: number) => (y - middle.y) * scale;

  canvas.save();
  canvas.translate(tileSize / 2, tileSize / 2);
  canvas.rotate(streetAngle);
  const streets: [number, number, number, number, number][] = [];

  const cut = (x: number, y: number, width: number, height: number, seed: number) => {
    if (x > middle.x + reach || x + width < middle.x - reach) return;
    if (y > middle.y + reach || y + height < middle.y - reach) return;
    const length = Math.max(width, height);
    const isPark = length < largestPark && seed % 17 === 0;
    if (isPark || length * scale < blockSize) {
      canvas.fillStyle = isPark ? colors.park : seed % 5 === 0 ? colors.otherBlock : colors.block;
      canvas.fillRect(across(x), down(y), width * scale + 0.5, height * scale + 0.5);
      return;
    }
    const share = 0.36 + (seed % 1000) / 3600;
    const [first, second] = [mix(seed + 1), mix(seed + 2)];
    const broad = Math.min(9, Math.max(2, (length * scale) / 95));
    if (width > height) {
      const at = x + width * share;
      cut(x, y, width * share, height, first);
      cut(at, y, width * (1 - share), height, second);
      streets.push([at, y, at, y + height, broad]);
    } else {
      const at = y + height * share;
      cut(x, y, width, height * share, first);
      cut(x, at, width, height * (1 - share), second);
      streets.push([x, at, x + width, at, broad]);
    }
  };
  cut(-1, -1, 3, 3, 7);

  // Draw narrow streets first, so that broad ones cover them at crossings.
  for (const [x1, y1, x2, y2, broad] of streets.toSorted((one, other) => one[4] - other[4])) {
    canvas.strokeStyle = broad > 7 ? colors.road : colors.street;
    canvas.lineWidth = broad;
    canvas.beginPath();
    canvas.moveTo(clip(across(x1)), clip(down(y1)));
    canvas.lineTo(clip(across(x2)), clip(down(y2)));
    canvas.stroke();
  }
  canvas.restore();
}

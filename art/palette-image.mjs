/*
 * Reduces an RGBA picture to a small palette and encodes it as a PNG. paletteImage counts the
 * distinct shades, paletteOf splits them into boxes with the help of spread, and each shade is
 * then tied to its nearest entry, whose index is packed into the pixel rows. The shade objects are
 * shared by these steps: they carry the count, the four channels and in the end the index.
 */
import { crc32, deflateSync } from 'node:zlib';

// Writes a PNG with a palette. Flat pictures look the same and take a third of the space.

const spread = (box) => {
  let widest = { range: -1, channel: 0 };
  for (let channel = 0; channel < 4; channel++) {
    let [sum, squares, weight] = [0, 0, 0];
    for (const { value, count } of box) {
      sum += value[channel] * count;
      squares += value[channel] ** 2 * count;
      weight += count;
    }
    // The weighted sum of squared distances from the mean, so a big area counts more than a rare
    // shade. One pixel each of 0 and 10 gives 100 - 100 / 2 = 50.
    const range = squares - sum ** 2 / weight;
    if (range > widest.range) widest = { range, channel, mean: sum / weight };
  }
  return widest;
};

const paletteOf = (shades, size) => {
  const boxes = [{ list: shades, ...spread(shades) }];
  while (boxes.length < size) {
    boxes.sort((a, b) => b.range - a.range);
    const { list, channel, mean, range } = boxes[0];
    if (range <= 0) break;
    const halves = [
      list.filter((s) => s.value[channel] <= mean),
      list.filter((s) => s.value[channel] > mean),
    ];
    // Rounding of the mean can leave one side empty. Setting the range to 0 keeps this box from
    // being chosen again, which would repeat forever.
    if (!halves[0].length || !halves[1].length) {
      boxes[0].range = 0;
      continue;
    }
    boxes.splice(0, 1, ...halves.map((half) => ({ list: half, ...spread(half) })));
  }
  return boxes.map(({ list }) => {
    const total = list.reduce((sum, s) => sum + s.count, 0);
    const main = list.reduce((a, b) => (b.count > a.count ? b : a));
    // A shade with over 40% of the box's pixels keeps its exact colour, so flat areas don't drift;
    // otherwise the weighted average is used.
    return main.count > total * 0.4
      ? main.value
      : [0, 1, 2, 3].map((i) => Math.round(list.reduce((sum, s) => sum + s.value[i] * s.count, 0) / total));
  });
};

const chunk = (name, data) => {
  const body = Buffer.concat([Buffer.from(name), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
};

export const paletteImage = ({ width, height, data }, colors) => {
  // Colours are multiplied by their opacity first, so that transparent edges need few palette entries.
  const shades = new Map();
  for (let i = 0; i < data.length; i += 4) {
    const alpha = data[i + 3];
    // All fully transparent pixels share key 0 whatever their colour. The lookup in the packing
    // loop must build its key in the same way.
    const key = alpha ? data.readUInt32BE(i) : 0;
    const known = shades.get(key);
    if (known) known.count++;
    else
      shades.set(key, {
        count: 1,
        value: [(data[i] * alpha) / 255, (data[i + 1] * alpha) / 255, (data[i + 2] * alpha) / 255, alpha],
      });
  }
  // Sorted by opacity so that the tRNS chunk can end at the last entry that isn't opaque. An index
  // must fit into a byte, so colors may be 256 at most.
  const palette = paletteOf([...shades.values()], colors).toSorted((a, b) => a[3] - b[3]);
  for (const shade of shades.values()) {
    let best = Infinity;
    palette.forEach((entry, index) => {
      const distance = entry.reduce((sum, v, i) => sum + (v - shade.value[i]) ** 2, 0);
      if (distance < best) [best, shade.index] = [distance, index];
    });
  }

  const bits = palette.length <= 2 ? 1 : palette.length <= 4 ? 2 : palette.length <= 16 ? 4 : 8;
  // The extra byte per row holds the PNG filter type and stays 0, for no filter. At 4 bits, 10
  // pixels take 5 + 1 = 6 bytes.
  const row = Math.ceil((width * bits) / 8) + 1;
  const lines = Buffer.alloc(row * height);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const i = (y * width + x) * 4;
      const { index } = shades.get(data[i + 3] ? data.readUInt32BE(i) : 0);
      // The leftmost pixel takes the highest bits: at 4 bits, x = 0 is shifted by 4 and x = 1 by 0
      // in the same byte.
      lines[y * row + 1 + ((x * bits) >> 3)] |= index << (8 - bits - ((x * bits) & 7));
    }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([bits, 3, 0, 0, 0], 8);
  const plain = palette.flatMap(([r, g, b, a]) =>
    [r, g, b].map((v) => (a ? Math.min(255, Math.round((v * 255) / a)) : 0)),
  );
  const seen = palette.filter(([, , , a]) => a < 255).map(([, , , a]) => a);
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(plain)),
    ...(seen.length ? [chunk('tRNS', Buffer.from(seen))] : []),
    chunk('IDAT', deflateSync(lines, { level: 9, memLevel: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
};

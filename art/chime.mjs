// The notification sound: two soft bell notes, a fourth apart, as an 8-bit wave file.

const rate = 16000;
const seconds = 0.9;
const notes = [
  { start: 0, pitch: 880, loud: 0.5 },
  { start: 0.14, pitch: 1174.7, loud: 0.6 },
];
/**
 * Each pair is a multiple of the note's pitch and its share of the tone. The multiple also speeds
 * up the fading: the rates are 6, about 8.5 and about 10.4, so the tone gets softer as it rings.
 */
const partials = [
  [1, 1],
  [2, 0.28],
  [3.01, 0.12],
];

export const chime = () => {
  const samples = Array.from(
    { length: rate * seconds },
    (_, i) =>
      notes.reduce((sum, { start, pitch, loud }) => {
        const t = i / rate - start;
        if (t < 0) return sum;
        const strike = Math.min(1, t / 0.006);
        return (
          sum +
          loud *
            strike *
            partials.reduce(
              (tone, [times, share]) =>
                tone +
                share * Math.exp(-t * 6 * Math.sqrt(times)) * Math.sin(2 * Math.PI * pitch * times * t),
              0,
            )
        );
      }, 0) * Math.min(1, (seconds - i / rate) / 0.08),
  );
  // Dividing by the peak puts the loudest sample 112 steps from the middle value, 128, so samples
  // lie between 16 and 240 before the noise.
  const peak = Math.max(...samples.map(Math.abs));
  const header = Buffer.alloc(44);
  header.write('RIFF', 0);
  // This size leaves out the first 8 bytes: 44 - 8 = 36.
  header.writeUInt32LE(36 + samples.length, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(rate, 24);
  header.writeUInt32LE(rate, 28);
  header.writeUInt16LE(1, 32);
  header.writeUInt16LE(8, 34);
  header.write('data', 36);
  header.writeUInt32LE(samples.length, 40);
  // A little noise before rounding keeps the fading end from crackling.
  let seed = 1;
  // The seed starts at 1 in each call, so the same bytes come out every time.
  const noise = () => (seed = (seed * 16807) % 2147483647) / 2147483647 - 0.5;
  return Buffer.concat([
    header,
    Buffer.from(samples.map((v) => Math.round(Math.max(0, Math.min(255, 128 + (v / peak) * 112 + noise()))))),
  ]);
};

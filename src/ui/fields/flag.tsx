import { flagDrawings } from './flag-drawings';

const width = 24;
const height = 18;

/** A country's flag: the device's emoji if it has one, else a drawing, or else the country's code. */
export function Flag({ code }: { code: string }) {
  if (deviceHasFlags()) {
    const letters = code.replace(/./g, (letter) => String.fromCodePoint(0x1f1e6 + letter.charCodeAt(0) - 65));
    return (
      <span aria-hidden className="w-6 shrink-0 text-center text-[22px] leading-none">
        {letters}
      </span>
    );
  }
  const drawing = flagDrawings[code];
  return (
    <span
      aria-hidden
      className="bg-soft text-hint ring-ink/10 text-tiny grid h-[18px] w-6 shrink-0 place-items-center overflow-hidden rounded-[3px] leading-none font-semibold ring-1"
    >
      {drawing ? <Drawing text={drawing} /> : code}
    </span>
  );
}

function Drawing({ text }: { text: string }) {
  const [ground = '', ...shapes] = text.split('; ');
  const [direction, ...stripes] = ground.split(' ');
  const across = direction === '-';
  const size = (across ? height : width) / stripes.length;
  return (
    <svg viewBox={`0 0 ${width} ${height}`} width={width} height={height}>
      {stripes.map((color, index) => {
        const from = index * size;
        const place = across ? `M0 ${from}h${width}V${height}H0z` : `M${from} 0H${width}v${height}H${from}z`;
        return <path key={place} d={place} fill={`#${color}`} />;
      })}
      {shapes.map((shape) => {
        const gap = shape.indexOf(' ');
        return <path key={shape} d={shape.slice(gap + 1)} fill={`#${shape.slice(0, gap)}`} />;
      })}
    </svg>
  );
}

let hasFlags: boolean | undefined;

/**
 * Returns whether the device has emojis for flags. Draws a green flag and looks for green: devices without
 * flags draw black letters or an empty box instead.
 */
function deviceHasFlags() {
  if (hasFlags !== undefined) return hasFlags;
  const pen = document.createElement('canvas').getContext('2d', { willReadFrequently: true });
  if (!pen) return false;
  pen.font = '20px sans-serif';
  pen.fillText('🇧🇩', 0, 20);
  const { data } = pen.getImageData(0, 0, 24, 24);
  hasFlags = data.some(
    (value, index) => index % 4 === 1 && value > 60 && value - (data[index - 1] ?? 0) > 30,
  );
  return hasFlags;
}

const width = 24;
const height = 18;

// Plain flags, drawn where the device has no pictures for them (Windows and bare Linux have none): stripes across
// ("-") or upright ("|"), then perhaps a disc ("o") or a northern cross ("+").
const drawings: Record<string, string> = {
  BD: '- 006a4e o f42a41',
  IN: '- ff9933 fff 138808 o 06038d',
  YE: '- ce1126 fff 000',
  ID: '- ce1126 fff',
  TH: '- a51931 fff 2d2a4a 2d2a4a fff a51931',
  JP: '- fff o bc002d',
  IT: '| 009246 fff ce2b37',
  FR: '| 0055a4 fff ef4135',
  DE: '- 000 d00 ffce00',
  IE: '| 169b62 fff ff883e',
  NL: '- ae1c28 fff 21468b',
  BE: '| 000 fae042 ed2939',
  AT: '- ed2939 fff ed2939',
  PL: '- fff dc143c',
  RO: '| 002b7f fcd116 ce1126',
  HU: '- ce2939 fff 477050',
  BG: '- fff 00966e d62612',
  RU: '- fff 0039a6 d52b1e',
  UA: '- 0057b7 ffd700',
  SE: '- 006aa7 + fecc00',
  FI: '- fff + 003580',
  DK: '- c8102e + fff',
  NG: '| 008751 fff 008751',
};

/** A country's flag: the device's own, else a drawing, else its letters. */
export function Flag({ code }: { code: string }) {
  if (deviceHasFlags()) {
    const letters = code.replace(/./g, (letter) => String.fromCodePoint(0x1f1e6 + letter.charCodeAt(0) - 65));
    return (
      <span aria-hidden className="w-6 shrink-0 text-center text-[22px] leading-none">
        {letters}
      </span>
    );
  }
  const drawing = drawings[code];
  return (
    <span
      aria-hidden
      className="bg-soft text-hint ring-ink/10 grid h-[18px] w-6 shrink-0 place-items-center overflow-hidden rounded-[3px] text-[10px] leading-none font-semibold ring-1"
    >
      {drawing ? <Drawing text={drawing} /> : code}
    </span>
  );
}

function Drawing({ text }: { text: string }) {
  const [direction, ...words] = text.split(' ');
  const sign = words.findIndex((word) => word === 'o' || word === '+');
  const stripes = sign < 0 ? words : words.slice(0, sign);
  const color = `#${words.at(-1)}`;
  const across = direction === '-';
  return (
    <svg viewBox={`0 0 ${width} ${height}`} width={width} height={height}>
      {stripes.map((stripe, index) => {
        const size = (across ? height : width) / stripes.length;
        const place = across
          ? { y: index * size, width, height: size + 0.2 }
          : { x: index * size, width: size + 0.2, height };
        // oxlint-disable-next-line react/no-array-index-key
        return <rect key={index} {...place} fill={`#${stripe}`} />;
      })}
      {words[sign] === 'o' && (
        <circle cx={stripes.length > 1 ? 12 : 10.8} cy="9" r={stripes.length > 1 ? 2.4 : 5} fill={color} />
      )}
      {words[sign] === '+' && <path d="M9 0v18M0 9h24" stroke={color} strokeWidth="3.4" />}
    </svg>
  );
}

let answer: boolean | undefined;

/** Tries it out: without such pictures the flag comes out as black letters or an empty box. */
function deviceHasFlags() {
  if (answer !== undefined) return answer;
  const pen = document.createElement('canvas').getContext('2d', { willReadFrequently: true });
  if (!pen) return false;
  pen.font = '20px sans-serif';
  pen.fillText('🇧🇩', 0, 20);
  const { data } = pen.getImageData(0, 0, 24, 24);
  answer = data.some((value, index) => index % 4 === 1 && value > 60 && value - (data[index - 1] ?? 0) > 30);
  return answer;
}

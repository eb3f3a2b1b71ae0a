/*
 * Builds the customer app's pictures as SVG markup while the module loads, and keys each one by
 * file name with the number of colours for its PNG. Small helpers draw the parts that several
 * pictures share, such as skylines, waves and badges, and the table joins them with shapes from
 * the kit. After the table, one loop adds the scenes, and a second adds an icon for each name
 * still free, so the order of these steps decides which drawing a name gets. `files.mjs` turns the
 * finished table into a list of PNG files and takes the placeholder separately.
 */
import { disc, empty, glyph } from './grounds.mjs';
import { drawn, icon, icons } from './icons.mjs';
import {
  at,
  c,
  circle,
  cloud,
  faded,
  gradient,
  line,
  oval,
  palm,
  path,
  plant,
  rect,
  sparkle,
  svg,
  words,
} from './kit.mjs';
import { mark, wordmark } from './logo.mjs';
import { portrait, scenes, worker } from './scenes.mjs';
import * as thing from './things.mjs';

// The customer app's pictures by file name: [drawing, number of colours].

const fileKind = (label, color) =>
  svg(
    48,
    56,
    path('M8 2h22l14 14v34a4 4 0 0 1-4 4h-32a4 4 0 0 1-4-4v-44a4 4 0 0 1 4-4Z', c.white, {
      stroke: c.silver,
      strokeWidth: 2,
      strokeLinejoin: 'round',
    }) +
      path('M30 2v10a4 4 0 0 0 4 4h10Z', c.silver) +
      rect(0, 27, 48, 18, 4, color) +
      words(24, 40.6, label, label.length > 3 ? 12 : 13, c.white),
    { scale: 2.2 },
  );

/**
 * The logo goes to (29, 27), the middle of the badge's left end, so it must be drawn around its
 * own zero point. Both texts start at x = 52 to share a left edge. The box is inset by 1 so that
 * its outline of 1.5 isn't cut off at the border.
 */
const storeBadge = (small, big, logo) =>
  svg(
    180,
    54,
    rect(1, 1, 178, 52, 9, '#10130F', { stroke: '#8A918C', strokeWidth: 1.5 }) +
      at(29, 27, logo) +
      words(52, 21, small, 10, c.white, { textAnchor: 'start', fontWeight: 500 }) +
      words(52, 41, big, 20, c.white, { textAnchor: 'start', fontWeight: 600 }),
    { scale: 3 },
  );
/**
 * Four pieces meet at or near (4, 0). The later ones are painted over the earlier ones, so their
 * order matters where they overlap.
 */
const play =
  path('M-11 -14L4 0L-11 14Z', '#2FA8F5') +
  path('M-11 -14L9 -4L4 0Z', '#2EC26B') +
  path('M-11 14L9 4L4 0Z', '#EF4B3F') +
  path('M9 -4L15 0L9 4L4 0Z', '#FFC531');
/**
 * The fill is a parameter because the shape is used twice: white on the dark store badge, and grey
 * as a picture of its own, enlarged by 1.35.
 */
const apple = (fill) =>
  path(
    'M0 -5.5C2 -7.5 4.5 -7.8 6.8 -7.2C9 -6.6 10.3 -5.5 11 -4.3C6.5 -1.5 7.3 5 12 7C10.5 11 7.5 15 4.5 15C2.5 15 2 13.8 0 13.8C-2 13.8 -2.7 15 -4.5 15C-8 15 -12.5 8 -12.5 1.5C-12.5 -4.5 -8.5 -7.5 -5 -7.3C-3 -7.2 -1.3 -5.8 0 -5.5ZM.2 -8C0 -12 2.8 -15.5 6.3 -16C6.8 -12 3.5 -8 .2 -8Z',
    fill,
  );

/**
 * Four thick strokes without fill form the ring. Neighbours share end points, for example (9.5,
 * 15.5) for the first two, so no gap opens between the colours. The last path goes on from its arc
 * to (25, 24), which makes the crossbar.
 */
const google = svg(
  48,
  48,
  [
    ['#EA4335', 'M9.5 15.5A17 17 0 0 1 36 12'],
    ['#FBBC05', 'M9.5 15.5A17 17 0 0 0 9.5 32.5'],
    ['#34A853', 'M9.5 32.5A17 17 0 0 0 35 37'],
    ['#4285F4', 'M35 37A17 17 0 0 0 41 24H25'],
  ]
    .map(([color, d]) => path(d, 'none', { stroke: color, strokeWidth: 7.5 }))
    .join(''),
  { scale: 2 },
);
/**
 * The stripes have square corners, so the clip path rounds the US flag as a whole. Each stripe is
 * 40 / 13, about 3.08, high, plus 0.1 of overlap to hide seams. Even rows are red, so the first
 * and the last of the 13 are red. The blue field is 21.5 high, about seven stripes. The stars are
 * simplified to rows of 5 and 4, with the shorter rows moved by 2.4, half the gap of 4.8.
 */
const flag = {
  bangladesh: svg(60, 40, rect(0, 0, 60, 40, 4, '#006A4E') + circle(27, 20, 12, '#F42A41'), { scale: 3 }),
  us: svg(
    60,
    40,
    `<clipPath id="edge">${rect(0, 0, 60, 40, 4)}</clipPath><g clip-path="url(#edge)">${[...Array(13)].map((_, i) => rect(0, (i * 40) / 13, 60, 40 / 13 + 0.1, 0, i % 2 ? c.white : '#B22234')).join('')}${rect(0, 0, 26, 21.5, 0, '#3C3B6E')}${[0, 1, 2, 3, 4].map((row) => [...Array(row % 2 ? 4 : 5)].map((__, i) => at(3.5 + (row % 2) * 2.4 + i * 4.8, 2.8 + row * 4, thing.starShape(1.1, c.white))).join('')).join('')}</g>`,
    { scale: 3 },
  ),
};

const face = (background, who) =>
  svg(200, 200, rect(0, 0, 200, 200, 0, background) + at(100, 104, portrait(who, 104)), { scale: 1.2 });
/**
 * The shoulders run down to y = 200, the lower edge of the picture, so the figure looks cropped
 * and doesn't float.
 */
const silhouette = svg(
  200,
  200,
  rect(0, 0, 200, 200, 0, '#DCEFE3') +
    circle(100, 80, 36, '#8CC9A4') +
    path('M28 200C30 150 60 128 100 128S170 150 172 200Z', '#8CC9A4'),
  { scale: 1.2 },
);

// `windows` is the colour of lit windows.
const city = (w, h, color, seed = 3, windows) => {
  // Starting at -10 lets the first building run off the left edge. Buildings stand on y = 0 and
  // grow towards negative y, so callers must move the row down to their ground line.
  let [x, out] = [-10, ''];
  // The counter starts at the seed, so another seed gives another row of buildings, while the same
  // arguments give the same drawing each time. The last building may reach past w.
  for (let i = seed; x < w; i++) {
    // The remainders scatter the sizes without random numbers: widths run from 44 to 91, and
    // heights from 0.35 to 0.94 of h. With i = 3 and h = 150, the width is 44 + 111 % 48 = 59 and
    // the height is 150 * (0.35 + 0.39) = 111.
    const [bw, bh] = [44 + ((i * 37) % 48), h * (0.35 + ((i * 53) % 60) / 100)];
    // The extra 2 in height sinks the building below the ground line, so no gap shows there. When
    // i is a multiple of 3, a box on the roof adds 12 to the height, which the picture needs room
    // for.
    out += rect(x, -bh, bw, bh + 2, 3, color) + (i % 3 ? '' : rect(x + 10, -bh - 12, 18, 12, 3, color));
    // Windows sit on a grid of 14 by 18. The limits of the two loops keep them more than 2 away
    // from the right wall and the ground. The remainder lights one column in four and moves the
    // pattern by one column per row, so the lights form diagonals and not plain columns.
    if (windows)
      for (let row = 0; row * 18 < bh - 20; row++)
        for (let column = 0; column * 14 < bw - 16; column++)
          if ((row * 5 + column * 3 + i) % 4 === 0)
            out += rect(x + 8 + column * 14, 10 - bh + row * 18, 6, 8, 1, windows);
    // The gap of 3 keeps neighbours apart, as they have the same colour. After a first building of
    // width 59, the next one starts at -10 + 59 + 3 = 52.
    x += bw + 3;
  }
  return out;
};
/**
 * Both bands are closed along the bottom edge, so they overlap there and the tint gets stronger:
 * with a = 0.08, two layers cover about 15%. The curves use shares of w and h, so they fit a
 * picture of any size.
 */
const waves = (w, h, color, a = 0.08) =>
  path(`M0 ${h * 0.62}Q${w * 0.25} ${h * 0.4} ${w * 0.5} ${h * 0.62}T${w} ${h * 0.58}V${h}H0Z`, color, {
    opacity: a,
  }) +
  path(`M0 ${h * 0.8}Q${w * 0.3} ${h * 0.6} ${w * 0.6} ${h * 0.82}T${w} ${h * 0.74}V${h}H0Z`, color, {
    opacity: a,
  });
/**
 * Fills an area with faint tool outlines. One more row and column than fit keeps the right and
 * lower edges covered: 800 by 260 with a step of 104 gives 9 columns and 4 rows. Odd rows move by
 * half a step, and the tilt changes between neighbours, which hides the grid. It reads `body`
 * straight from the icon table, so each name in the list must be an icon that has one.
 */
const tools = (w, h, color, step = 96) =>
  [...Array(Math.ceil(h / step) + 1)]
    .map((_, row) =>
      [...Array(Math.ceil(w / step) + 1)]
        .map((__, i) =>
          at(
            i * step + (row % 2) * (step / 2) - 12,
            row * step,
            path(
              icons[
                ['empty_service', 'address', 'my_favorite', 'settings', 'schedule_icon'][(i + row * 2) % 5]
              ].body,
              'none',
              { stroke: color, strokeWidth: 1.4, strokeLinejoin: 'round' },
            ),
            { turn: (i * 3 + row) % 2 ? 12 : -12 },
          ),
        )
        .join(''),
    )
    .join('');

/**
 * The order is the stacking order: water and parks lie at the bottom, the white streets cross
 * them, the wide yellow road covers the streets, and the houses come last.
 */
const map = svg(
  640,
  360,
  rect(0, 0, 640, 360, 0, '#EAF3EC') +
    path('M0 250Q120 210 210 270T420 300T640 240V360H0Z', '#CBE6F5') +
    rect(370, 40, 130, 86, 10, '#CDEBD6') +
    rect(40, 30, 90, 60, 10, '#CDEBD6') +
    line('M-10 150L650 96M160 -10L230 370M430 -10L380 370M-10 60L340 370M560 -10L600 370', c.white, 16) +
    line('M-10 200Q200 140 330 190T650 170', '#FFD58A', 20) +
    [
      [60, 112],
      [250, 60],
      [300, 60],
      [270, 130],
      [460, 150],
      [520, 60],
      [120, 220],
      [470, 210],
      [560, 200],
    ]
      .map(([x, y]) => rect(x, y, 34, 24, 4, '#DDE6DF'))
      .join(''),
);

/**
 * The height stays at 90 and only the width varies, so the sparkles are counted and not stretched:
 * one per 80 units, which makes 10 for a width of 780 and 20 for 1600. They switch between y = 66
 * and y = 22, and every third one is larger.
 */
const ribbon = (w) => {
  // The gradient runs from left to right. Its definition has to go into the same drawing as the
  // rectangle that is filled with it.
  const violet = gradient(['#6D3FC0', '#A97CF0'], { x2: 1, y2: 0 });
  return svg(
    w,
    90,
    violet.def +
      rect(0, 0, w, 90, 0, violet.fill) +
      [...Array(Math.ceil(w / 80))]
        .map((_, i) => at(20 + i * 80, i % 2 ? 22 : 66, sparkle(i % 3 ? 7 : 11, c.white)))
        .map((s) => faded(0.22, s))
        .join('') +
      waves(w, 90, c.white, 0.07),
  );
};

const day = { sky: '#DDF2E5', clouds: c.white, far: '#A9DDBD', near: '#6CC08D' };
/**
 * `windows` is also the switch for night. `onboardTop` draws a moon and stars when it is set, and
 * a sun when it isn't, while `city` lights the near buildings with it. The day look must therefore
 * leave it out.
 */
const night = { sky: '#0E2F28', clouds: '#1A443A', far: '#1A4A3D', near: '#236350', windows: c.amber };
/**
 * The sky ends in a curve that hangs down in the middle. Its sides stop at h - dip, and the
 * control point lies at h + 0.9 * dip, but the curve gets just halfway there. For h = 420 and dip
 * = 70, the sides end at 350, the control point is at 483 and the lowest point is 416.5, still
 * inside the picture. Clouds, sun, moon and stars are placed by shares of w and h, but keep their
 * sizes.
 */
const onboardTop = (w, h, dip, { sky, clouds, windows } = day) =>
  svg(
    w,
    h,
    path(`M0 0H${w}V${h - dip}Q${w * 0.5} ${h + dip * 0.9} 0 ${h - dip}Z`, sky) +
      faded(0.8, at(w * 0.16, h * 0.42, cloud(110, clouds))) +
      faded(0.8, at(w * 0.6, h * 0.3, cloud(80, clouds))) +
      (windows
        ? at(w * 0.79, h * 0.3, path('M-6 -34A35 35 0 1 0 33 12A29 29 0 0 1 -6 -34Z', c.cream)) +
          [
            [0.08, 0.26],
            [0.36, 0.2],
            [0.47, 0.42],
            [0.56, 0.14],
            [0.68, 0.46],
            [0.92, 0.2],
            [0.94, 0.5],
          ]
            .map(([x, y], i) => at(w * x, h * y, sparkle(i % 2 ? 5 : 8, c.cream)))
            .join('')
        : circle(w * 0.78, h * 0.34, 34, c.amber, { opacity: 0.7 })),
  );
/**
 * Paints from back to front: the tall far row, the lower near row, then the palms. The near row
 * has seed 5, so its buildings don't line up with those behind. Like `city`, it stands on y = 0,
 * so callers move it to the ground.
 */
const skylineRow = (w, { far, near, windows } = day) =>
  at(0, 0, city(w, 150, far)) +
  at(0, 0, city(w, 100, near, 5, windows)) +
  at(84, 0, palm(136)) +
  at(w - 76, 0, palm(114), { flip: true });
/**
 * The ground is at y = 186. The green strip from 184 to 190 is drawn last and covers the feet of
 * the buildings, which reach down to 188.
 */
const skylineEdge = (look) =>
  svg(600, 190, at(0, 186, skylineRow(600, look)) + rect(0, 184, 600, 6, 3, c.green));

/**
 * The signs are drawn around zero, because `disc` moves them to the centre of its circle.
 */
const dialogs = {
  success_icon: disc(c.green, glyph('M-8.5 .5l6 6l11-12.5', 4)),
  warning: disc(c.orange, glyph('M0 -9V2M0 8.5v.1', 4.4)),
  logout_icon: disc(c.orange, glyph('M1 -9h-8v18h8M-1 0h11M6 -4.5l4.5 4.5l-4.5 4.5', 2.8)),
  deleteAccount: disc(c.red, glyph('M-9 -6h18M-3 -6v-3.5h6v3.5M-6.5 -6l1 15h11l1 -15M-2 -1v6M2 -1v6', 2.4)),
  ignore: disc(c.red, glyph('M-7 -7l14 14M7 -7l-14 14', 4)),
};

/**
 * This is exported by itself and isn't in the table, because `files.mjs` saves it as a photo and
 * not as a PNG. The icon is 24 * 5 = 120 wide, so x = 140 centres it in 400.
 */
export const placeholder = svg(
  400,
  300,
  rect(0, 0, 400, 300, 0, '#E8F3EC') +
    at(140, 86, drawn('image', { tone: '#8CC9A4', weight: 1.3 }), { scale: 5 }),
);

/**
 * A key becomes a file name, so renaming one renames the picture that the app loads. The drawings
 * are made right here, when the module loads, and not when a file is written.
 */
const pictures = {
  logo: [wordmark(c.green, c.orange, 1.2), 16],
  logo_white: [wordmark(c.white, c.orange, 1.2), 16],
  webAppbarLogo: [wordmark(c.green, c.orange, 0.9), 16],
  bangladesh: [flag.bangladesh, 16],
  us: [flag.us, 32],
  ...Object.fromEntries(Object.entries(dialogs).map(([name, drawing]) => [name, [drawing, 24]])),
  empty_cart: [empty('cart'), 32],
  empty_booking: [empty('bookings_icon'), 32],
  empty_address: [empty('address'), 32],
  empty_coupon: [empty('voucher_icon'), 32],
  empty_notification: [empty('profile_notification'), 32],
  empty_offer: [empty('offers_menu'), 32],
  empty_provider: [empty('empty_provider'), 32],
  empty_review: [empty('empty_review', 720), 16],
  empty_search_service: [empty('search'), 32],
  empty_service: [empty('empty_service'), 32],
  empty_transaction: [empty('empty_transaction'), 32],
  empty_conversation: [empty('chat_image'), 32],
  pdf: [fileKind('PDF', c.red), 32],
  doc: [fileKind('DOC', '#2B6CC4'), 32],
  xls: [fileKind('XLS', c.green), 32],
  xlsx: [fileKind('XLSX', c.green), 32],
  jpg: [fileKind('JPG', c.orange), 32],
  jpeg: [fileKind('JPEG', c.orange), 32],
  png: [fileKind('PNG', '#8B5CD6'), 32],
  wep: [fileKind('WEBP', c.teal), 32],
  play_store: [storeBadge('GET IT ON', 'Google Play', play), 48],
  app_store: [storeBadge('Download on the', 'App Store', apple(c.white)), 24],
  google: [google, 32],
  facebook: [icon('facebook_icon'), 16],
  apple: [svg(48, 48, at(24, 24, apple(c.grey), { scale: 1.35 }), { scale: 2 }), 16],
  admin_chat: [icon('admin_chat'), 16],
  track_service: [icon('track_service', { size: 288 }), 16],
  user_placeholder: [silhouette, 16],
  admin_placeholder: [
    svg(200, 200, rect(0, 0, 200, 200, 0, c.brand) + at(46, 150, mark(c.white, c.orange), { scale: 1.17 }), {
      scale: 1.2,
    }),
    16,
  ],
  provider_image: [face('#CFEBD8', worker()), 48],
  business_page_placeholder: [
    svg(
      1000,
      220,
      rect(0, 0, 1000, 220, 0, '#DDF2E5') +
        circle(780, 70, 36, c.amber, { opacity: 0.8 }) +
        at(140, 90, cloud(130)) +
        at(560, 70, cloud(90)) +
        at(0, 220, skylineRow(1000)),
    ),
    48,
  ],
  marker: [
    svg(
      120,
      160,
      oval(60, 152, 20, 6, c.ink, { opacity: 0.25 }) +
        at(60, 152, thing.pinMark(148, c.green, circle(0, 0, 26, c.white) + circle(0, 0, 13, c.orange))),
    ),
    32,
  ],
  selected_provider: [
    svg(
      160,
      160,
      oval(80, 153, 20, 5, c.ink, { opacity: 0.25 }) +
        at(80, 153, path('M0 0L-22 -28H22Z', c.green)) +
        circle(80, 70, 66, c.green) +
        circle(80, 70, 57, c.cream) +
        at(80, 70, portrait(worker(), 57)),
    ),
    48,
  ],
  footer_bg: [
    svg(
      1600,
      200,
      rect(0, 0, 1600, 200, 0, '#D5EFDE') +
        at(0, 200, city(1600, 130, '#BFE5CC')) +
        at(0, 200, city(1600, 70, '#A9DABB', 6)) +
        [120, 420, 1180, 1500]
          .map((x, i) => at(x, 200, palm(90 + i * 12, { trunk: '#8CC9A4', colors: ['#8CC9A4'] })))
          .join(''),
    ),
    16,
  ],
  create_post_background_image: [
    svg(800, 260, waves(800, 260, c.green, 0.09) + faded(0.13, tools(800, 260, c.green, 104))),
    12,
  ],
  home_provider_background: [
    svg(1000, 380, waves(1000, 380, c.green, 0.09) + faded(0.16, at(0, 380, city(1000, 210, c.green)))),
    12,
  ],
  map_bg: [map, 24],
  recommended_service: [
    svg(
      360,
      360,
      at(90, 240, thing.toolBag(), { scale: 1.7 }) +
        at(250, 330, thing.bucket(), { scale: 1.3 }) +
        at(236, 130, thing.roller(c.green), { scale: 1.7 }) +
        at(170, 110, thing.wrench(), { scale: 1.5, turn: -25 }),
    ),
    48,
  ],
  wallet_background: [
    svg(
      260,
      224,
      circle(210, 190, 130, c.white, { opacity: 0.1 }) +
        circle(230, 210, 86, c.white, { opacity: 0.12 }) +
        at(70, 60, drawn('wallet_menu', { tone: c.white, weight: 1.3 }), { scale: 6 }),
    ),
    24,
  ],
  loyalty_point_background: [
    svg(
      260,
      224,
      circle(210, 190, 130, c.white, { opacity: 0.1 }) +
        circle(230, 210, 86, c.white, { opacity: 0.12 }) +
        at(76, 50, drawn('my_point', { tone: c.white, weight: 1.3 }), { scale: 6.4 }),
    ),
    24,
  ],
  wallet_banner_background: [
    svg(100, 160, at(44, 126, thing.coin(32)) + at(66, 78, thing.coin(26)) + at(32, 44, thing.coin(20))),
    24,
  ],
  offer_banner: [
    svg(
      1170,
      300,
      rect(0, 0, 1170, 300, 0, c.green) +
        circle(160, 330, 240, c.leaf) +
        circle(1030, -30, 220, c.leaf) +
        at(150, 280, thing.gift(170, c.orange, c.white)) +
        at(330, 284, thing.gift(90, c.red, c.amber)) +
        at(960, 160, at(0, 100, scenes.voucher_image[2]), { scale: 1.5 }) +
        [
          [440, 60],
          [560, 240],
          [690, 70],
          [780, 230],
          [60, 60],
          [1120, 90],
        ]
          .map(([x, y], i) => at(x, y, sparkle(i % 2 ? 16 : 24, c.amber)))
          .join(''),
    ),
    48,
  ],
  review_top_banner: [
    svg(
      1170,
      330,
      rect(0, 0, 1170, 330, 0, '#DDF2E5') +
        circle(120, 40, 170, '#CBEBD7') +
        circle(1080, 300, 210, '#CBEBD7') +
        [0, 1, 2, 3, 4]
          .map((i) =>
            at(
              345 + i * 120,
              120 - Math.sin((i / 4) * Math.PI) * 26,
              thing.starShape(36 + (i === 2 ? 10 : 0)),
            ),
          )
          .join('') +
        at(110, 330, plant(150)) +
        at(1060, 330, plant(130)),
    ),
    32,
  ],
  subscription_tag_background: [ribbon(780), 24],
  subscription_tag_background_web: [ribbon(1600), 24],
  'no-provider-bg': [
    svg(
      400,
      400,
      circle(200, 200, 198, c.green, { opacity: 0.1 }) + circle(200, 200, 150, c.green, { opacity: 0.1 }),
    ),
    8,
  ],
  onboard_top: [onboardTop(780, 420, 70), 16],
  onboard_top_night: [onboardTop(780, 420, 70, night), 16],
  onboard_top_2: [onboardTop(780, 640, 60), 16],
  onboard_top_one: [skylineEdge(day), 48],
  onboard_top_one_night: [skylineEdge(night), 48],
  onboard_top_two: [
    svg(
      600,
      260,
      at(170, 254, thing.sofa(c.orange, c.green)) +
        at(360, 254, thing.washer()) +
        at(500, 254, thing.fridge()) +
        rect(0, 252, 600, 6, 3, c.green),
    ),
    48,
  ],
  onboard_bottom_three: [
    svg(
      780,
      420,
      at(
        0,
        414,
        at(0, -60, city(780, 230, '#BFE5CC')) +
          at(0, -60, city(780, 140, '#8CCFA5', 5)) +
          path('M0 -80Q200 -130 400 -84T780 -96V10H0Z', c.green) +
          at(110, -70, palm(230)) +
          at(690, -70, palm(190), { flip: true }) +
          at(400, -20, thing.truck(), { scale: 1.1 }),
      ),
    ),
    48,
  ],
};

/**
 * A scene is [width, height, drawing], centred on x = 0 and standing on y = 0. The view is
 * therefore moved to the left by half the width and leaves 8 units below the ground. A scene of
 * 200 by 160 shows x from -100 to 100 and y from -152 to 8, and comes out at 300 by 240.
 */
const scene = ([w, h, what]) => svg(w, h, what, { x: -w / 2, y: 8 - h, scale: 1.5 });
// A plain assignment, so a scene replaces a table entry of the same name.
for (const [name, drawing] of Object.entries(scenes)) pictures[name] = [scene(drawing), 64];
// This has to run last. `??=` fills in just the names that have no picture yet, so
// `empty_service`, for example, keeps its large drawing for empty pages and isn't replaced by the
// small icon.
for (const name of Object.keys(icons)) pictures[name] ??= [icon(name), 16];

export const customerPictures = pictures;

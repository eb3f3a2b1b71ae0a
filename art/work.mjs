/*
 * Builds two tables of pictures, one for each app, that pair a finished drawing with its colour
 * count. An icon is described by SVG path strings: `body`, `line` and `mark`, plus an optional
 * `tone`. Such descriptions stay plain data until the exports at the end pass them through `icon`
 * or `empty`, while scenes and signs are drawn at once, as the module loads. The path helpers come
 * first because the tables below them call them while they are being built.
 */
import { disc, empty, glyph } from './grounds.mjs';
import { box, calendar, dot, icon, icons, ring } from './icons.mjs';
import { at, c, circle, line, plant, rect, svg } from './kit.mjs';
import { person } from './people.mjs';
import { hill, portrait, stars, worker } from './scenes.mjs';
import * as thing from './things.mjs';

// Pictures of the provider's and the serviceman's app, by file name: [drawing, number of colours]. The ones
// that customers see, too, are in `customer.mjs`.

const taka = (x, y) =>
  `M${x - 2.2} ${y - 3.4}c1.3 0 1.9.5 1.9 1.5v3.5c0 1.3.7 1.9 1.8 1.7s1.5-1 1.3-2.1M${x - 2.6} ${y - 0.9}h4.6`;
/**
 * The coin stays at (9.5, 14) with radius 6.8, so it spans x 2.7 to 16.3 and y 7.2 to 20.8. That
 * leaves the upper right corner for `mark`, which alone tells the report icons apart. `taka` gets
 * the same centre, so both calls must change together if the coin moves.
 */
const coin = (mark) => ({ body: ring(9.5, 14, 6.8), line: taka(9.5, 14), mark });
/**
 * A head and closed shoulders, kept to the left, with x at most 15.4, so that `number_user` can
 * add the edge of a second person on the right as its mark.
 */
const people = `${ring(9, 8.3, 3.4)}M2.8 19.5c.3-3.9 2.7-5.7 6.2-5.7s5.9 1.8 6.2 5.7Z`;
/**
 * An open path, without `Z`, so its top edge has no line. The arrow of `upload` runs down to y 15
 * between the two sides.
 */
const tray = 'M4 15.5v3a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-3';
/**
 * The lower edge runs back from x 21 to x 3 in four arcs of 4.5 each, 18 in all, with radius 2.25
 * so that each is a half circle. Another width needs another arc length, radius or number of arcs,
 * or the edge no longer meets its start.
 */
const awning =
  'M3 8.5l1.6-4.5h14.8l1.6 4.5a2.25 2.25 0 0 1-4.5 0a2.25 2.25 0 0 1-4.5 0a2.25 2.25 0 0 1-4.5 0a2.25 2.25 0 0 1-4.5 0Z';
/**
 * The corners lie at x - 1.9 and x + 3.3, which puts the triangle's centre of mass within 0.2 of
 * `x`, so it looks centred in a ring. For `play(12, 14)` they are (10.1, 10.8), (15.3, 14) and
 * (10.1, 17.2).
 */
const play = (x, y) => `M${x - 1.9} ${y - 3.2}l5.2 3.2l-5.2 3.2Z`;
/**
 * Three entries share this object: `promotional_cost`, `report_expense3` and
 * `empty_advertisement_icon`. A change here shows in all of them. `lines` builds a new object from
 * it and leaves this one as it is.
 */
const megaphone = {
  body: 'M3.5 10v4a1 1 0 0 0 1 1h3l8.5 4.5v-15l-8.5 4.5h-3a1 1 0 0 0-1 1Z',
  line: 'M7.5 15l1.3 5',
  mark: 'M19.3 9.2a4 4 0 0 1 0 5.6',
};

/** Turns an icon into lines only, to match the icons beside it in the app. */
const lines = ({ body = '', line = '', mark = '' }) => ({ line: body + line + mark });

/**
 * Keys are file names, and each value is a description for `icon`. Parts are joined as plain
 * strings, so every piece has to begin with its own `M`, or it would continue the path before it.
 * `lines` moves all three parts into `line` and passes nothing else on, so a `tone` given inside
 * it would be lost.
 */
const provider = {
  'profile-information': {
    body: `${ring(10, 8, 3.8)}M3 20c.4-4.3 3.1-6.2 7-6.2q1.8 0 3.2.5l-3 3.2l-.5 2.5Z`,
    mark: 'M13 20.8l.6-2.9l5.2-5.2l2.3 2.3l-5.2 5.2Z',
  },
  'account-information': {
    body: box(2.8, 4.8, 18.4, 14.4, 2),
    line: `${ring(8.4, 10, 2)}M5.3 16c.3-1.7 1.4-2.5 3.1-2.5s2.8.8 3.1 2.5`,
    mark: 'M14.7 10h3.3M14.7 14h3.3',
  },
  business_settings: {
    body: 'M4.5 11v8.5a1 1 0 0 0 1 1h5.5a6 6 0 0 1 8.5-8v-1.5Z',
    line: awning,
    mark: `${ring(16.5, 17, 2)}M16.5 13.2v1.8M16.5 19v1.8M12.7 17h1.8M18.5 17h1.8`,
  },
  'bank-information': {
    body: 'M3.5 9.3l8.5-5.6l8.5 5.6Z',
    line: 'M6 9.8v7.2M10 9.8v7.2M14 9.8v7.2M18 9.8v7.2M4.8 17h14.4M3.5 20.3h17',
    mark: dot(12, 7),
  },
  commission: {
    body: 'M10.8 4.5a8.2 8.2 0 1 0 8.7 8.7h-8.7Z',
    mark: 'M14.3 3.3a6.6 6.6 0 0 1 6.4 6.4h-6.4Z',
  },
  promotional_cost: megaphone,
  review_icon: icons.empty_review,
  suggest_service: {
    body: 'M8.5 16c-2-1.3-3.3-3.3-3.3-5.7a6.8 6.8 0 0 1 13.6 0c0 2.4-1.3 4.4-3.3 5.7v1.5h-7Z',
    line: 'M9.5 20.7h5',
    mark: 'M12 16.5v-5M9.7 9.5l2.3 2l2.3-2',
  },
  help: { body: ring(12, 12, 9), mark: `M9.4 9.5a2.7 2.7 0 1 1 4.1 2.3c-1 .6-1.5 1.2-1.5 2.3${dot(12, 17)}` },
  upload: { body: tray, line: 'M12 15v-11', mark: 'M7.8 8l4.2-4.2l4.2 4.2' },
  arrow_button: { tone: c.white, line: 'M6 6l6 6l-6 6M12.5 6l6 6l-6 6' },
  shift_icon: { line: 'M4 8.5h15M15.3 4.8l3.7 3.7l-3.7 3.7', mark: 'M20 15.5h-15M8.7 11.8l-3.7 3.7l3.7 3.7' },

  all_icon: { body: box(4, 4, 7, 7) + box(13, 4, 7, 7) + box(4, 13, 7, 7), mark: box(13, 13, 7, 7) },
  pending_icon: {
    body: 'M7 3.5h10v3.2c0 2.3-3 3.8-3 5.3s3 3 3 5.3v3.2h-10v-3.2c0-2.3 3-3.8 3-5.3s-3-3-3-5.3Z',
    line: 'M5.5 3.5h13M5.5 20.5h13',
    mark: 'M10.3 17.3h3.4',
  },
  running_icon: { body: ring(12, 12, 9), mark: play(11.8, 12) },
  pause: { body: ring(12, 12, 9), mark: 'M9.8 8.8v6.4M14.2 8.8v6.4' },
  expired_icon: calendar('M9.8 13l4.4 4.4M14.2 13l-4.4 4.4'),
  denied_icon: { tone: c.red, body: ring(12, 12, 9), line: 'M5.7 5.7l12.6 12.6' },

  ads_type: { body: box(3.5, 4.5, 17, 15, 2), line: 'M3.5 8.7h17', mark: play(12, 14) },
  payment_status: {
    body: box(2.8, 5.5, 18.4, 13, 2),
    line: 'M2.8 9.8h18.4',
    mark: 'M13 14.4l1.7 1.7l3.3-3.5',
  },
  next_bill: calendar(taka(12.2, 15.4)),
  total_bill: { body: icons.empty_transaction.body, mark: taka(12.2, 11) },
  number_user: { body: people, mark: 'M16 5.3a3.3 3.3 0 0 1 0 6.2M17.7 14.2c2.1.6 3.3 2.4 3.5 5.3' },

  dashboard_earning: {
    body: box(4, 14, 3.6, 6.5, 0.8) + box(10.2, 11.5, 3.6, 9, 0.8) + box(16.4, 9, 3.6, 11.5, 0.8),
    mark: 'M4 9l5.5-3.8l3.5 2l6.5-4',
  },
  report_earning1: lines(coin('M19.5 12.5v-8.5M16.3 7.2l3.2-3.2l3.2 3.2')),
  report_earning2: lines(coin('M15.5 6h6M18.5 3v6')),
  report_earning3: lines(coin('M14 4.5h7.5M18.5 1.5l3 3l-3 3')),
  report_expense1: lines(coin('M15.5 6h6')),
  report_expense2: lines({
    body: 'M11.5 3.5h7a2 2 0 0 1 2 2v7l-8.3 8.3a1.7 1.7 0 0 1-2.4 0l-6.6-6.6a1.7 1.7 0 0 1 0-2.4Z',
    line: 'M9 14.8l4.3-4.3',
    mark: dot(16.7, 7.3) + dot(9.3, 11.3) + dot(13, 14.2),
  }),
  report_expense3: lines(megaphone),
  report_expense4: lines({
    body: 'M3 6.5h18v3.2a2.3 2.3 0 0 0 0 4.6v3.2h-18v-3.2a2.3 2.3 0 0 0 0-4.6Z',
    line: 'M9.5 14.8l5-5.6',
    mark: dot(9.7, 9.7) + dot(14.3, 14.3),
  }),
  report_overview2: lines({ body: box(3.5, 3.5, 17, 17, 2), mark: 'M7 15.3l3.5-4l3 2.4l3.8-5.4' }),
  report_overview3: lines({
    body: icons.bookings_icon.body,
    line: icons.bookings_icon.line,
    mark: 'M9 16.8v-2.3M12 16.8v-5M15 16.8v-3.6',
  }),
};

/**
 * Puts the origin at the middle of the ground, 8 units above the lower edge, so things stand at y
 * 0 and rise into negative y. With a width and height of 240, x runs from -120 to 120 and y from
 * -232 to 8.
 */
const scene = (w, h, what) => svg(w, h, what, { x: -w / 2, y: 8 - h, scale: 1.2 });
const advert = (w, h) =>
  rect(-w / 2, -h, w, h, 10, c.white, { stroke: c.mint, strokeWidth: 5 }) +
  rect(-w / 2 + 12, -h + 12, w - 24, h * 0.46, 6, c.mint) +
  at(0, -h + 12 + h * 0.23, circle(0, 0, 17, c.green) + `<path d="M-5 -8L10 0L-5 8Z" fill="${c.white}"/>`) +
  rect(-w / 2 + 14, -h * 0.34, w * 0.6, 9, 4, c.leaf) +
  rect(-w / 2 + 14, -h * 0.2, w * 0.4, 8, 4, c.mint);

/**
 * Later pieces cover earlier ones, so the hill comes first and badges and stars last. `advert` is
 * also drawn upwards from the middle of its base, which lets `at` set it on the ground. In
 * `trial`, `row * 4 + i < 6` colours the first six of twelve days: the whole first row and two of
 * the second. The two portraits call `svg` directly and count from the top left corner, so their
 * circles are centred near (100, 100) rather than at 0.
 */
const scenes = {
  add_advertisement_dialog_icon: scene(
    240,
    240,
    hill(230, 210) +
      at(34, -14, advert(130, 150)) +
      at(-70, -70, thing.megaphone(), { scale: 1.9, turn: -14 }) +
      line('M14 -186l8 -12M34 -176l14 -8', c.amber, 6),
  ),
  add_advertisement_successful_icon: scene(
    300,
    280,
    hill(290, 240) +
      at(-64, 0, person(worker({ look: 0.4, right: [66, -270], left: [-40, -130] })), { scale: 0.82 }) +
      at(60, -8, advert(134, 158)) +
      at(122, -150, thing.badge(27, c.green)) +
      stars([
        [-120, -210, 12],
        [16, -230, 14],
        [124, -222, 10, c.leaf],
      ]),
  ),
  commission_icon: scene(
    220,
    190,
    hill(210, 170) +
      at(-44, -40, thing.coin(36)) +
      at(-44, -74, thing.coin(30)) +
      at(
        42,
        -70,
        circle(0, 0, 46, c.green) +
          line('M15 -17L-15 17', c.white, 9) +
          circle(-14, -13, 8, c.white) +
          circle(14, 13, 8, c.white),
      ),
  ),
  promotion_icon: scene(
    220,
    190,
    hill(210, 170) +
      at(-50, -76, thing.megaphone(), { scale: 2, turn: -10 }) +
      at(72, -40, thing.coin(24)) +
      at(40, -22, thing.coin(18)) +
      line('M62 -120l14 -8M66 -96h16', c.amber, 6),
  ),
  trial: scene(
    260,
    230,
    hill(250, 200) +
      rect(-80, -164, 130, 144, 12, c.white, { stroke: c.mint, strokeWidth: 5 }) +
      rect(-80, -164, 130, 38, 12, c.green) +
      line('M-48 -174v18M18 -174v18', c.brand, 8) +
      [0, 1, 2]
        .map((row) =>
          [0, 1, 2, 3]
            .map((i) => rect(-66 + i * 28, -112 + row * 28, 18, 18, 4, row * 4 + i < 6 ? c.leaf : c.mist))
            .join(''),
        )
        .join('') +
      at(70, -14, thing.gift(86, c.orange, c.brand)) +
      at(-92, 0, plant(50)),
  ),
  person_image: svg(200, 200, circle(100, 100, 98, c.mint) + at(100, 100, portrait(worker(), 98)), {
    scale: 1.2,
  }),
  service_man_image: svg(
    200,
    200,
    circle(94, 94, 92, c.mint) +
      at(94, 94, portrait(worker(), 92)) +
      circle(164, 160, 32, c.white) +
      circle(164, 160, 27, c.green) +
      line('M152 161l8 8l16 -17', c.white, 6),
    { scale: 1.2 },
  ),
};

/**
 * These descriptions go through `empty` instead of `icon`, so the same shapes can serve as
 * pictures for empty pages. In `no_subscription_found` the spread comes first, so that the tone,
 * `solid` and mark after it replace those of `premium_icon`.
 */
const missing = {
  settings_loading: icons.settings,
  no_subscription_found: { ...icons.premium_icon, tone: c.green, solid: false, mark: dot(12, 13.5) },
  empty_advertisement_icon: megaphone,
  custom_post: icons.custom_post_icon,
  my_bids: { body: icons.chat_image.body, mark: taka(12.2, 10) },
  others_no_data: {
    body: 'M4 9.5l8 3.5l8-3.5v8.5l-8 3.5l-8-3.5Z',
    line: 'M4 9.5l-1.5-3l8 -3.5l1.5 3l1.5-3l8 3.5l-1.5 3M12 13v8.5',
    mark: 'M7 14.5l2 .9',
  },
};

/**
 * `disc` already returns the finished drawing, so these entries skip `icon` and `empty`. The glyph
 * paths are laid out around (0, 0): the two bars of the pause sign stand at x -5 and 5.
 */
const signs = {
  pause_dialog_icon: disc(c.orange, glyph('M-5 -8V8M5 -8V8', 4.6)),
  resume_dialog_icon: disc(c.green, glyph('M-5 -9L10 0L-5 9Z', 3.4)),
};

/**
 * Each group gets its own way of drawing and its own number of colours: `trial`, for example,
 * becomes `[drawing, 48]`, and `upload` becomes `[icon(what), 16]`. All four share one set of
 * names, and a later group would silently replace an earlier entry of the same name.
 */
export const providerPictures = {
  ...Object.fromEntries(Object.entries(provider).map(([name, what]) => [name, [icon(what), 16]])),
  ...Object.fromEntries(Object.entries(missing).map(([name, what]) => [name, [empty(what), 32]])),
  ...Object.fromEntries(Object.entries(signs).map(([name, drawing]) => [name, [drawing, 24]])),
  ...Object.fromEntries(Object.entries(scenes).map(([name, drawing]) => [name, [drawing, 48]])),
};

// The summary's icons are white, since they stand on colours.
const white = (what) => ({ ...what, tone: c.white });
/**
 * `white` sets `tone` after the spread, so it wins over any tone the borrowed icon brings.
 * `service_man` likewise puts its own `line` in place of that of `person_icon`. In `dashboard`
 * both columns run from y 4 to 20 with a gap of 3, the left one split at 13 and 16 and the right
 * one at 8 and 11.
 */
const serviceman = {
  mode_icon: {
    body: `${ring(12, 9.7, 2.7)}M7.2 17.3c.3-2.7 2.1-4 4.8-4s4.5 1.3 4.8 4Z`,
    mark: 'M3.3 10a9 9 0 0 1 15.4-4.2M18.9 2.3v3.7h-3.7M20.7 14a9 9 0 0 1-15.4 4.2M5.1 21.7v-3.7h3.7',
  },
  dashboard: { body: box(4, 4, 7, 9) + box(13, 11, 7, 9), line: box(13, 4, 7, 4), mark: box(4, 16, 7, 4) },
  requests: {
    body: 'M3.8 13.5l2.3-8a1.5 1.5 0 0 1 1.4-1h9a1.5 1.5 0 0 1 1.4 1l2.3 8v5a1.5 1.5 0 0 1-1.5 1.5h-13.4a1.5 1.5 0 0 1-1.5-1.5Z',
    line: 'M3.8 13.5h4.7a3.5 3.5 0 0 0 7 0h4.7',
    mark: 'M9.5 8.7h5',
  },
  history: { line: 'M4 5.5v4.3h4.3M4.5 9.7a8.2 8.2 0 1 1-.6 4.3', mark: 'M12 7.8v4.5l3 1.8' },
  moree: { body: ring(5, 12, 2) + ring(12, 12, 2) + ring(19, 12, 2) },
  user_block: {
    tone: c.red,
    body: `${ring(10, 8, 3.8)}M2.8 20c.4-4.3 3.2-6.2 7.2-6.2q1.2 0 2.3.2a5.5 5.5 0 0 0 .5 6Z`,
    line: `${ring(17.2, 17, 3.6)}M14.7 14.5l5 5`,
  },
  earning: white({ body: ring(12, 12, 9), line: taka(12.2, 12) }),
  services: white({ body: icons.empty_service.body }),
  service_man: white({ ...icons.person_icon, line: 'M7.5 6.7h9.5' }),
  booking: white(icons.bookings_icon),
};
/**
 * Every entry here is a description for `icon`, so one pass is enough. A finished drawing, like
 * those in `signs`, would need a group of its own.
 */
export const servicemanPictures = Object.fromEntries(
  Object.entries(serviceman).map(([name, what]) => [name, [icon(what), 16]]),
);

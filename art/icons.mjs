/*
 * Holds the small icons as path data and turns them into SVG markup. An entry is split into up to
 * three layers, and `drawn` paints them in the order body, line, mark, with colours that depend on
 * the entry and on what the caller asks for. Its result is a loose piece for use inside a larger
 * drawing, while `icon` wraps the same piece as a picture of its own. Outlines that several icons
 * need are kept as constants above the table, so a change to one of them shows in each icon that
 * uses it.
 */
import { c, path, svg } from './kit.mjs';

// Small icons on a grid of 24: a pale body, an outline, and sometimes an orange detail. The body has the
// colour of the outline with a fifth of its opacity, so an icon is still clear when the app tints it.

export const ring = (x, y, r) => `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`;
/**
 * The line is almost without length. It shows because `drawn` strokes it with round ends, which
 * makes a dot as wide as the stroke: 1.7 * 1.1 = 1.87 in a mark of normal weight.
 */
export const dot = (x, y) => `M${x} ${y}v.01`;
/**
 * The path starts after the upper left corner and runs clockwise, with an arc of radius r at each
 * corner. The straight parts are w - 2r and h - 2r long, so r must not be more than half of the
 * shorter side. For box(3.5, 5, 17, 15.5, 2), it starts at (5.5, 5), runs 13 to the right and 11.5
 * down, and then back by the same lengths, written as 2r - w and 2r - h.
 */
export const box = (x, y, w, h, r = 1.5) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - w}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - h}a${r} ${r} 0 0 1 ${r} ${-r}Z`;

/**
 * The upper right corner is cut from (14, 3) to (19, 8). `page` draws the fold between the same
 * two points, so both must change together.
 */
const sheet =
  'M6.5 3h7.5l5 5v11.5a1.5 1.5 0 0 1-1.5 1.5h-11a1.5 1.5 0 0 1-1.5-1.5v-15a1.5 1.5 0 0 1 1.5-1.5Z';
/**
 * The mark comes first because each page needs one, while extra lines are optional. They are added
 * to the fold and so get the colour of the outline. In `terms_icon`, the ticks are the mark and
 * can be orange, while the text beside them is part of the line.
 */
const page = (mark, line = '') => ({ body: sheet, line: 'M14 3v5h5' + line, mark });
/**
 * The rule at y = 10 closes off the head of the calendar, and the box ends at 20.5, so a mark
 * should stay between these two.
 */
export const calendar = (mark) => ({
  body: box(3.5, 5, 17, 15.5, 2),
  line: 'M3.5 10h17M8 3v3.6M16 3v3.6',
  mark,
});
/**
 * The path starts at the tip, (12, 21). The head is a half circle of radius 7 around (12, 9.8),
 * which is why the pin icons put their inner ring at exactly that point.
 */
const pin = 'M12 21c-4.6-4.6-7-8-7-11.2a7 7 0 0 1 14 0c0 3.2-2.4 6.6-7 11.2Z';
/**
 * Without its tail, the bubble reaches from y = 4 to y = 16, so marks are centred near y = 10,
 * like the three dots of the chat icons.
 */
const bubble =
  'M5 4h14a1.8 1.8 0 0 1 1.8 1.8v8.4a1.8 1.8 0 0 1-1.8 1.8h-8l-4.6 4v-4h-1.4a1.8 1.8 0 0 1-1.8-1.8v-8.4a1.8 1.8 0 0 1 1.8-1.8Z';
const heart =
  'M12 20.2c-5.4-3.9-8.6-7-8.6-10.9a4.7 4.7 0 0 1 8.6-2.7a4.7 4.7 0 0 1 8.6 2.7c0 3.9-3.2 7-8.6 10.9Z';
const star = 'M12 3.2l2.7 5.5l6 .9l-4.4 4.2l1.1 6l-5.4-2.9l-5.4 2.9l1.1-6l-4.4-4.2l6-.9Z';
const seal =
  'M12 2.6l2.5 1.8l3.1-.1l.9 3l2.5 1.8l-1 2.9l1 2.9l-2.5 1.8l-.9 3l-3.1-.1l-2.5 1.8l-2.5-1.8l-3.1.1l-.9-3l-2.5-1.8l1-2.9l-1-2.9l2.5-1.8l.9-3l3.1.1Z';
/**
 * The path is left open. The wallet icons add the Z themselves, and it draws the last edge, from
 * (16, 7) back to the start.
 */
const wallet = 'M5 6.5h12.5a2 2 0 0 1 2 2v9.5a2 2 0 0 1-2 2h-12.5a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2h11v2';
/**
 * This is just the can. The lid, the handle and the two ribs are in the line of the icon that uses
 * it.
 */
const bin = 'M6 7l1 12.2a1.8 1.8 0 0 0 1.8 1.6h6.4a1.8 1.8 0 0 0 1.8-1.6l1-12.2Z';
/**
 * The arcs of radius 2.2 turn the other way from the corners and so cut into the sides. Each notch
 * runs from y = 9.8 to y = 14.2, with its middle at y = 12, like the ticket's.
 */
const ticket =
  'M4.5 6h15a1.5 1.5 0 0 1 1.5 1.5v2.3a2.2 2.2 0 0 0 0 4.4v2.3a1.5 1.5 0 0 1-1.5 1.5h-15a1.5 1.5 0 0 1-1.5-1.5v-2.3a2.2 2.2 0 0 0 0-4.4v-2.3a1.5 1.5 0 0 1 1.5-1.5Z';
/**
 * Head and shoulders are one body, so they get the same pale fill. `person_icon` and
 * `profile_icon` are this very object, so changing it at run time would change both. Icons that
 * need another tone or an extra mark spread it into a new object first.
 */
const person = { body: `${ring(12, 8, 4)}M4.5 20.5c.4-4.4 3.4-6.7 7.5-6.7s7.1 2.3 7.5 6.7Z` };
const cart = 'M6.2 7h14.3l-1.7 8.2a1.5 1.5 0 0 1-1.5 1.2h-8.3a1.5 1.5 0 0 1-1.5-1.2Z';
const picture = {
  body: box(3.5, 4.5, 17, 15, 2),
  line: 'M4 17l4.5-4.8l3.5 3.6l3-2.8l5 4.4',
  mark: ring(15.6, 8.9, 1.3),
};
const door = {
  body: 'M5 4.5h7.5v15h-7.5Z',
  line: 'M13 3.5h-7a1.5 1.5 0 0 0-1.5 1.5v14a1.5 1.5 0 0 0 1.5 1.5h7',
  mark: 'M10 12h10.5M16.8 8.2l3.8 3.8l-3.8 3.8',
};
const pencil = 'M4.5 19.5l.9-4.2l10.4-10.4a1.8 1.8 0 0 1 2.5 0l.8.8a1.8 1.8 0 0 1 0 2.5l-10.4 10.4Z';

/**
 * `body` is filled palely and outlined, `line` has the colour of the outline, and `mark` is the
 * detail that may get a second colour. `tone` replaces the usual green, and `touch` replaces the
 * orange of the mark. `solid` fills the body fully, and `strong` also turns the line white. An
 * entry may leave out the body, as `star_border` does, unless it is strong. Each name also becomes
 * a picture of the customer app if that has none of the same name, so a new entry here can add a
 * file there.
 */
export const icons = {
  about_us: {
    body: 'M4.5 10.5v8.5a1.5 1.5 0 0 0 1.5 1.5h12a1.5 1.5 0 0 0 1.5-1.5v-8.5Z',
    line: 'M3 8.5l1.6-4.5h14.8l1.6 4.5a2.25 2.25 0 0 1-4.5 0a2.25 2.25 0 0 1-4.5 0a2.25 2.25 0 0 1-4.5 0a2.25 2.25 0 0 1-4.5 0Z',
    mark: 'M9.5 20.5v-4.5a1 1 0 0 1 1-1h3a1 1 0 0 1 1 1v4.5',
  },
  accepted: { body: seal, mark: 'M8.5 12.2l2.5 2.5l4.6-5' },
  address: { body: pin, mark: 'M8.8 10.2l3.2-2.7l3.2 2.7v3h-6.4Z' },
  admin_chat: { tone: c.white, body: bubble, mark: dot(8, 10) + dot(12, 10) + dot(16, 10) },
  applied_coupon_percent_icon: { body: seal, line: 'M15 9l-6 6', mark: dot(9.3, 9.5) + dot(14.7, 14.5) },
  approved_status_icon: { body: ring(12, 12, 9), line: 'M8.2 12.4l2.6 2.5l5-5.4' },
  area_menu_icon: {
    body: 'M3.5 8l5-2v12.5l-5 2ZM8.5 6l7 2.5v12.5l-7-2.5ZM15.5 8.5l5-2v12.5l-5 2Z',
    mark: ring(12, 4.5, 1.2),
  },
  bookings_icon: {
    body: box(4.5, 4.5, 15, 16.5, 2),
    line: 'M9 3h6v3.2h-6Z',
    mark: 'M8.5 13.2l2.4 2.3l4.6-4.8',
  },
  cancel_icon: { tone: c.red, body: ring(12, 12, 9), line: 'M9 9l6 6M15 9l-6 6', strong: true },
  cancellation_policy: page('M9.5 12.5l5 5M14.5 12.5l-5 5'),
  cart: { body: cart, line: 'M2.8 4h2.2l1.3 3', mark: dot(9.5, 20) + dot(16.5, 20) },
  cart_delete_variation: {
    tone: c.red,
    body: bin,
    line: 'M4 7h16M9 7v-2a1.5 1.5 0 0 1 1.5-1.5h3a1.5 1.5 0 0 1 1.5 1.5v2M10 11v6M14 11v6',
  },
  chat_image: { body: bubble, mark: dot(8, 10) + dot(12, 10) + dot(16, 10) },
  cod: {
    body: box(3, 5, 18, 10.5, 1.8),
    line: ring(12, 10.2, 2.4) + 'M6 19h12',
    mark: dot(6.2, 10.2) + dot(17.8, 10.2),
  },
  completed: { body: ring(12, 12, 9), line: 'M8.2 12.4l2.6 2.5l5-5.4', strong: true },
  convert_point: {
    body: ring(12, 12, 4.6),
    line: 'M4 10a8.3 8.3 0 0 1 14.6-3.5M20 14a8.3 8.3 0 0 1-14.6 3.5',
    mark: 'M19 3v3.8h-3.8M5 21v-3.8h3.8',
  },
  copy_coupon_icon: {
    body: box(8.5, 8.5, 12, 12, 2),
    line: 'M5.5 15.5h-.5a1.5 1.5 0 0 1-1.5-1.5v-9a1.5 1.5 0 0 1 1.5-1.5h9a1.5 1.5 0 0 1 1.5 1.5v.5',
  },
  correct_icon: { body: ring(12, 12, 9), line: 'M8.2 12.4l2.6 2.5l5-5.4', strong: true },
  coupon_warning: { tone: c.red, body: ring(12, 12, 9), line: 'M12 7.5v5.3' + dot(12, 16.3), strong: true },
  current_location: {
    body: ring(12, 12, 6.5),
    line: 'M12 2.5v3M12 18.5v3M2.5 12h3M18.5 12h3',
    mark: ring(12, 12, 1.6),
  },
  custom_post_icon: {
    body: box(3.5, 4, 13.5, 16.5, 2),
    line: 'M7 8.5h6.5M7 12h4M7 15.5h2.5',
    mark: 'M12.5 17.5l.6-2.7l5.6-5.6l2.1 2.1l-5.6 5.6Z',
  },
  distance: {
    body: ring(18, 6, 2.6),
    line: 'M6 18h9a3 3 0 0 0 0-6h-6a3 3 0 0 1 0-6h6.3',
    mark: ring(4.6, 18, 1.4),
  },
  edit: { body: pencil, mark: 'M14 6.7l3.3 3.3' },
  edit_button: { body: pencil, mark: 'M13 20.5h7.5' },
  favorite: { tone: c.red, body: heart, solid: true },
  unfavorite: { tone: c.grey, body: heart },
  filter: { line: 'M4 7h8.5M17.5 7h2.5M4 17h2.5M11.5 17h8.5', body: ring(15, 7, 2.4) + ring(9, 17, 2.4) },
  sort_icon: { line: 'M8 4v16M4.5 16.5l3.5 3.5l3.5-3.5', mark: 'M14 6h6.5M14 11h5M14 16h3' },
  gallery_icon: { ...picture },
  image: { ...picture },
  image_icon: { ...picture },
  file: page('M8.5 12.5h7M8.5 16.5h4.5'),
  file_icon: {
    line: 'M19.5 11.5l-7.7 7.7a4.9 4.9 0 0 1-7-7l8-8a3.3 3.3 0 0 1 4.7 4.7l-7.9 7.9a1.65 1.65 0 0 1-2.35-2.35l7.2-7.2',
  },
  footer_address: { body: pin, line: ring(12, 9.8, 2.5) },
  icon_location: { body: pin, line: ring(12, 9.8, 2.5) },
  help_support_icon: {
    body: 'M3.5 13.5a1.5 1.5 0 0 1 1.5-1.5h2v6h-2a1.5 1.5 0 0 1-1.5-1.5ZM20.5 13.5a1.5 1.5 0 0 0-1.5-1.5h-2v6h2a1.5 1.5 0 0 0 1.5-1.5Z',
    line: 'M4.5 12v-1a7.5 7.5 0 0 1 15 0v1M18.5 18c0 2-1.7 3-4 3',
    mark: dot(12.5, 21),
  },
  hot: {
    tone: c.orange,
    body: 'M12 21.2c-4.4 0-7.2-2.9-7.2-6.7c0-3.1 1.9-4.9 3.3-6.9c.3 1.5 1 2.3 1.9 2.7c-.3-3.2.9-6 3.5-7.8c.2 2.7 1.4 4 3 5.6c1.5 1.6 2.7 3.3 2.7 6.1c0 4.1-2.9 7-7.2 7Z',
    mark: 'M12 21c-2 0-3.2-1.4-3.2-3.1c0-1.9 1.7-2.9 3.2-4.6c1.5 1.7 3.2 2.7 3.2 4.6c0 1.7-1.2 3.1-3.2 3.1Z',
    touch: c.red,
  },
  i_mark: { body: ring(12, 12, 9), line: 'M12 11v5.5' + dot(12, 7.7) },
  info: { tone: c.white, body: ring(12, 12, 9), line: 'M12 11v5.5' + dot(12, 7.7) },
  logout: door,
  my_favorite: { body: heart, mark: 'M7 9.5a1.9 1.9 0 0 1 1.9-1.9' },
  my_point: {
    body: ring(12, 9.5, 6.5),
    line: 'M8.5 15l-1.5 6.5l5-2.5l5 2.5l-1.5-6.5',
    mark: 'M12 6.3l1 2.1l2.3.3l-1.7 1.6l.4 2.3l-2-1.1l-2 1.1l.4-2.3l-1.7-1.6l2.3-.3Z',
  },
  note: {
    body: 'M5 3.5h14a1.5 1.5 0 0 1 1.5 1.5v9.5l-6 6h-9.5a1.5 1.5 0 0 1-1.5-1.5v-14a1.5 1.5 0 0 1 1.5-1.5Z',
    line: 'M20.5 14.5h-4.5a1.5 1.5 0 0 0-1.5 1.5v4.5',
    mark: 'M8 8.5h8M8 12.5h4.5',
  },
  offers_menu: { body: seal, line: 'M15 9l-6 6', mark: dot(9.3, 9.5) + dot(14.7, 14.5) },
  person_icon: person,
  profile_icon: person,
  web_signin_button: { ...person, tone: c.white },
  premium_icon: {
    tone: c.orange,
    body: 'M4 17.5l-1.3-10l5 3.7l4.3-6.7l4.3 6.7l5-3.7l-1.3 10Z',
    line: 'M5 20.8h14',
    solid: true,
  },
  profile_notification: {
    body: 'M5 17.5c1.4-1.5 1.6-3.5 1.6-6.7a5.4 5.4 0 0 1 10.8 0c0 3.2.2 5.2 1.6 6.7Z',
    mark: 'M10 20.5a2.2 2.2 0 0 0 4 0',
    line: 'M12 5.4v-2',
  },
  refund_policy: page('M9 14.2h5a2 2 0 0 1 0 4h-2M11 12l-2.2 2.2l2.2 2.2'),
  terms_icon: page('M8.5 12l1 1l1.8-2M8.5 16.5l1 1l1.8-2', 'M13.5 12.5h2M13.5 17h2'),
  privacy_icon: {
    body: 'M12 3l7.5 2.7v5.6c0 4.7-3 7.9-7.5 9.7c-4.5-1.8-7.5-5-7.5-9.7v-5.6Z',
    mark: 'M9.8 11.5v-1.3a2.2 2.2 0 0 1 4.4 0v1.3M9 11.5h6v4.3h-6Z',
  },
  others_page: page('M8.5 12.5h7M8.5 16.5h7'),
  review_reply: { body: bubble, mark: 'M11 7l-3 3l3 3M8.3 10h4.7a2.5 2.5 0 0 1 2.5 2.5' },
  right_mark: { body: ring(12, 12, 9), line: 'M8.2 12.4l2.6 2.5l5-5.4' },
  schedule_icon: { body: ring(12, 12, 9), mark: 'M12 7v5.3l3.5 2' },
  search: { body: ring(10.7, 10.7, 6.7), line: 'M15.7 15.7l4.8 4.8' },
  select_language: {
    body: box(3, 3.5, 11.5, 11.5, 2),
    line: 'M6 7.5h5.5M8.8 6v1.5c0 2.3-1 3.7-2.8 4.5M7.5 9.5c.8 1.4 2 2.2 3.5 2.6',
    mark: 'M12.5 20.5l4-9.5l4 9.5M13.9 17.3h5.2',
  },
  send_icon: { body: 'M3.5 11l16.8-7.3l-6.5 17l-3-7.2Z', line: 'M10.8 13.5l9.5-9.8' },
  settings: {
    body: 'M10.2 3h3.6l.6 2.6l2 1.2l2.6-.8l1.8 3.1l-1.9 1.9v2l1.9 1.9l-1.8 3.1l-2.6-.8l-2 1.2l-.6 2.6h-3.6l-.6-2.6l-2-1.2l-2.6.8l-1.8-3.1l1.9-1.9v-2l-1.9-1.9l1.8-3.1l2.6.8l2-1.2Z',
    mark: ring(12, 12, 2.8),
  },
  share: {
    body: ring(17.5, 5.5, 2.7) + ring(6, 12, 2.7) + ring(17.5, 18.5, 2.7),
    line: 'M8.4 10.6l6.7-3.8M8.4 13.4l6.7 3.8',
  },
  share_icon: {
    body: 'M4 11h16v8.5a1.5 1.5 0 0 1-1.5 1.5h-13a1.5 1.5 0 0 1-1.5-1.5Z',
    line: 'M3 7.5h18v3.5h-18Z',
    mark: 'M12 7.5v13.5M12 7.5c-4.5.5-6-1-5.5-2.8s4-1.7 5.5 2.8c1.5-4.5 5-4.6 5.5-2.8s-1 3.3-5.5 2.8',
  },
  star_fill: { tone: c.orange, body: star, solid: true },
  star_icon: { tone: c.orange, body: star, solid: true },
  star_border: { tone: c.orange, line: star },
  track_service: {
    body: box(4, 3.5, 12, 17, 2),
    line: 'M7.5 8h5M7.5 12h2.5',
    mark: ring(15.2, 15, 3.3) + 'M17.7 17.5l3 3',
  },
  verified: { tone: '#1D8FE1', body: seal, line: 'M8.5 12.2l2.5 2.5l4.6-5', strong: true },
  voucher_icon: { body: ticket, line: 'M14.5 6.5v1.5M14.5 11.2v1.6M14.5 16v1.5', mark: 'M7 12h3.5' },
  wallet_menu: { body: wallet + 'Z', line: 'M21 11.5h-4a1.8 1.8 0 0 0 0 3.6h4Z', mark: 'M6 6.5l8.5-3l1.2 3' },
  wallet_small: { body: wallet + 'Z', line: 'M21 11.5h-4a1.8 1.8 0 0 0 0 3.6h4Z' },
  error: { tone: c.red, body: ring(12, 12, 9), line: 'M12 7.5v5.3' + dot(12, 16.3), strong: true },
  web_cart_icon: { body: cart, line: 'M2.8 4h2.2l1.3 3', mark: dot(9.5, 20) + dot(16.5, 20) },
  web_home_icon: { line: 'M4 6.5h16M4 12h16M4 17.5h10' },
  calendar_1: calendar('M8.5 15l2.3 2.2l4.4-4.4'),
  calendar_2: calendar(dot(8, 13.5) + dot(12, 13.5) + dot(16, 13.5) + dot(8, 17) + dot(12, 17)),
  calendar_3: calendar('M12 12.8v5M9.5 15.3h5'),
  download_icon: {
    body: 'M4 15.5v3a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-3',
    line: 'M12 3.5v11',
    mark: 'M7.8 10.5l4.2 4.2l4.2-4.2',
  },
  empty_provider: { ...person, mark: ring(18.3, 6, 2.6) + 'M20.2 8l2 2' },
  empty_review: {
    body: bubble,
    mark: 'M12 6.4l1.1 2.2l2.4.4l-1.7 1.7l.4 2.4l-2.2-1.1l-2.2 1.1l.4-2.4l-1.7-1.7l2.4-.4Z',
  },
  empty_service: {
    body: 'M5.2 15.3l7-7a4.6 4.6 0 0 1 5.9-5.5l-2.7 2.8l.7 2.6l2.6.7l2.7-2.7a4.6 4.6 0 0 1-5.7 5.8l-7 7a2.5 2.5 0 0 1-3.5-3.7Z',
    mark: 'M4 4l5 5M15.5 15.5l4.5 4.5',
  },
  empty_transaction: {
    body: 'M5 3h14v18l-2.3-1.6l-2.4 1.6l-2.3-1.6l-2.3 1.6l-2.4-1.6l-2.3 1.6Z',
    line: 'M8.5 8h7',
    mark: 'M8.5 12h7M8.5 15.5h3.5',
  },
  not_available_icon: { body: ring(11, 11, 7.5), line: 'M16.5 16.5l4.5 4.5M8.5 8.5l5 5M13.5 8.5l-5 5' },
  facebook_icon: {
    tone: '#1877F2',
    body: ring(12, 12, 9.8),
    line: 'M15 7.3h-.9c-1.4 0-2 .8-2 2.1v10.4M9.3 12.7h5.2',
    strong: true,
  },
  linkedin_icon: {
    tone: '#0A66C2',
    body: box(2.5, 2.5, 19, 19, 3.5),
    line: 'M7.4 10.8v6.2' + dot(7.4, 7.3) + 'M11.3 17v-6.2M11.3 13.6a2.8 2.8 0 0 1 5.6 0v3.4',
    strong: true,
  },
  youtube_icon: {
    tone: '#F03D2E',
    body: box(2, 5, 20, 14, 4),
    line: 'M10.3 9.5l4.3 2.5l-4.3 2.5Z',
    strong: true,
  },
  twitter_icon: {
    tone: '#3B4650',
    body: box(2.5, 2.5, 19, 19, 5),
    line: 'M7.5 7.5l9 9M16.5 7.5l-9 9',
    strong: true,
  },
  instagram_icon: {
    tone: '#D6357B',
    body: box(2.5, 2.5, 19, 19, 5.5),
    line: ring(12, 12, 3.8) + dot(16.8, 7.2),
    strong: true,
  },
  pinterest_icon: {
    tone: '#D0202E',
    body: ring(12, 12, 9.8),
    line: 'M10.2 18.5l2-8.3M9.2 12.8c-1.2-2.4.2-5.5 3.2-5.5c2.7 0 3.9 2 3.3 4.4c-.6 2.5-3 3.3-4.3 1.7',
    strong: true,
  },
};

/** Draws an icon, given by its name or by its parts. */
export const drawn = (what, { tone, weight = 1.7 } = {}) => {
  // A string is looked up in the table, and an object is used as it is, so a caller can draw parts
  // that have no name. An unknown name gives undefined, and taking it apart throws an error here,
  // which stops the run instead of leaving an empty picture.
  const {
    body,
    line = '',
    mark,
    solid,
    strong,
    touch = c.orange,
    tone: own = c.green,
  } = typeof what === 'string' ? icons[what] : what;
  // The caller's tone goes before the icon's own one. `wallet_menu` is green by itself, but is
  // drawn in white for the background of the wallet.
  const color = tone ?? own;
  // The fill is 'none' because open lines would otherwise be filled as areas. The round ends are
  // needed too, since the dots consist of nothing else.
  const stroke = (d, paint, width = weight) =>
    path(d, 'none', { stroke: paint, strokeWidth: width, strokeLinecap: 'round', strokeLinejoin: 'round' });
  // A strong icon is a full shape with a white sign on it, so it needs a body and leaves this
  // function early. A mark in such an entry would not be drawn, and the sign has to be in `line`.
  // The sign is a little thicker than usual, 1.7 * 1.2 = 2.04, to stand out on the colour.
  if (strong)
    return (
      path(body, color, { stroke: color, strokeWidth: 0.8, strokeLinejoin: 'round' }) +
      stroke(line, c.white, weight * 1.2)
    );
  // The mark gets the second colour in two cases: the icon is green, or its entry names a `touch`
  // other than orange. So `cart` is green with orange wheels, and `hot` is orange with a red flame
  // inside. If `cart` is drawn in white, neither case holds and its wheels turn white too, which
  // keeps a recoloured icon in one colour. The mark comes last, so that it lies on top of the body
  // and the line.
  return (
    (body
      ? path(body, color, {
          fillOpacity: solid ? 1 : 0.2,
          stroke: color,
          strokeWidth: weight,
          strokeLinejoin: 'round',
          strokeLinecap: 'round',
        })
      : '') +
    (line ? stroke(line, color) : '') +
    (mark ? stroke(mark, color === c.green || touch !== c.orange ? touch : color, weight * 1.1) : '')
  );
};

/**
 * The size is the side of the picture in pixels, and the grid of 24 is scaled to it: 96 gives a
 * scale of 4, and 288 gives 12. Lines grow with it, so a stroke of 1.7 becomes 6.8 wide at the
 * usual size. Whatever else the caller passes, such as a tone or a weight, goes on to `drawn`.
 */
export const icon = (what, { size = 96, ...look } = {}) =>
  svg(24, 24, drawn(what, look), { scale: size / 24 });

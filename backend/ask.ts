import { refuse, refuseAs } from './answer.ts';
import type { Backend } from './backend.ts';
import type { Side } from './configuration.ts';
import { isFields, nested, textOf, type Fields, type RecordedRequest } from './request.ts';
import type { Account, Business, Serviceman, State } from './state.ts';
import { say, type Language } from './words.ts';
import { written } from './written.ts';

export const languageOf = (headers: Headers): Language =>
  (headers.get('x-localization') ?? headers.get('accept-language')) === 'en' ? 'en' : 'bn';

/** One request, with the answers to what every path wants to know about it. */
export class Ask {
  readonly state: State;
  readonly body: Fields;
  readonly language: Language;
  readonly token: string;
  /** When it was sent, or what else its answer is to be reckoned for. */
  now: number;

  constructor(
    readonly backend: Backend,
    readonly request: RecordedRequest,
    readonly origin: string,
    private readonly params: Record<string, string>,
  ) {
    this.state = backend.state;
    this.now = backend.now();
    this.body = nested(request.body);
    this.language = languageOf(request.headers);
    this.token = (request.headers.get('authorization') ?? '').replace(/^Bearer\s*/i, '').trim();
  }

  /** The same request with another body, for forms that travel inside one. */
  with(body: Fields, headers: Record<string, string> = {}) {
    const request = {
      ...this.request,
      body,
      headers: new Headers([...this.request.headers, ...Object.entries(headers)]),
    };
    return new Ask(this.backend, request, this.origin, this.params);
  }

  /** A record as it would go out to somebody with a language, for events. */
  written(value: unknown, language: Language): unknown {
    return JSON.parse(written(value, language, this.origin));
  }

  get side(): Side {
    const side = this.request.path.split('/')[3];
    return side === 'provider' || side === 'serviceman' ? side : 'customer';
  }

  param(name: string) {
    return this.params[name] ?? '';
  }

  /** A query parameter; the last one counts, and "null" is none. */
  query(name: string) {
    return textOf(this.request.query.getAll(name).at(-1));
  }

  /** A text of the body; what is missing or "null" is empty. */
  text(name: string) {
    return textOf(this.body[name]);
  }

  number(name: string) {
    return Number(this.text(name)) || 0;
  }

  flag(name: string) {
    return ['1', 'true'].includes(this.text(name)) ? 1 : 0;
  }

  /** A text that must be there. */
  needed(name: string) {
    const value = this.text(name).trim();
    return value === '' ? refuse(400, say('এই তথ্যটি দিতে হবে', 'This field is required'), name) : value;
  }

  /** JSON that travels as a text. */
  json(name: string): unknown {
    return this.parsed(this.text(name), name);
  }

  parsed(text: string, name: string): unknown {
    if (text === '') return undefined;
    try {
      return JSON.parse(text);
    } catch {
      return refuse(400, undefined, name);
    }
  }

  /** The fields of a form that travel as base64url of a JSON list with one object. */
  encoded(name: string): Fields {
    const list = this.parsed(Buffer.from(this.needed(name), 'base64url').toString(), name);
    const [fields] = Array.isArray(list) ? (list as unknown[]) : [];
    return isFields(fields) ? fields : refuse(400, undefined, name);
  }

  /** Who is signed in, if the token is valid. */
  get signedIn(): Account | undefined {
    return this.token === '' ? undefined : this.backend.accountOf(this.token);
  }

  get account(): Account {
    return this.signedIn ?? refuse(401);
  }

  get guest() {
    return this.request.headers.get('guest_id') || this.query('guest_id') || this.text('guest_id');
  }

  /** Whose cart, addresses and bookings are meant: an account's or a guest's. */
  get owner(): string {
    if (this.token !== '') return this.account.id;
    return this.guest || refuse(400, undefined, 'guest_id');
  }

  get business(): Business {
    const business = this.state.businessOf(this.account);
    return business && business.status !== 'suspended' ? business : refuse(403);
  }

  get serviceman(): Serviceman {
    return this.state.servicemanOf(this.account) ?? refuse(403);
  }

  /** The customer's zone; one that is gone makes the app forget it. */
  get zone(): string {
    const id = textOf(this.request.headers.get('zoneid'));
    if (id === '' || id === 'configuration') return '';
    return this.state.zones.get(id)?.status === 1 ? id : refuseAs(401, 'zone_404');
  }

  /** Whose prices hold: the customer's zone, or the one a business works in. */
  get zoneOfPrices(): string {
    if (this.side === 'customer') return this.zone || (this.state.zones.first(() => true)?.id ?? '');
    const account = this.account;
    const provider = this.state.servicemanOf(account)?.provider_id;
    const business = provider ? this.state.businesses.get(provider) : this.state.businessOf(account);
    return business?.zone_id ?? '';
  }

  page<Row>(rows: readonly Row[], view: (row: Row) => unknown = (row) => row, usual = 10) {
    const wanted = (name: string) => Math.trunc(Number(this.query(name) || this.text(name)));
    const size = Math.max(wanted('limit') || usual, 1);
    const current = Math.max(wanted('offset') || 1, 1);
    const last = Math.max(Math.ceil(rows.length / size), 1);
    const shown = rows.slice((current - 1) * size, current * size);
    const path = this.origin + this.request.path;
    const url = (page: number) => (page < 1 || page > last ? null : `${path}?offset=${page}`);
    const link = (label: string, page: number) => ({
      url: url(page),
      label,
      active: label === String(current),
    });
    return {
      current_page: current,
      data: shown.map((row) => view(row)),
      first_page_url: `${path}?offset=1`,
      from: shown.length ? (current - 1) * size + 1 : 0,
      last_page: last,
      last_page_url: `${path}?offset=${last}`,
      links: [
        link('&laquo; Previous', current - 1),
        ...Array.from({ length: last }, (_, index) => link(String(index + 1), index + 1)),
        link('Next &raquo;', current + 1),
      ],
      next_page_url: url(current + 1),
      path,
      per_page: size,
      prev_page_url: url(current - 1),
      to: shown.length ? (current - 1) * size + shown.length : 0,
      total: rows.length,
    };
  }
}

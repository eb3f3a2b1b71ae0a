import { atStart } from '#/platform/process';
import { isObject } from '#/shared/records/record';

import { type Answer, succeeded } from './answer';
import { ReadFailure } from './ask';

type Fields = Readonly<Record<string, unknown>>;

/** By whom each was entered: one that says just the same may be entered on purpose. */
let entered: Map<unknown, { sent?: unknown }>;
atStart(() => {
  entered = new Map();
});
const idOf = (row: unknown) => (isObject(row) ? row.id : undefined);

export interface EntryWays<Row, Body> {
  /** A new one, or a correction of the one that has arrived before. */
  send: (arrived: Row | undefined, body: Body) => Promise<Answer>;
  /** Where it stands once it has arrived. */
  list: (wanted: Body) => Promise<readonly Row[] | ReadFailure>;
  /** Whether it says all that was wanted. One that stood there before the first try would count too: leave that out here. */
  isSame: (row: Row, wanted: Body) => boolean;
  /** Two that say the same are never meant. */
  isUnique?: boolean;
}

/**
 * Enters something just once. It may have arrived though nobody answered: then it is found, and what is corrected in the
 * next try changes it. Belongs to one visit of a form: who comes back may write about something else.
 */
export class NewEntry<Row, Body extends object = Fields> {
  /** The one that has arrived without an answer. */
  arrived: Row | undefined;
  /** What went out, as long as nobody has answered. */
  sent: Body | undefined;
  private wanted: Body | undefined;
  /** Where two are never meant: those that stood there before anything went out. */
  private others: ReadonlySet<unknown> = new Set();

  constructor(
    private readonly ways: EntryWays<Row, Body>,
    /** What an earlier visit has sent, and nobody answered. */
    private readonly earlier?: NoInfer<Body>,
  ) {
    this.sent = earlier;
  }

  async send(body: Body) {
    this.wanted = body;
    const refusal = (await this.look()) ?? (await this.noteOthers(body));
    if (refusal) return refusal.answer;
    const { sent: before } = this;
    this.sent = body;
    const answer = await this.ways.send(this.arrived, body);
    // What had arrived before still stands there when its correction is refused.
    if (!answer.isOutage) this.sent = succeeded(answer) ? undefined : before;
    this.remember(answer.content);
    return answer;
  }

  /** For `change`: whether it stands there as it was wanted last. */
  readonly hasArrived = async () => {
    const { wanted, ways } = this;
    // Browsers may send it again by themselves: refused is then the second one, as the first one stands there.
    const refusal = await this.look(this.sent ?? (ways.isUnique ? wanted : undefined));
    const { arrived } = this;
    return refusal ?? Boolean(arrived && wanted && ways.isSame(arrived, wanted));
  };

  /** For a draft: whether an earlier visit's has arrived just so. */
  async isThere(body: Body) {
    const rows = await this.ways.list(body);
    return !(rows instanceof ReadFailure) && rows.some((row) => this.ways.isSame(row, body));
  }

  private async look(sent = this.sent) {
    const { ways } = this;
    if (!sent) return undefined;
    const rows = await ways.list(sent);
    if (rows instanceof ReadFailure) return rows;
    const found = rows.find((row) => this.mayBe(row) && ways.isSame(row, sent));
    this.arrived = found ?? this.arrived;
    this.remember(found);
    return undefined;
  }

  private async noteOthers(body: Body) {
    const { ways, sent, arrived } = this;
    if (!ways.isUnique || sent || arrived) return undefined;
    const rows = await ways.list(body);
    if (rows instanceof ReadFailure) {
      // Nothing goes out, so nothing that stands there is this one.
      this.wanted = undefined;
      return rows;
    }
    this.others = new Set(rows.map(idOf));
    return undefined;
  }

  private mayBe(row: Row) {
    if (this.others.has(idOf(row))) return false;
    const by = entered.get(idOf(row)) ?? this;
    // The earlier visit may have found it meanwhile.
    return this.ways.isUnique === true || by === this || Boolean(this.earlier && by.sent);
  }

  private remember(row: unknown) {
    const id = idOf(row);
    if (id !== undefined) entered.set(id, this);
  }
}

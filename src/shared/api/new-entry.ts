import { atStart } from '#/platform/process';
import { isObject } from '#/shared/records/record';

import type { Answer } from './answer';
import { Refusal } from './ask';

type Fields = Readonly<Record<string, unknown>>;

/** By whom each was entered: one that says just the same may be entered on purpose. */
let entered: Map<unknown, object>;
atStart(() => {
  entered = new Map();
});
const idOf = (row: unknown) => (isObject(row) ? row.id : undefined);

export interface EntryWays<Row, Body> {
  /** A new one, or a correction of the one that has arrived before. */
  send: (arrived: Row | undefined, body: Body) => Promise<Answer>;
  /** Where it stands once it has arrived. */
  list: (wanted: Body) => Promise<readonly Row[] | Refusal>;
  /** Whether it says all that was wanted, and is no older one. */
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
  private wanted: Body | undefined;
  /** What went out, and nobody knows what became of it. */
  private sent: readonly Body[];

  constructor(
    private readonly ways: EntryWays<Row, Body>,
    /** What an earlier visit has sent, and nobody knows what became of it. */
    earlier?: NoInfer<Body>,
  ) {
    this.sent = earlier ? [earlier] : [];
  }

  async send(body: Body) {
    this.wanted = body;
    const refusal = await this.look(this.sent);
    if (refusal) return refusal.answer;
    this.sent = [...this.sent, body];
    const answer = await this.ways.send(this.arrived, body);
    // That it was refused, or what it has become, is known.
    if (!answer.isFailure) this.sent = this.sent.filter((one) => one !== body);
    this.remember(answer.content);
    return answer;
  }

  /** For `change`: whether it stands there as it was wanted last. */
  readonly hasArrived = async () => {
    const { wanted } = this;
    if (!wanted) return false;
    const refusal = await this.look([wanted]);
    return refusal ?? (this.arrived !== undefined && this.ways.isSame(this.arrived, wanted));
  };

  /** Looks for one that says any of these. */
  private async look(bodies: readonly Body[]) {
    const newest = bodies.at(-1);
    if (!newest) return undefined;
    const rows = await this.ways.list(newest);
    if (rows instanceof Refusal) return rows;
    const isOne = (row: Row) => this.mayBe(row) && bodies.some((body) => this.ways.isSame(row, body));
    const found = rows.find(isOne);
    this.arrived = found ?? this.arrived;
    this.remember(found);
    return undefined;
  }

  private mayBe(row: Row) {
    return this.ways.isUnique === true || (entered.get(idOf(row)) ?? this) === this;
  }

  private remember(row: unknown) {
    const id = idOf(row);
    if (id !== undefined) entered.set(id, this);
  }
}

import { atStart } from '#/platform/process';
import { isObject } from '#/shared/records/record';

import type { Answer } from './answer';
import { Refusal } from './ask';

type Fields = Readonly<Record<string, unknown>>;

/** What has arrived so far: one that says just the same may be entered on purpose. */
let entered: Map<unknown, object>;
atStart(() => {
  entered = new Map();
});
const idOf = (row: unknown) => (isObject(row) ? row.id : undefined);

export interface EntryWays<Row, Body> {
  /** A new one, or a correction of the one that has arrived before. */
  send: (arrived: Row | undefined, body: Body) => Promise<Answer>;
  /** Where it stands once it has arrived. */
  list: (sent: Body) => Promise<readonly Row[] | Refusal>;
  /** Whether it says all that was sent, and is no older one. */
  isSame: (row: Row, sent: Body) => boolean;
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
  private sent: Body | undefined;

  constructor(
    private readonly ways: EntryWays<Row, Body>,
    /** What an earlier visit may have sent; true for what stands in the form. */
    private readonly earlier: NoInfer<Body> | boolean = false,
  ) {}

  async send(body: Body) {
    const { earlier } = this;
    this.sent ??= earlier === true ? body : earlier || undefined;
    const state = await this.look(this.sent);
    if (state instanceof Refusal) return state.answer;
    this.sent = body;
    const answer = await this.ways.send(this.arrived, body);
    if (!answer.isFailure) this.sent = undefined;
    this.remember(answer.content);
    return answer;
  }

  /** For `change`: whether what was sent last stands there. */
  readonly hasArrived = () => this.look(this.sent);

  private async look(sent: Body | undefined) {
    if (!sent) return false;
    const rows = await this.ways.list(sent);
    if (rows instanceof Refusal) return rows;
    const found = rows.find((row) => this.ways.isSame(row, sent) && this.mayBe(row));
    this.arrived = found ?? this.arrived;
    this.remember(found);
    return found !== undefined;
  }

  private mayBe(row: Row) {
    return this.ways.isUnique === true || (entered.get(idOf(row)) ?? this) === this;
  }

  private remember(row: unknown) {
    const id = idOf(row);
    if (id !== undefined) entered.set(id, this);
  }
}

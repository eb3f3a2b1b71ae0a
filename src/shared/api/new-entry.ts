import { atStart } from '#/platform/process';
import { isObject } from '#/shared/records/record';

import { type Answer, succeeded } from './answer';
import { ReadFailure } from './ask';

type Fields = Readonly<Record<string, unknown>>;

/**
 * Map from the id of each new record to the `NewEntry` that has created it. So two forms with equal values
 * don't mistake each other's record for their own.
 */
let entered: Map<unknown, { sent?: unknown }>;
atStart(() => {
  entered = new Map();
});
const idOf = (row: unknown) => (isObject(row) ? row.id : undefined);

export interface EntryWays<Row, Body> {
  /**
   * Sends a new record. If an earlier request has created it already (`arrived`), sends a correction instead.
   */
  send: (arrived: Row | undefined, body: Body) => Promise<Answer>;
  /** Loads the list in which the new record will be. */
  list: (wanted: Body) => Promise<readonly Row[] | ReadFailure>;
  /**
   * Whether a record on the server has all the values that were sent. If older records can have the same
   * values, exclude them here or in `list`, for example by their status.
   */
  isSame: (row: Row, wanted: Body) => boolean;
  /** Whether a second, equal record is always a mistake. */
  isUnique?: boolean;
}

/**
 * Sends a new record so that it is created only once: if a response was lost, the next call of `send` looks
 * for the record and updates it instead. Create a new instance each time a form opens.
 */
export class NewEntry<Row, Body extends object = Fields> {
  /** The record that a request has created although no response came. */
  arrived: Row | undefined;
  /** The content that was sent, as long as no response has come. */
  sent: Body | undefined;
  private wanted: Body | undefined;
  /** The ids of all records that existed before this one was sent. Only loaded if `isUnique` is set. */
  private earlierIds: ReadonlySet<unknown> = new Set();

  constructor(
    private readonly ways: EntryWays<Row, Body>,
    /** Values that were sent before the form was closed and opened again, if no response came. */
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
    // If the record existed already and the server refuses to update it, it still has the values that were
    // sent before, so keep those.
    if (!answer.isOutage) this.sent = succeeded(answer) ? undefined : before;
    this.remember(answer.content);
    return answer;
  }

  /** Asks the server whether the record exists with the latest values. */
  readonly hasArrived = async () => {
    const { wanted, ways } = this;
    // Browsers may send a request twice, and the server may refuse the second as a duplicate of the first. So
    // look for the record even after a refusal.
    const refusal = await this.look(this.sent ?? (ways.isUnique ? wanted : undefined));
    const { arrived } = this;
    return refusal ?? Boolean(arrived && wanted && ways.isSame(arrived, wanted));
  };

  /** Asks the server whether a record with these values exists. */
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
      // The list couldn't be loaded, so the record won't be sent. Without `wanted`, `hasArrived` doesn't look
      // for it on the server.
      this.wanted = undefined;
      return rows;
    }
    this.earlierIds = new Set(rows.map(idOf));
    return undefined;
  }

  private mayBe(row: Row) {
    if (this.earlierIds.has(idOf(row))) return false;
    const by = entered.get(idOf(row)) ?? this;
    // The user may have closed and reopened the form after a request without a response. The record of that
    // request, which an earlier `NewEntry` (`by`) has sent, belongs to this form too.
    return this.ways.isUnique === true || by === this || Boolean(this.earlier && by.sent);
  }

  private remember(row: unknown) {
    const id = idOf(row);
    if (id !== undefined) entered.set(id, this);
  }
}

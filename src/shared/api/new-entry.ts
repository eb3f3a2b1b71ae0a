import { atStart } from '#/platform/process';
import { isObject } from '#/shared/records/record';

import { type Answer, succeeded } from './answer';
import { ReadFailure } from './ask';

type Fields = Readonly<Record<string, unknown>>;

/** The `NewEntry` that created each record, by the record's id. It keeps forms with equal values apart. */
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
  /** Loads records from the server, to find out whether the new one was already created. */
  list: (wanted: Body) => Promise<readonly Row[] | ReadFailure>;
  /** Whether `row` has the values that were sent and isn't an older record. */
  isSame: (row: Row, wanted: Body) => boolean;
  /** Whether an equal second record would be a mistake, such as the same serviceman twice. */
  isUnique?: boolean;
}

/**
 * Sends a new record so that it is created only once: if a response was lost, the next call of `send` looks
 * for the record and updates it instead. Create a new instance each time a form opens.
 */
export class NewEntry<Row, Body extends object = Fields> {
  /** The created record, found on the server after a lost response. */
  arrived: Row | undefined;
  /** The content that was sent, as long as no response has come. */
  sent: Body | undefined;
  private wanted: Body | undefined;
  /** Ids of the records that existed before the new one was sent. */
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
    // After a refused update, the server still has the values that were sent before.
    if (!answer.isOutage) this.sent = succeeded(answer) ? undefined : before;
    this.remember(answer.content);
    return answer;
  }

  /** Asks the server whether it has the record as it was last sent. */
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
      // Nothing gets sent, so later checks have no record to look for.
      this.wanted = undefined;
      return rows;
    }
    this.earlierIds = new Set(rows.map(idOf));
    return undefined;
  }

  private mayBe(row: Row) {
    if (this.earlierIds.has(idOf(row))) return false;
    const by = entered.get(idOf(row)) ?? this;
    // This form may have sent the record before the user closed and reopened the form.
    return this.ways.isUnique === true || by === this || Boolean(this.earlier && by.sent);
  }

  private remember(row: unknown) {
    const id = idOf(row);
    if (id !== undefined) entered.set(id, this);
  }
}

import type { Answer } from '#/shared/api/answer';
import { Refusal } from '#/shared/api/ask';

type Fields = Readonly<Record<string, unknown>>;

export interface EntryWays<Row, Body> {
  /** A new one, or a change to the one that has arrived before. */
  send: (arrived: Row | undefined, body: Body) => Promise<Answer>;
  /** Where it stands once it has arrived. */
  list: (sent: Body) => Promise<readonly Row[] | Refusal>;
  isSame: (row: Row, sent: Body) => boolean;
}

/** Enters something just once. It may have arrived though nobody answered: the next try then changes what is there. */
export class NewEntry<Row, Body extends object = Fields> {
  private arrived: Row | undefined;

  constructor(
    private readonly ways: EntryWays<Row, Body>,
    /** What may have arrived before the first try here; `true` where nobody knows more than what is sent now. */
    private unsure?: NoInfer<Body> | boolean,
  ) {}

  async send(body: Body) {
    const { ways } = this;
    const unsure = this.unsure === true ? body : this.unsure;
    if (unsure && !this.arrived) {
      const rows = await ways.list(unsure);
      if (rows instanceof Refusal) return rows.answer;
      this.arrived = rows.find((row) => ways.isSame(row, unsure));
    }
    const answer = await ways.send(this.arrived, body);
    this.unsure = answer.isFailure ? body : undefined;
    return answer;
  }
}

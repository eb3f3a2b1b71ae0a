import type { Answer } from '#/shared/api/answer';
import { Refusal } from '#/shared/api/ask';

type Body = Readonly<Record<string, unknown>>;

interface Ways<Row> {
  /** Without an id it is a new one. */
  send: (id: string | undefined, body: Body) => Promise<Answer>;
  /** Where it stands once it has arrived. */
  list: (sent: Body) => Promise<readonly Row[] | Refusal>;
  isSame: (row: Row, sent: Body) => boolean;
}

/** Enters something just once. It may have arrived though nobody answered: the next try then changes what is there. */
export class NewEntry<Row extends { readonly id?: string | undefined }> {
  private unsure: Body | undefined;
  private id: string | undefined;

  constructor(private readonly ways: Ways<Row>) {}

  async send(body: Body) {
    const { unsure, ways } = this;
    if (unsure && !this.id) {
      const rows = await ways.list(unsure);
      if (rows instanceof Refusal) return rows.answer;
      this.id = rows.find((row) => ways.isSame(row, unsure))?.id;
    }
    const answer = await ways.send(this.id, body);
    this.unsure = answer.isFailure ? body : undefined;
    return answer;
  }
}

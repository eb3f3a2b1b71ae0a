import { isOnline } from '#/platform/connectivity';
import { atStart } from '#/platform/process';
import { inSentenceCase } from '#/shared/form/string-parser';
import { type News, news } from '#/shared/news/news';
import { morvaneSession } from '#/shared/session/session';
import { dropQuestion } from '#/ui/confirm';
import { showMessage, snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { Answer, succeeded } from './answer';
import { ApiChecker } from './api-checker';
import { quietly, Refusal } from './ask';

type Told = string | undefined;
type IsDone = () => Promise<boolean | Refusal | null | undefined>;

export interface Change {
  /** Only these of the server's codes count as success. */
  codes?: readonly string[];
  /** What it changes. Whoever shows that loads it again, whatever came back. */
  about?: Partial<News>;
  /**
   * Asks the server whether it stands as wanted now: where nobody answered, only the answer may be lost. Proof is this
   * very change, not just any. Nothing, or why it can't be known, means that nobody could be asked.
   */
  isDone?: IsDone;
  /** What the user reads then. */
  done?: Told | ((answer: Answer) => Told);
  /** Tells why not, where it stands better than in a message: true when it did. */
  refused?: (answer: Answer) => unknown;
}

/** Most lines that break are back after some seconds. */
const looks = [0, 1000, 1000, 2000, 3000, 5000];
/** The others take longer than anybody looks at a busy button. */
const lateLooks = [5000, 5000, 10_000, 20_000, 40_000, 60_000];

/** The newest one, if nobody could tell whether it is done. */
let unheard: Unheard | undefined;
/** Which booking the user changed last, and when. */
let own: { bookingId?: string | undefined; at: number };
atStart(() => {
  unheard = undefined;
  own = { at: 0 };
});
export const lastUnheard = () => unheard;

/** Whether the user has just done it himself: nobody needs to announce that to him. */
export const isOwnChange = (bookingId: string | undefined) =>
  bookingId !== undefined && bookingId === own.bookingId && performance.now() - own.at < 5000;

const pause = (milliseconds: number) =>
  new Promise((goOn) => {
    setTimeout(goOn, milliseconds);
  });

/**
 * The one road for whatever the user changes, as `ask` is for what is read. True when it is done, also when only the
 * answer got lost, or an earlier one. The user reads one sentence: done; refused, and why; or that nobody can tell yet,
 * and then hears of it once somebody can. What the server said stands in the request's answer, if there was one.
 */
export async function change(request: Promise<Answer>, how: Change = {}) {
  const { codes = [], about = {}, isDone, done, refused } = how;
  unheard = undefined;
  own = { bookingId: about.booking?.bookingId, at: performance.now() };
  const asked = navigator.layers.findLast(({ kind }) => kind !== 'loader');
  const couldLeave = isOnline();
  const answer = await request;
  const isTaken = succeeded(answer, ...codes);
  let state: boolean | undefined = isTaken;
  if (!state && isDone && couldLeave && answer.statusCode !== 401)
    state = await quietly(() => look(isDone, answer));
  const tellNews = () => {
    for (const [kind, what] of Object.entries(about)) news.tell(kind as keyof News, what);
  };
  const tellDone = (usual?: string) => {
    // Why the try before failed would read as if this one had.
    snackBarPlace.hide();
    // What any other answer says is about its failure.
    const said = isTaken ? answer : new Answer(200, {});
    const text = typeof done === 'function' ? done(said) : done;
    showMessage(text || usual, { type: 'success', toast: true });
  };
  tellNews();
  if (state) tellDone();
  else if (state === undefined && isDone) {
    dropQuestion();
    showMessage(t('change_not_known'));
    // What is loaded now fails too, and would say so in place of this.
    void quietly(() => pause(4000));
    const mine = new Unheard(isDone, (isLate) => {
      tellNews();
      // Whoever has tried again hears of that alone.
      if (!isLate || unheard !== mine) return;
      tellDone(t('updated_successfully'));
      // The question has its answer.
      if (asked?.kind === 'dialog' && asked.isOnTop) asked.close();
    });
    unheard = mine;
  } else {
    // Another "yes" would only hear the same.
    if (!answer.isFailure) dropQuestion();
    if (!refused?.(answer)) ApiChecker.checkApi(answer);
  }
  return state === true;
}

/** Nothing when nobody could be asked for so long. What was refused without a doubt needs one look only. */
async function look(isDone: IsDone, { isFailure }: Answer) {
  for (const wait of looks) {
    // One after the other, until somebody answers.
    // oxlint-disable-next-line no-await-in-loop
    if (wait > 0) await pause(wait);
    // oxlint-disable-next-line no-await-in-loop
    const state = await isDone();
    if (typeof state === 'boolean') return state;
    if (!isFailure) return false;
  }
  return undefined;
}

/** A change of which nobody could tell at once whether it is done. It is asked for until somebody answers. */
export class Unheard {
  /** True once it is known to be done. */
  readonly isDone: Promise<boolean>;
  private settle!: (isDone: boolean) => void;
  private state: boolean | undefined;

  constructor(
    private readonly ask: IsDone,
    private readonly tell: (isDone: boolean) => void,
  ) {
    this.isDone = new Promise((settle) => {
      this.settle = settle;
    });
    void this.goOn();
  }

  /** Whether it is, as far as that can be learned now. */
  async look() {
    const state = this.state ?? (await quietly(this.ask));
    if (this.state === undefined && typeof state === 'boolean') {
      this.state = state;
      this.settle(state);
      this.tell(state);
    }
    return this.state;
  }

  private async goOn() {
    const { token } = morvaneSession;
    for (const wait of lateLooks) {
      // oxlint-disable-next-line no-await-in-loop
      await pause(wait);
      // oxlint-disable-next-line no-await-in-loop
      if (morvaneSession.token !== token || (await this.look()) !== undefined) return;
    }
  }
}

/** For `done`: the server's own sentence, which may come in capitals. */
export const said = ({ message = '' }: Answer) => inSentenceCase(message) || t('updated_successfully');

/** For `isDone`: what a loaded value says, as soon as it can be had. */
export async function whether<T>(asked: Promise<T | Refusal | undefined>, isSo: (value: T) => boolean) {
  const value = await asked;
  return value === undefined || value instanceof Refusal ? undefined : isSo(value);
}

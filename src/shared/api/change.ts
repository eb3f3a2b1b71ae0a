import { isOnline } from '#/platform/connectivity';
import { pause } from '#/platform/pause';
import { atStart } from '#/platform/process';
import { type News, news } from '#/shared/news/news';
import { morvaneSession } from '#/shared/session/session';
import { showMessage, snackBarPlace } from '#/ui/messages';
import type { Layer } from '#/ui/navigator';
import { questionBeingDone } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

import { Answer, succeeded } from './answer';
import { ApiChecker } from './api-checker';
import { hasFailedSince, quietly, ReadFailure } from './ask';

type Told = string | undefined;
type IsDone = () => Promise<boolean | ReadFailure | null | undefined>;

export interface ChangeOptions {
  /** Only these of the server's codes count as success. */
  codes?: readonly string[];
  /** What it changes. Whoever shows that loads it again, whatever came back. */
  about?: Partial<News>;
  /** Names the one thing that it changes, where other changes of what `about` names leave that as it is. */
  subject?: string;
  /**
   * Asks the server whether it stands as wanted now: where nobody answered, only the answer may be lost. Proof is this
   * very change, not just any. Nothing, or why it can't be known, means that nobody could be asked.
   */
  isDone?: IsDone;
  /**
   * The server only turns it over. Where a line breaks just then, browsers send a request again by themselves: a yes can mean
   * that all is as it was before.
   */
  isToggle?: boolean;
  /** What the user reads then. */
  doneText?: Told | ((answer: Answer) => Told);
  /** What the user reads when that turns out only later, where at once a page says it. Only without `doneText`. */
  lateText?: Told;
  /** What the user reads when it turns out only later that it isn't done. */
  lostText?: Told;
  /** Tells why not, where it stands better than in a message: true when it did. */
  refused?: (answer: Answer) => unknown;
}

/**
 * Most lines that break are back after some seconds. Not sooner: what was cut off may still be on its way to the server,
 * and each look may count there as a try with a wrong password.
 */
const checkDelays = [0, 2000, 2000, 3000, 5000];
/** Nobody looks at a busy button for longer, also where a line swallows what is asked. */
const checkTimeout = 15_000;
/** The others take longer. */
const lateCheckDelays = [5000, 5000, 10_000, 20_000, 40_000, 60_000];
/** A question isn't busy for longer, whatever is still under way behind it. */
const longestQuestion = 45_000;

/** Which booking the user changed last, and how long its news are his own. */
let own: { bookingId?: string | undefined; until: number };
/** Changes of which nobody could tell yet, by the one thing that they change. */
let unheard: Map<string, UnconfirmedChange>;
atStart(() => {
  own = { until: 0 };
  unheard = new Map();
  morvaneSession.onSignOut(() => {
    own = { until: 0 };
  });
});

/** Whether the user has just done it himself: nobody needs to announce that to him. */
export const isOwnChange = (bookingId: string | undefined) =>
  bookingId !== undefined && bookingId === own.bookingId && isChanging();

/** Whether the user is changing anything, or has just done so. */
export const isChanging = () => performance.now() < own.until;

/** What became of a change: done, not done, or nobody can tell yet. */
export type Outcome = boolean | UnconfirmedChange;

/**
 * The one road for whatever the user changes, as `ask` is for what is read. It is done also when only the answer got lost,
 * or an earlier one. The user reads one sentence: done; refused, and why; or that nobody can tell yet, and then hears of
 * it once somebody can. What follows on it stands in `whenDone`. What the server said stands in the request's answer, if
 * there was one.
 */
export async function change(request: Promise<Answer>, how: ChangeOptions = {}): Promise<Outcome> {
  const { codes = [], about = {}, subject = subjectOf(about), isDone, isToggle, doneText, refused } = how;
  const mine = { bookingId: about.booking?.bookingId, until: Infinity };
  own = mine;
  // A second change of the same thing: the first one no longer reports.
  unheard.get(subject)?.supersede();
  const question = questionBeingDone();
  const tooLong = question && setTimeout(() => leaveQuestion(question), longestQuestion);
  const couldLeave = isOnline();
  const answer = await request;
  const isTaken = succeeded(answer, ...codes);
  const isBack = isTaken && isToggle && isDone && (await quietly(isDone)) === false;
  let state: boolean | undefined = isTaken && !isBack;
  if (!isTaken && isDone && couldLeave && answer.statusCode !== 401)
    state = await quietly(() => Promise.race([look(isDone, answer), pause(checkTimeout)]));
  clearTimeout(tooLong);
  const tellNews = () => {
    mine.until = performance.now() + 5000;
    for (const [kind, what] of Object.entries(about)) news.tell(kind as keyof News, what);
  };
  const tellDone = (usual?: string) => {
    // An earlier try's failure may still show, and would read as this one's.
    snackBarPlace.hide();
    // The text of a failed answer doesn't fit a success.
    const said = isTaken ? answer : new Answer(200, {});
    const text = typeof doneText === 'function' ? doneText(said) : doneText;
    showMessage(text || usual, { type: 'success', toast: true });
  };
  tellNews();
  if (state) tellDone();
  else if (state === undefined && isDone) {
    if (question) leaveQuestion(question);
    else tellUnknown();
    const late = new UnconfirmedChange(isDone, (isLate, isHushed) => {
      tellNews();
      if (isHushed) return;
      if (isLate) tellDone(how.lateText ?? t('change_is_done'));
      else showMessage(how.lostText ?? t('change_not_arrived'));
    });
    if (subject) unheard.set(subject, late);
    return late;
  } else if (isBack) showMessage(t('change_not_arrived'));
  else {
    // The server has refused, and would do so again after another "yes".
    if (!answer.isOutage) question?.close(false);
    if (!refused?.(answer)) ApiChecker.checkApi(answer);
  }
  return state === true;
}

/** The one thing that it changes; empty where that has no name. */
function subjectOf(about: Partial<News>) {
  const names = Object.values(about).flatMap((what) => Object.values(what));
  return names.some((name) => typeof name === 'string' && name) ? JSON.stringify(about) : '';
}

function tellUnknown() {
  showMessage(t('change_not_known'));
  // Without a line what loads now fails too, and its message would replace this one.
  void quietly(() => pause(4000));
}

/** Where nobody can tell whether it is done, "no" would be a lie: the page below says how it stands. */
function leaveQuestion(question: Layer<boolean>) {
  if (!question.open) return;
  question.close(false);
  tellUnknown();
}

/**
 * Nothing when nobody could be asked for so long. A refusal needs one look only, but one that is answered: after a break
 * browsers send a request again by themselves, and what is done already may be refused then.
 */
async function look(isDone: IsDone, { isOutage }: Answer) {
  const begun = performance.now();
  for (const wait of checkDelays) {
    // One after the other, until somebody answers.
    // oxlint-disable-next-line no-await-in-loop
    if (wait > 0) await pause(wait);
    // oxlint-disable-next-line no-await-in-loop
    const state = await isDone();
    if (!isOutage && (typeof state === 'boolean' || !hasFailedSince(begun))) return state === true;
    // At once "no" may only mean "not yet".
    if (state === true || (state === false && wait > 0)) return state;
  }
  return undefined;
}

/** A change of which nobody could tell at once whether it is done. It is asked for until somebody answers. */
export class UnconfirmedChange {
  /** What it turns out to be. */
  readonly isDone: Promise<boolean>;
  private settle!: (isDone: boolean) => void;
  private state: boolean | undefined;
  /** Whether the user did something since that counts in its place. */
  isSuperseded = false;

  constructor(
    private readonly ask: IsDone,
    private readonly tell: (isDone: boolean, isHushed: boolean) => void,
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
      this.tell(state, this.isSuperseded);
    }
    return this.state;
  }

  /** The user need not hear of it any more: what he did since counts. */
  supersede() {
    this.isSuperseded = true;
  }

  private async goOn() {
    const { token } = morvaneSession;
    for (const wait of lateCheckDelays) {
      // oxlint-disable-next-line no-await-in-loop
      await pause(wait);
      // oxlint-disable-next-line no-await-in-loop
      if (morvaneSession.token !== token || (await this.look()) !== undefined) return;
    }
  }
}

/**
 * What follows on a change that is done: once, and at once or only when that is known. Whoever opens something then asks
 * `navigator.here` whether the user is still there.
 */
export async function whenDone(outcome: Outcome | Promise<Outcome>, follow: () => unknown): Promise<Outcome> {
  const known = await outcome;
  if (known === true) await follow();
  else if (known) void known.isDone.then((isDone) => (isDone ? follow() : undefined));
  return known;
}

/** For `isDone`: what a loaded value says, as soon as it can be had. */
export async function whether<T>(asked: Promise<T | ReadFailure | undefined>, isSo: (value: T) => boolean) {
  const value = await asked;
  return value === undefined || value instanceof ReadFailure ? undefined : isSo(value);
}

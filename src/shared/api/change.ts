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
  /** The server's codes that count as success; any other is a refusal. */
  codes?: readonly string[];
  /** The changed records. Every page that shows them loads them again, whether the change succeeded or not. */
  about?: Partial<News>;
  /**
   * Name of the changed part of a record, such as a booking's serviceman. A new change of this part stops
   * late messages about the previous change.
   */
  subject?: string;
  /**
   * Asks the server whether this very change has been made: it may have worked although no response came.
   * Undefined, null or a `ReadFailure` mean that the server couldn't tell.
   */
  isDone?: IsDone;
  /**
   * The request toggles a switch instead of setting it. After a broken connection browsers may send it twice,
   * so even a success can mean that nothing has changed.
   */
  isToggle?: boolean;
  doneText?: Told | ((answer: Answer) => Told);
  /** Success message if the outcome was unknown at first. `doneText` takes precedence. */
  lateText?: Told;
  /** Message if a later check finds that the change wasn't made. */
  lostText?: Told;
  /**
   * Can show a failure somewhere else, such as at a form field. If it returns true, the user gets no other
   * message.
   */
  refused?: (answer: Answer) => unknown;
}

/**
 * Pauses before each check whether the server has saved a change, in ms. Too early checks of a new password
 * would count as wrong sign-ins.
 */
const checkDelays = [0, 2000, 2000, 3000, 5000];
/** Time limit for checking whether a change was made, in ms. Until then the user sees a busy button. */
const checkTimeout = 15_000;
/** Pauses between the checks that go on in the background if the outcome is still unknown, in ms. */
const lateCheckDelays = [5000, 5000, 10_000, 20_000, 40_000, 60_000];
/** Time after which a confirmation dialog closes although its request is still running, in ms. */
const questionTimeout = 45_000;

/** The booking that the user has changed last. No notification about it is shown before the time `until`. */
let own: { bookingId?: string | undefined; until: number };
/** Changes whose outcome isn't known yet, by their `subject`. */
let unconfirmed: Map<string, UnconfirmedChange>;
atStart(() => {
  own = { until: 0 };
  unconfirmed = new Map();
  morvaneSession.onSignOut(() => {
    own = { until: 0 };
  });
});

/** Whether the user has just changed this booking, and so needs no notification about it. */
export const isOwnChange = (bookingId: string | undefined) =>
  bookingId !== undefined && bookingId === own.bookingId && isChanging();

/** Whether a change is being sent to the server, or was finished a few seconds ago. */
export const isChanging = () => performance.now() < own.until;

/** The outcome of a change: done, not done, or not known yet. */
export type Outcome = boolean | UnconfirmedChange;

/**
 * Sends a change and tells the user the outcome: done, refused and why, or not known yet. In the last case a
 * second message follows once it is known. All changes go through here, as all reads go through `ask`. Use
 * `whenDone` to run code after a successful change.
 */
export async function change(request: Promise<Answer>, how: ChangeOptions = {}): Promise<Outcome> {
  const { codes = [], about = {}, subject = subjectOf(about), isDone, isToggle, doneText, refused } = how;
  const mine = { bookingId: about.booking?.bookingId, until: Infinity };
  own = mine;
  // The new change replaces an earlier one, whose outcome no longer matters to the user.
  unconfirmed.get(subject)?.supersede();
  const question = questionBeingDone();
  const tooLong = question && setTimeout(() => leaveQuestion(question), questionTimeout);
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
    // Hides an older error message, which would seem to be about this change.
    snackBarPlace.hide();
    // The change may have worked although its response was lost.
    const said = isTaken ? answer : new Answer(200, {});
    const text = typeof doneText === 'function' ? doneText(said) : doneText;
    showMessage(text || usual, { type: 'success', toast: true });
  };
  tellNews();
  if (state) tellDone();
  else if (state === undefined && isDone) {
    if (question) leaveQuestion(question);
    else tellUnknown();
    const late = new UnconfirmedChange(isDone, (isLate, isSuperseded) => {
      tellNews();
      if (isSuperseded) return;
      if (isLate) tellDone(how.lateText ?? t('change_is_done'));
      else showMessage(how.lostText ?? t('change_not_arrived'));
    });
    if (subject) unconfirmed.set(subject, late);
    return late;
  } else if (isBack) showMessage(t('change_not_arrived'));
  else {
    // Close the confirmation dialog after a refusal: trying again wouldn't help.
    if (!answer.isOutage) question?.close(false);
    if (!refused?.(answer)) ApiChecker.checkApi(answer);
  }
  return state === true;
}

/** Returns a text that identifies the changed record, or "" if `about` contains no id. */
function subjectOf(about: Partial<News>) {
  const names = Object.values(about).flatMap((what) => Object.values(what));
  return names.some((name) => typeof name === 'string' && name) ? JSON.stringify(about) : '';
}

function tellUnknown() {
  showMessage(t('change_not_known'));
  // Hide error messages of reloading pages for 4 seconds: they would replace the message above.
  void quietly(() => pause(4000));
}

/**
 * Closes a dialog whose "yes" has started a change with an unknown outcome. Left open, the dialog would look
 * as if nothing was done.
 */
function leaveQuestion(question: Layer<boolean>) {
  if (!question.open) return;
  question.close(false);
  tellUnknown();
}

/**
 * Asks the server whether the change is done; returns undefined if the server can't be reached. A refused
 * change is checked too, but only once: browsers may send a request twice, and the server may refuse the
 * second one because the first has worked.
 */
async function look(isDone: IsDone, { isOutage }: Answer) {
  const begun = performance.now();
  for (const wait of checkDelays) {
    // The checks run one after the other, until the server answers one.
    // oxlint-disable-next-line no-await-in-loop
    if (wait > 0) await pause(wait);
    // oxlint-disable-next-line no-await-in-loop
    const state = await isDone();
    if (!isOutage && (typeof state === 'boolean' || !hasFailedSince(begun))) return state === true;
    // The first check may come too early, so its `false` doesn't count.
    if (state === true || (state === false && wait > 0)) return state;
  }
  return undefined;
}

/** A change with an unknown outcome. Asks the server for some minutes whether the change was made. */
export class UnconfirmedChange {
  /** Resolves once the outcome is known: to true if the change is done, else to false. */
  readonly isDone: Promise<boolean>;
  private settle!: (isDone: boolean) => void;
  private state: boolean | undefined;
  /** Whether the user has made a later change that replaces this one. */
  isSuperseded = false;

  constructor(
    private readonly ask: IsDone,
    private readonly tell: (isDone: boolean, isSuperseded: boolean) => void,
  ) {
    this.isDone = new Promise((settle) => {
      this.settle = settle;
    });
    void this.goOn();
  }

  /** Asks the server whether the change is done; undefined if that is still unknown. */
  async look() {
    const state = this.state ?? (await quietly(this.ask));
    if (this.state === undefined && typeof state === 'boolean') {
      this.state = state;
      this.settle(state);
      this.tell(state, this.isSuperseded);
    }
    return this.state;
  }

  /** Keeps the outcome from being reported, since a later change has replaced this one. */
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
 * Calls `follow` once the change is known to be done. After a lost response this can take minutes, and the
 * user may have gone elsewhere: if `follow` opens a page, it must check that first.
 */
export async function whenDone(outcome: Outcome | Promise<Outcome>, follow: () => unknown): Promise<Outcome> {
  const known = await outcome;
  if (known === true) await follow();
  else if (known) void known.isDone.then((isDone) => (isDone ? follow() : undefined));
  return known;
}

/**
 * Returns whether the loaded value passes the test `isSo`, or undefined if loading failed. Used to check
 * whether a change was made.
 */
export async function whether<T>(asked: Promise<T | ReadFailure | undefined>, isSo: (value: T) => boolean) {
  const value = await asked;
  return value === undefined || value instanceof ReadFailure ? undefined : isSo(value);
}

/*
 * Drives drafts through opening, writing, saving and closing, against a test app, and checks what
 * is still there when the same key is opened again. Most tests go through `openDraft`, which puts
 * a draft on a new page and waits for its form. Passing an earlier app to `providerApp` plays a
 * restart that keeps what was stored. An unknown outcome comes either from a cut line under fake
 * timers or from a handmade `UnconfirmedChange`. Fake timers and stubbed globals are shared state,
 * so they are reset after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';

import type { BusinessForm } from '#/provider/feature/business/business-form';
import { PvBankInfoController } from '#/provider/feature/profile/pv-bank-info-controller';
import { PvBusinessSettingController } from '#/provider/feature/settings/pv-business-setting-controller';
import { Answer } from '#/shared/api/answer';
import { change, type Outcome, UnconfirmedChange } from '#/shared/api/change';
import { leaveAccount, endExpiredSession } from '#/shared/session/device-token';
import { customerApp, loseLine, providerApp, told } from '#/test-app';
import { leaving } from '#/ui/leaving';
import { type Layer, navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { Draft, type Writable } from './draft';
import { Fields } from './fields';

// Several tests end with the fake clock or a stubbed global still in place. Without this, the next
// test would start with them.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

type App = Awaited<ReturnType<typeof providerApp>>;

/**
 * The returned `form` is the object that was loaded first. After a reload or a resume the draft
 * can hold another one, so tests that go on from there must read `draft.form.value`. A `begin`
 * that gives null would let the wait here fail, because the form then has no value.
 */
async function openDraft<Form extends Writable>(draft: Draft<Form>) {
  const page = navigator.to('/notifications');
  draft.open(page);
  await vi.waitFor(() => expect(draft.form.value).toBeDefined());
  return { draft, page, form: draft.form.value as Form };
}

/** Opens a form for a new record. */
const openNote = () => openDraft(new Draft('note', () => new Fields({ title: '', text: '' })));

/**
 * With `edits: true`, `endsWithPage` is true as well. So closing the page deletes the stored
 * changes, unlike with `openNote`, whose text stays.
 */
const openBank = ({ find }: App) =>
  openDraft(new Draft('bank', () => find(PvBankInfoController).begin(), { edits: true }));

test('something new that was never sent outlives its page, the app and a session that ran out', async () => {
  const app = await providerApp();
  const first = await openNote();
  first.form.write({ text: 'সিঁড়ি তিনতলা' });
  first.page.close();
  const second = await openNote();
  expect([second.form.values, second.draft.isRestored]).toEqual([{ title: '', text: 'সিঁড়ি তিনতলা' }, true]);

  endExpiredSession();
  await providerApp(app);
  const third = await openNote();
  expect(third.form.values.text).toBe('সিঁড়ি তিনতলা');
  // A plain `true` goes through `onOutcome` to `forget`, which deletes the stored text. That is
  // why the next opening gets an empty form, although the three before it were about the same
  // text.
  expect(await third.draft.save(async () => true)).toBe(true);
  expect((await openNote()).form.values.text, 'sent').toBe('');
});

test('what an older version of the app has kept, and this one can’t restore, is forgotten', async () => {
  const app = await providerApp();
  (await openNote()).form.write({ text: 'সিঁড়ি তিনতলা' });
  await providerApp(app);
  // Plays a form whose fields no longer fit the stored ones. `load` catches the error, deletes the
  // stored text and calls `begin` once more, because a failed `restore` may leave a form half
  // filled.
  class Changed extends Fields<{ text: string }> {
    override restore() {
      throw new Error('There is no such field');
    }
  }
  const { form, page } = await openDraft(new Draft('note', () => new Changed({ text: 'new' })));
  expect(form.values.text).toBe('new');
  page.close();
  // Opens the form with a working `restore`. An empty text proves that the stored one was deleted,
  // and not just skipped by `Changed`.
  expect((await openNote()).form.values.text).toBe('');
});

test('who comes back to a form that was sent from another page of it meanwhile finds a new one', async () => {
  await providerApp();
  const below = await openNote();
  below.form.write({ text: 'সিঁড়ি তিনতলা' });
  const above = await openNote();
  expect(above.form.values.text).toBe('সিঁড়ি তিনতলা');
  // Closing the upper page in the middle of sending makes `below` resume while the outcome is
  // still pending. Whichever draft then gets the outcome has a closed page or no form yet, so it
  // goes to `note`, which deletes the stored text because it equals what was sent.
  const send = async () => {
    above.page.close();
    return true;
  };
  expect(await above.draft.save(send)).toBe(true);
  await vi.waitFor(() => expect(below.draft.form.value?.values.text).toBe(''));
  // `resume` has loaded a new form object, so this must not write to `below.form`: the draft no
  // longer watches that one and wouldn't store the text.
  below.draft.form.value?.write({ text: 'দরজার কোড ৪৪১২' });
  below.page.close();
  expect((await openNote()).form.values.text).toBe('দরজার কোড ৪৪১২');
});

test('another account finds nothing, and after a sign-out nobody does', async () => {
  const app = await providerApp();
  (await openNote()).form.write({ text: 'দরজার কোড ৪৪১২' });
  endExpiredSession();
  await providerApp({ ...app, phone: '01711000005' });
  expect((await openNote()).form.values.text).toBe('');
  endExpiredSession();
  await providerApp(app);
  // An expired session keeps the text for its owner, as the first test shows. Signing out must
  // delete it, even though the same account signs in again afterwards.
  await leaveAccount();
  await providerApp(app);
  expect((await openNote()).form.values.text).toBe('');
});

test('a change to something stored ends with its page, but not with the app', async () => {
  const app = await providerApp();
  const { form } = await openBank(app);
  form.write({ branchName: 'মিরপুর' });
  // The page is deliberately still open here. Closing it first would delete the change, and there
  // would be nothing to restore.
  const restarted = await providerApp(app);
  const again = await openBank(restarted);
  expect(again.form.values.branchName).toBe('মিরপুর');
  // A restored change counts as at risk just like a fresh one, so the back press is used up by the
  // question and the page stays. Calling `close()` directly, as below, skips the question.
  expect(navigator.pressBack(), 'asks first').toBe(true);
  expect(again.page.open).toBe(true);
  again.page.close();
  expect((await openBank(restarted)).draft.isChanged).toBe(false);
});

test('saving changes what was changed here, and nothing that was changed elsewhere meanwhile', async () => {
  const app = await providerApp();
  const { draft, form } = await openBank(app);
  form.write({ branchName: 'মিরপুর' });
  const elsewhere = await openBank(app);
  elsewhere.form.write({ accNo: '999' });
  // `one` is not the form on the page. For an existing record `save` calls `begin` again and
  // restores only this draft's changes into the result. So the second save sends accNo '999',
  // although the first form still shows the old number.
  const save = (one: typeof elsewhere.form) => app.find(PvBankInfoController).updateBankInfo(one);
  expect(await elsewhere.draft.save(save)).toBe(true);
  expect(await draft.save(save)).toBe(true);
  expect((await openBank(app)).form.values).toMatchObject({ branchName: 'মিরপুর', accNo: '999' });
});

test('an open form shows what changes elsewhere, and whoever is writing or choosing goes on', async () => {
  const app = await providerApp();
  const { draft, form } = await openBank(app);
  const { routingNumber } = form.values;
  const elsewhere = await openBank(app);
  elsewhere.form.write({ accNo: '999', branchName: 'বনানী' });
  await elsewhere.draft.save((one) => app.find(PvBankInfoController).updateBankInfo(one));
  // The order matters: `follow` has started but not finished when the user writes. It reads
  // `changes` only after the newest values have come, so branchName already counts as the user's
  // and keeps 'মিরপুর' instead of the 'বনানী' saved elsewhere, while the untouched accNo becomes
  // '999'.
  const following = draft.follow();
  form.write({ branchName: 'মিরপুর' });
  await following;
  expect(form.values).toMatchObject({ accNo: '999', branchName: 'মিরপুর', routingNumber });
  expect([draft.form.value === form, draft.changes]).toMatchObject([true, { branchName: 'মিরপুর' }]);
});

/** Saves without getting the server's response, until the user reads that the outcome is unknown. */
async function unheard(save: () => Promise<Outcome>) {
  // The fake clock is still running when this function returns. Callers either move it on
  // themselves or switch back with `vi.useRealTimers()`.
  vi.useFakeTimers();
  const mend = loseLine();
  const saved = save();
  // The clock has to move between the start of the save and the `await` on it. Fake timers don't
  // advance alone, so awaiting first would hang.
  await vi.advanceTimersByTimeAsync(13_000);
  expect([await saved, told()]).toEqual([expect.any(UnconfirmedChange), t('change_not_known')]);
  // The line is still cut at this point. Callers that write `(await unheard(save))()` restore it
  // at once; the others keep `mend` to choose the moment.
  return mend;
}

test('what nobody could tell to be saved is no draft any more once it is known to be', async () => {
  const app = await providerApp();
  const { draft, form } = await openBank(app);
  form.write({ branchName: 'মিরপুর' });
  (await unheard(() => draft.save((one) => app.find(PvBankInfoController).updateBankInfo(one))))();
  expect(draft.isChanged).toBe(true);
  // Nobody saves again here. The draft listens to the unconfirmed change itself, and once that is
  // known to be done, `onOutcome` finds the form as it was sent and forgets the draft.
  await vi.advanceTimersByTimeAsync(5000);
  expect(draft.isChanged).toBe(false);
});

test('what is written while a form that was saved begins anew stays', async () => {
  const app = await providerApp();
  const bank = app.find(PvBankInfoController);
  let isReloading = false;
  const begin = async () => {
    const newest = await bank.begin();
    // `begin` also runs when the draft opens, before `form` exists, and when `save` loads the
    // newest values. The flag limits the writing to the reload, where the old form is still shown.
    if (isReloading) form.write({ accNo: '999' });
    return newest;
  };
  const { draft, form } = await openDraft(new Draft('bank', begin, { edits: true }));
  form.write({ branchName: 'মিরপুর' });
  const reload = () => {
    isReloading = true;
    return draft.reload();
  };
  expect(await draft.save((one) => bank.updateBankInfo(one), reload)).toBe(true);
  expect(draft.form.value?.values.branchName).toBe('মিরপুর');
  // `reload` compares the old form with the baseline that `forget` has set to the saved values. So
  // branchName no longer counts as a change, and only the accNo written in between is carried over
  // to the new form.
  expect(draft.changes).toEqual({ accNo: '999' });
});

test.each([
  ['another text', '222', false],
  ['what it was', undefined, false],
  ['another text, tried before the line is back', '222', true],
])('an edit that was tried unheard and is corrected to %s is saved so', async (_, text, isSilent) => {
  const app = await providerApp();
  const bank = app.find(PvBankInfoController);
  const { draft, form, page } = await openBank(app);
  // Without `text` the user goes back to the stored number. The field then equals the baseline,
  // yet it still counts as changed because its name is in `sent`. Otherwise nothing would be sent,
  // and the '111' that may have arrived would stay on the server.
  const accNo = text ?? form.values.accNo;
  const save = () =>
    draft.save(
      (one) => bank.updateBankInfo(one),
      () => page.close(),
    );
  form.write({ accNo: '111' });
  const mend = await unheard(save);
  form.write({ accNo });
  if (isSilent) {
    // The form now holds '222' instead of the '111' that was sent, and the fate of '111' is
    // unknown. So `hearOfEarlier` stops the save with `false` before anything is sent.
    expect([await save(), told()]).toEqual([false, t('change_not_arrived')]);
    mend();
    await vi.advanceTimersByTimeAsync(60_000);
    // Both saves were given a `next` that closes the page. It must not run for the first try,
    // because the form differs from what that try sent and the correction is still unsaved.
    expect(page.open, 'though the first try is known to be done').toBe(true);
  }
  mend();
  expect(await save()).toBe(true);
  expect(await bank.begin()).toMatchObject({ values: { accNo } });
});

test('who opens a form again in a silence and saves the same once more is through', async () => {
  await providerApp();
  const first = await openNote();
  first.form.write({ text: 'সিঁড়ি তিনতলা' });
  const arrived: string[] = [];
  const send = async ({ values }: { values: { text: string } }) =>
    change(Promise.resolve(new Answer(1, undefined)), {
      // `undefined` means that the outcome can't be told yet. Later `push` returns the new length,
      // which is above 0, so the answer is `true`.
      isDone: async () => (isSilent ? undefined : arrived.push(values.text) > 0),
    });
  let isSilent = true;
  vi.useFakeTimers();
  const saved = first.draft.save(send);
  await vi.advanceTimersByTimeAsync(13_000);
  expect(await saved).toBeInstanceOf(UnconfirmedChange);
  first.page.close();
  vi.useRealTimers();
  const again = await openNote();
  isSilent = false;
  expect(await again.draft.save(send, () => again.page.close())).toBe(true);
  // The second `save` gets its `true` from looking at the first try, without sending again. The
  // page closes separately, when that try's outcome reaches the draft now open under this key, so
  // the test has to wait for it.
  await vi.waitFor(() => expect(again.page.open).toBe(false));
});

/** Replaces the browser's `indexedDB`, as far as the app uses it. */
function stubFiles() {
  const stored = new Map<string, unknown>();
  const answer = (result: unknown) => ({
    result,
    // The result is ready at once, but the listener is called in a microtask, so it runs after the
    // calling code has finished, as with a real request. Listeners for other events are never
    // called.
    addEventListener: (type: string, hear: () => void) => type === 'success' && queueMicrotask(hear),
  });
  const files = {
    get: (key: string) => answer(stored.get(key)),
    put: (value: unknown, key: string) => answer(stored.set(key, value) && key),
    delete: (key: string) => answer(stored.delete(key)),
  };
  const transaction = () => ({ objectStore: () => files });
  vi.stubGlobal('indexedDB', { open: () => answer({ transaction, close() {} }) });
}

test.each([
  ['the same sends nothing', 'abc', [undefined]],
  ['another password corrects what had arrived', 'xyz', [undefined, 'a.png']],
])('a form with a photo, opened again in a silence: %s', async (_, password, sent) => {
  await providerApp();
  stubFiles();
  class Newcomer extends Fields<{ photo: File | undefined }> {
    /**
     * Secrets are not part of `written`, so they are missing after reopening and the test types
     * the password again. Only then can the draft tell whether the form is the same as the one
     * sent.
     */
    secrets = { password: '' };
  }
  const open = () => openDraft(new Draft('newcomer', () => new Newcomer({ photo: undefined })));
  const earlier: unknown[] = [];
  let isSilent = true;
  const send = async (__: Newcomer, before?: Newcomer) => {
    earlier.push(before?.values.photo?.name);
    return (
      !isSilent ||
      new UnconfirmedChange(
        async () => (isSilent ? undefined : true),
        () => {},
      )
    );
  };
  const first = await open();
  first.form.write({ photo: new File(['a'], 'a.png') });
  first.form.secrets.password = 'abc';
  expect(await first.draft.save(send)).toBeInstanceOf(UnconfirmedChange);
  first.page.close();
  const again = await open();
  expect(again.draft).toMatchObject({ isRestored: true, isUnheard: true });
  again.form.secrets.password = password;
  isSilent = false;
  // With 'abc' the form equals the first try, which has arrived, so `send` isn't called again and
  // `earlier` stays at one entry. With 'xyz' it is called a second time, and gets the values of
  // the first try, photo included.
  expect(await again.draft.save(send, () => again.page.close())).toBe(true);
  await vi.waitFor(() => expect(again.page.open).toBe(false));
  expect(earlier).toEqual(sent);
});

/** Returns a change whose outcome is unknown at first, and later turns out as `isDone`. */
const unheardOf = (isDone: boolean | undefined) =>
  new UnconfirmedChange(
    async () => isDone,
    () => {},
  );

test('an edit that arrived unheard is through, also where another phone has changed something else since', async () => {
  await providerApp();
  const stored = { title: 'গেট', text: '' };
  const begin = () => new Fields({ ...stored });
  const { draft, form, page } = await openDraft(new Draft('note', begin, { edits: true }));
  form.write({ text: 'নীল' });
  const unheard = unheardOf(true);
  const send = async ({ values }: typeof form) => Object.assign(stored, values) && unheard;
  await draft.save(send, () => page.close());
  stored.title = 'দরজা';
  // `follow` takes the new title into both the form and the baseline. The values to save are
  // therefore still just the text, the same as what was sent, and the draft recognises its own try
  // as done.
  await draft.follow();
  await unheard.look();
  await vi.waitFor(() => expect(page.open).toBe(false));
});

/** Saves the draft and returns the earlier try's values that `send` gets. */
async function sentBefore(draft: Awaited<ReturnType<typeof openNote>>['draft']) {
  // Stays undefined if the draft has no unconfirmed values, because `send` then gets no second
  // argument. The save succeeds, so the draft is used up afterwards.
  let sent: object | undefined;
  await draft.save(async (_, earlier) => {
    sent = earlier?.values;
    return true;
  });
  return sent;
}

test('what was asked for on the way has gone out with the rest', async () => {
  const app = await providerApp();
  const { draft, form } = await openNote();
  form.write({ title: 'গেট' });
  await draft.save(async () => {
    // Lets `save` note the sent values once before the text is written. Only the second note,
    // taken after `send` has finished, contains 'নীল'.
    await Promise.resolve();
    form.write({ text: 'নীল' });
    return unheardOf(undefined);
  });
  await providerApp(app);
  const again = await openNote();
  again.form.write({ title: 'দরজা' });
  expect(await sentBefore(again.draft)).toEqual({ title: 'গেট', text: 'নীল' });
});

test('what has arrived is known also after its correction got lost, and the page was left', async () => {
  await providerApp();
  const { draft, form, page } = await openNote();
  form.write({ title: 'গেট' });
  await draft.save(async () => unheardOf(true));
  form.write({ title: 'দরজা' });
  const lost = unheardOf(false);
  await draft.save(async () => lost);
  page.close();
  // The correction turns out not to have arrived, and the page is closed. `note` then puts back
  // the values from before that try, so the title known to the server is 'গেট' again, while the
  // stored text keeps the correction.
  await lost.look();
  expect(await sentBefore((await openNote()).draft)).toMatchObject({ title: 'গেট' });
});

test('who leaves a form before it has come keeps nobody from writing there later', async () => {
  await providerApp();
  const held = new Set<string>();
  // Plays the browser's locks: a request with a signal waits until the name is free, one without
  // gets null if it is taken. The lock is held until the promise of `run` settles.
  const request = async (name: string, how: LockOptions, run: (lock: object | null) => unknown) => {
    await Promise.resolve();
    if (how.signal) await vi.waitFor(() => expect(held).not.toContain(name));
    else if (held.has(name)) return run(null);
    held.add(name);
    await run({});
    return held.delete(name);
  };
  // Replaces the browser's global only. The `navigator` used for pages in this test is the
  // imported one and isn't affected.
  vi.stubGlobal('navigator', { locks: { request } });
  const early = navigator.to('/notifications');
  new Draft('note', () => new Fields({ title: '', text: '' })).open(early);
  // Closes the page before the load gets to the lock. A draft that took the lock now would keep
  // it, because its `end` has already run, so `readKept` first checks that it is still the open
  // one.
  early.close();
  const { form, page } = await openNote();
  form.write({ text: 'সিঁড়ি তিনতলা' });
  page.close();
  expect((await openNote()).form.values.text).toBe('সিঁড়ি তিনতলা');
});

test('two tabs with the same form each keep their own over a reload', async () => {
  const app = await providerApp();
  const stored = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  });
  (await openNote()).form.write({ text: 'first' });

  // Refuses the lock as if another tab had it. The draft then stores its text for this tab alone
  // and doesn't show 'first'.
  const held = async (_: string, how: LockOptions, run: (lock: null) => unknown) => {
    if (how.signal) throw new DOMException('Too long', 'TimeoutError');
    return run(null);
  };
  vi.stubGlobal('navigator', { locks: { request: held } });
  await providerApp(app);
  const second = await openNote();
  expect(second.form.values.text).toBe('');
  second.form.write({ text: 'second' });

  // The first tab is closed by now.
  vi.stubGlobal('navigator', {});
  await providerApp(app);
  const again = await openNote();
  expect(again.form.values.text).toBe('second');
  await again.draft.save(async () => true);
  expect((await openNote()).form.values.text).toBe('first');
});

test('what a guest has changed and not saved ends with its page', async () => {
  await customerApp();
  const open = () =>
    openDraft(new Draft('address', () => Promise.resolve(new Fields({ street: '' })), { edits: true }));
  const first = await open();
  first.form.write({ street: 'রোড ৭' });
  first.page.close();
  expect((await open()).form.values.street).toBe('');
});

test('who signs in next hears nothing of what the one before has sent', async () => {
  const app = await providerApp();
  const { draft, form } = await openBank(app);
  form.write({ branchName: 'মিরপুর' });
  (await unheard(() => draft.save((one) => app.find(PvBankInfoController).updateBankInfo(one))))();
  vi.useRealTimers();
  await leaveAccount();
  // Signs in within the running app instead of calling `providerApp`, so whatever the app still
  // holds in memory about the earlier account's attempt isn't cleared by a restart.
  app.session.saveToken(app.backend.signIn('01711000005'));
  await app.session.refreshRoles();
  await openBank(app);
  expect(told()).not.toBe(t('change_not_arrived'));
});

test('a picture that arrived unheard is there once, however often it is sent', async () => {
  const app = await providerApp();
  const settings = app.find(PvBusinessSettingController);
  const { draft, form } = await openDraft(
    new Draft('business', () => settings.beginInformation(), { edits: true }),
  );
  const save = () => draft.save((one) => settings.saveInformation(one));
  // Counts in a form newly loaded from the server, not in the draft's own. A second upload of the
  // same picture would give `before + 2`.
  const count = async () => ((await settings.beginInformation()) as BusinessForm).documents.images.length;
  const before = await count();
  form.documents.add(new File(['a'], 'a.png', { type: 'image/png' }));
  (await unheard(save))();
  expect(await save()).toBe(true);
  expect(await count()).toBe(before + 1);
});

test('an edit that arrived unheard before the app was started anew is no draft any more', async () => {
  const app = await providerApp();
  const { draft, form } = await openBank(app);
  form.write({ branchName: 'মিরপুর' });
  const mend = await unheard(() => draft.save((one) => app.find(PvBankInfoController).updateBankInfo(one)));
  vi.useRealTimers();
  mend();
  const again = await openBank(await providerApp(app));
  // The branch name comes from the server here. `load` sees that the stored values were all sent
  // and that the server has them, so it deletes them instead of restoring them.
  expect([again.form.values.branchName, again.draft.isRestored, again.draft.isAtRisk]).toEqual([
    'মিরপুর',
    false,
    false,
  ]);
});

test('who goes on by a menu from a page above a changed form sees the form with the question', async () => {
  const app = await providerApp();
  const { page, form } = await openBank(app);
  form.write({ branchName: 'মিরপুর' });
  navigator.to('/crm');
  const go = vi.fn();
  leaving.toGo(go);
  // The page above has nothing to lose and is closed first, so the question appears over the form
  // that it is about.
  expect([navigator.topPage, navigator.layers.at(-1)?.kind]).toEqual([page, 'dialog']);
  (navigator.layers.at(-1) as Layer<boolean>).close(true);
  await vi.waitFor(() => expect(go).toHaveBeenCalledOnce());
  expect(page.open).toBe(false);
});

test('who goes on by a menu is asked about each changed form, and can stay with the lower one', async () => {
  await providerApp();
  const open = (key: string) => openDraft(new Draft(key, () => new Fields({ note: '' }), { edits: true }));
  // The keys differ, so the second draft doesn't end the first one. The later page lies on top and
  // is asked about first.
  const [lower, upper] = [await open('gate'), await open('door')];
  for (const { form } of [lower, upper]) form.write({ note: 'নীল' });
  const go = vi.fn();
  const answer = async (page: Layer, leaves: boolean) => {
    await vi.waitFor(() =>
      expect([navigator.topPage, navigator.layers.at(-1)?.kind]).toEqual([page, 'dialog']),
    );
    (navigator.layers.at(-1) as Layer<boolean>).close(leaves);
  };
  leaving.toGo(go);
  await answer(upper.page, true);
  await answer(lower.page, false);
  // Staying with the lower form cancels `go`, but doesn't bring back the upper page, which was
  // already given up. The next attempt therefore asks only about the lower one.
  expect([upper.page.open, lower.page.open, go.mock.calls]).toEqual([false, true, []]);
  leaving.toGo(go);
  await answer(lower.page, true);
  await vi.waitFor(() => expect(go).toHaveBeenCalledOnce());
});

test('nobody is asked to stay for changes to what is gone', async () => {
  await providerApp();
  let isThere = true;
  const begin = () => Promise.resolve(isThere ? new Fields({ note: '' }) : null);
  const { draft, form } = await openDraft(new Draft('note', begin, { edits: true }));
  form.write({ note: 'গেট নীল' });
  expect(draft.isAtRisk).toBe(true);
  isThere = false;
  await draft.follow();
  // The written note is still in the form, but `begin` gave null, which marks the record as gone.
  // With nothing left to save to, the change no longer counts as at risk.
  expect([draft.isGone, draft.isAtRisk]).toEqual([true, false]);
});

/*
 * Checks that CRM records survive a bad connection: a record that reached the server without the
 * app hearing of it must be corrected by the next save, not created twice, while a record that is
 * meant to be another one must be added. The tests start an app with a test backend, open a form
 * as a page would, write values and save while requests or answers get lost. They then compare the
 * rows in the backend with what the form reported. Calling providerApp with an earlier app starts
 * the app anew on the same backend.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { type Outcome, UnconfirmedChange } from '#/shared/api/change';
import { ConversationController } from '#/shared/chat/conversation-controller';
import { Draft } from '#/shared/form/draft';
import { loseAnswer, loseLine, providerApp, told } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { type RecordForm, type Records, Writing } from './crm-records';
import { offerRecords } from './home/offer-form';
import { invoiceRecords } from './jobs/invoice-form';
import { jobRecords } from './jobs/job-form';
import { paymentRecords } from './jobs/payment-form';
import { serviceRecords } from './jobs/service-form';
import { customerRecords } from './people/customer-form';
import { followUpRecords } from './people/follow-up-sheet';
import { noteRecords } from './people/note-sheet';

afterEach(() => {
  // A test that fails halfway through its fake time would otherwise leave the next one with timers
  // that don't move.
  vi.useRealTimers();
});

/** Opens the form of a record, as its page does. */
async function open<T extends { id?: string | undefined }, Form extends RecordForm>(
  records: Records<T, Form>,
  id?: string,
  page = navigator.to('/notifications'),
) {
  // Comes before the draft, which takes isThere and known from it.
  const writing = new Writing(records, id);
  const { isThere, known } = writing;
  // The callback names the draft that is being made here. That works because it runs after the
  // constant has its value. With an id, begin loads the record and ignores the empty first values.
  const draft: Draft<Form> = new Draft(records.name, () => writing.begin(() => ({}) as T, draft), {
    edits: id !== undefined,
    isThere,
    known,
  });
  draft.open(page);
  // The form is loaded asynchronously. Without this wait, the form returned below could be
  // undefined.
  await vi.waitFor(() => expect(draft.form.value).toBeDefined());
  // The form is read once. After startOver the draft holds another one, so a test must then read
  // draft.form.value instead.
  return {
    page,
    draft,
    writing,
    form: draft.form.value as Form,
    // Passes the earlier form on to Writing, which needs its content to recognise a record that
    // arrived before. The second callback closes the page after a successful save, so page.open
    // tells whether the user is still at the form.
    save: () =>
      draft.save(
        (form, earlier) => writing.save(form, earlier),
        () => page.close(),
      ),
  };
}

/**
 * Saves a record that the server creates, while the app gets no response and stops waiting. With `thenHear`,
 * the app then has time to find out that the record exists.
 */
async function saveUnheard(save: () => Promise<Outcome>, { thenHear = false } = {}) {
  // Date and the other timers stay real; just the timeouts are moved by hand.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const mend = loseLine();
  // Not awaited yet, because the save waits for timeouts that pass only when the lines below
  // advance them.
  const saved = save();
  await vi.advanceTimersByTimeAsync(13_000);
  mend();
  if (thenHear) await vi.advanceTimersByTimeAsync(5000);
  vi.useRealTimers();
  // An outcome of its own, neither true nor false: the app can't tell whether the record was
  // saved.
  expect(await saved).toBeInstanceOf(UnconfirmedChange);
}

/**
 * Quantity and price are written in Bengali digits, 2 and 500, so the forms must understand these
 * too. For example, lines('Water', 'Soap') gives two lines with the keys 0 and 1.
 */
const lines = (...names: string[]) => names.map((name, key) => ({ key, name, quantity: '২', price: '৫০০' }));

type App = Awaited<ReturnType<typeof providerApp>>;

/**
 * For each kind of record: the values that the test saves first, the changed values that it saves next, and
 * the rows that the server should have after that.
 */
const kinds = {
  // In these entries the second values leave alone what rows looks for, here the name. A corrected
  // record therefore still counts as one, and a duplicate would make it two.
  customer: ({ backend: { state } }: App) => ({
    records: customerRecords(),
    written: [{ name: 'Noor', area: 'Banani' }, { email: 'noor@home.example' }],
    rows: () => state.crmCustomers.all(({ name }) => name === 'Noor'),
  }),
  job: ({ backend: { state } }: App) => ({
    records: jobRecords(),
    written: [
      {
        isNewCustomer: true,
        newCustomer: { name: 'Bilkis', phone: '01811223344', address: 'Mirpur' },
        title: 'Fan',
        lines: lines('Repair'),
      },
      { note: 'Bring a ladder' },
    ],
    rows: () => state.crmJobs.all(({ title }) => title === 'Fan'),
  }),
  // The second step adds a discount of 10 percent, again in Bengali digits.
  invoice: ({ backend: { state } }: App) => ({
    records: invoiceRecords(),
    written: [
      { customer: { id: state.crmCustomers.all()[0]?.id, name: 'Somebody' }, lines: lines('Water') },
      { notes: 'Thank you', discount: { type: 'percent', value: '১০' } },
    ],
    // Looks at the first item alone, so an invoice with Water and Soap is found as well.
    rows: () => state.crmInvoices.all(({ items }) => items[0]?.name === 'Water'),
  }),
  payment({ backend: { state } }: App) {
    // The condition also holds for an invoice without payments, since every is true for an empty
    // list.
    const [row] = state.crmInvoices.all((one) => one.payments.every(({ amount }) => amount < 100));
    return {
      records: paymentRecords({ id: row?.id, dueAmount: 100 }),
      written: [{ amount: '১০' }, { amount: '25' }],
      // Returns all payments of the invoice, not just those of the test. Expecting exactly one
      // therefore relies on an invoice that had none before.
      rows: () => row?.payments ?? [],
    };
  },
  service: ({ backend: { state } }: App) => ({
    records: serviceRecords(),
    written: [{ name: 'Tap', price: '300' }, { price: '350' }],
    rows: () => state.crmServices.all(({ name }) => name === 'Tap'),
  }),
  note({ backend: { state } }: App) {
    const [customer] = state.crmCustomers.all();
    return {
      records: noteRecords(customer?.id ?? ''),
      written: [{ body: 'The bell is broken' }, { type: 'instruction' }],
      rows: () => state.crmNotes.all(({ body }) => body === 'The bell is broken'),
    };
  },
  followUp({ backend: { state } }: App) {
    const [customer] = state.crmCustomers.all();
    return {
      records: followUpRecords(customer?.id ?? ''),
      written: [{ note: 'Ask for the sofa' }, { channel: 'visit' }],
      rows: () => state.followUps.all(({ note }) => note === 'Ask for the sofa'),
    };
  },
  offer({ backend: { state }, find }: App) {
    // Takes the conversation of an existing offer, since an offer is made within a conversation.
    const id = state.offers.all()[0]?.channel_id ?? '';
    return {
      records: offerRecords(find(ConversationController).conversation(id)),
      written: [{ title: 'Tank', lines: lines('Tank') }, { description: 'On the roof' }],
      // An offer with this title but another status isn't counted, so one row means one pending
      // offer.
      rows: () => state.offers.all(({ title, status }) => title === 'Tank' && status === 'pending'),
    };
  },
};

/**
 * The kinds have different record and form types. This is the part that the shared tests use, and
 * the reason for the casts below.
 */
interface Kind {
  records: Records<object, RecordForm & { write(values: object): void }>;
  written: readonly [object, object];
  rows: () => readonly object[];
}

describe.each(Object.keys(kinds) as (keyof typeof kinds)[])('a new %s that has arrived unheard', (name) => {
  const write = async () => {
    const app = await providerApp();
    const { records, written, rows } = kinds[name](app) as unknown as Kind;
    const first = await open(records);
    first.form.write(written[0]);
    await saveUnheard(first.save);
    // Makes sure that the record did arrive. Otherwise a single row at the end of a test could
    // simply be the first successful save.
    expect(rows()).toHaveLength(1);
    return { app, first, records, written, rows };
  };

  test('is corrected by the next try', async () => {
    const { first, records, written, rows } = await write();
    first.form.write(written[1]);
    // The second argument of expect is printed on failure, so a failed save shows what the app
    // told the user. The form object is the same as before, so Writing keeps its entry and can
    // change the arrived record.
    expect(await first.save(), told()).toBe(true);
    expect(rows()).toHaveLength(1);
    expect((await open(records)).form.written).not.toMatchObject(written[0]);
  });

  // Two tries overlap here. The server has the first values, and finding those must not make the
  // second try count as done.
  test('is no proof of a correction that never went out', async () => {
    const { records, written, rows } = kinds[name](await providerApp()) as unknown as Kind;
    const first = await open(records);
    first.form.write(written[0]);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const mend = loseLine();
    void first.save();
    await vi.advanceTimersByTimeAsync(13_000);
    first.form.write(written[1]);
    const second = first.save();
    // The second try starts while the line is still lost, which comes back half a second later.
    await vi.advanceTimersByTimeAsync(500);
    mend();
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();
    // The correction is reported as not saved and the page stays open, so the user can try again,
    // as the next line does.
    expect([await second, first.page.open]).toEqual([false, true]);
    expect(await first.save(), told()).toBe(true);
    expect(rows()).toHaveLength(1);
    expect(first.page.open).toBe(false);
  });

  test('leaves an empty form to whoever comes back', async () => {
    const { first, records, written } = await write();
    first.page.close();
    expect((await open(records)).form.written).not.toMatchObject(written[0]);
  });

  test('leaves an empty form to whoever opens it after the app was started anew, and reads that it went through', async () => {
    const { app, written } = await write();
    // The records are made again from the new app, because some kinds, such as offers, hold on to
    // a controller of the app they came from.
    const { records } = kinds[name](await providerApp(app)) as unknown as Kind;
    const later = await open(records);
    expect(later.form.written).not.toMatchObject(written[0]);
    // Opening the form is enough to learn this; nothing is saved a second time.
    expect(told()).toBe(t('earlier_one_is_saved'));
  });

  test.each(['before', 'after'])(
    'is there just once, also when its form is loaded anew and corrected %s that',
    async (when) => {
      const { app, first, written, rows } = await write();
      // With "before", the correction is written just ahead of the new start and has to come back
      // with the stored draft. With "after", it is written into the restored form.
      if (when === 'before') first.form.write(written[1]);
      const { records } = kinds[name](await providerApp(app)) as unknown as Kind;
      // The page from replaceAll stands for loading the same page anew, unlike the new visit in
      // the test above, which finds an empty form.
      const later = await open(records, undefined, navigator.replaceAll('/notifications'));
      if (when === 'after') later.form.write(written[1]);
      expect(await later.save(), told()).toBe(true);
      expect(rows()).toHaveLength(1);
    },
  );

  test('is there just once, also when its correction is refused and its form opened again', async () => {
    const { first, records, written, rows } = await write();
    const { fetch } = network;
    // Reads still work, so the app can look up what exists, but every change is refused with
    // status 400 and the message "No".
    network.fetch = async (request) =>
      request.method === 'GET'
        ? fetch(request)
        : Response.json({ errors: [{ message: 'No' }] }, { status: 400 });
    first.form.write(written[1]);
    expect([await first.save(), told()]).toEqual([false, 'No']);
    // The app sends through this shared object, so the real function has to be back before the
    // form is opened and saved again.
    network.fetch = fetch;
    first.page.close();
    const later = await open(records);
    expect(await later.save(), told()).toBe(true);
    expect(rows()).toHaveLength(1);
  });

  test('is there just once, also when its form is opened again before the line is back', async () => {
    const { records, written, rows } = kinds[name](await providerApp()) as unknown as Kind;
    const first = await open(records);
    first.form.write(written[0]);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const mend = loseLine();
    void first.save();
    await vi.advanceTimersByTimeAsync(13_000);
    first.page.close();
    // Not awaited, because the line is still lost and the time that opening needs has to be
    // advanced first.
    const opening = open(records);
    await vi.advanceTimersByTimeAsync(3500);
    const later = await opening;
    later.form.write(written[1]);
    mend();
    vi.useRealTimers();
    expect(await later.save(), told()).toBe(true);
    expect(rows()).toHaveLength(1);
  });
});

test('a form is left as soon as what it sent is known to have arrived, and leads to that', async () => {
  const { records, written, rows } = kinds.invoice(await providerApp());
  const { form, page, save, writing } = await open(records);
  form.write(written[0] as object);
  // With thenHear, the app finds the record by itself. Nobody saves again, yet the page must
  // close.
  await saveUnheard(save, { thenHear: true });
  await vi.waitFor(() => expect(page.open).toBe(false));
  // No answer brought an id, so savedId falls back to the record that the entry found to have
  // arrived.
  expect(writing.savedId).toBe(rows()[0]?.id);
});

test('what arrived unheard stays as it is when its form becomes the next one', async () => {
  const app = await providerApp();
  const { records, written, rows } = kinds.invoice(app);
  const first = await open(records);
  first.form.write(written[0] as object);
  await saveUnheard(first.save);
  const [customer, next] = app.backend.state.crmCustomers.all();
  // Same form object, other customer. The differing customer_id makes Writing create a record
  // instead of moving the arrived invoice to the next customer.
  first.form.write({ customer: { id: next?.id ?? '', name: 'Next' } });
  expect(await first.save()).toBe(true);
  expect(rows().map((row) => row.customer_id)).toEqual([customer?.id, next?.id]);
});

test('what arrived unheard stays as it is when the form, opened again, becomes the next one', async () => {
  const { records, written, rows } = kinds.invoice(await providerApp());
  const first = await open(records);
  first.form.write(written[0] as object);
  await saveUnheard(first.save);
  first.page.close();
  const second = await open(records);
  // Same customer, but two lines instead of one. The expected item counts 1 and 2 show that the
  // first invoice wasn't overwritten.
  second.form.write({ ...(written[0] as object), lines: lines('Water', 'Soap') });
  expect(await second.save()).toBe(true);
  expect(rows().map(({ items }) => items.length)).toEqual([1, 2]);
});

test('what arrived unheard stays as it is when its form is begun anew', async () => {
  const { records, written, rows } = kinds.customer(await providerApp());
  const first = await open(records);
  first.form.write(written[0] as object);
  await saveUnheard(first.save);
  await first.draft.startOver();
  // Read from the draft, since startOver has replaced first.form. Writing sees a new form object
  // and forgets the entry of the earlier record.
  first.draft.form.value?.write({ name: 'Bilkis' });
  expect(await first.save(), told()).toBe(true);
  // rows counts customers named Noor, so Bilkis doesn't appear in it. The differing savedId shows
  // that she became a record of her own.
  expect([rows().length, first.writing.savedId]).toEqual([1, expect.not.stringMatching(rows()[0]?.id ?? '')]);
});

test('the same once more on purpose is another one, also when its first try fails', async () => {
  const app = await providerApp();
  const { records, written, rows } = kinds.invoice(app);
  const write = async () => {
    const one = await open(records);
    one.form.write(written[0] as object);
    return one;
  };
  expect(await (await write()).save()).toBe(true);
  const second = await write();
  // The failed try must not count as done just because an equal invoice already exists from the
  // first save.
  app.backend.refuseNext('/api/v1/provider/crm/invoices', { status: 500 });
  expect(await second.save()).toBe(false);
  expect(await second.save()).toBe(true);
  expect(rows()).toHaveLength(2);
});

test('the same once more, written, left and come back to, is another one', async () => {
  const { records, written, rows } = kinds.invoice(await providerApp());
  const first = await open(records);
  first.form.write(written[0] as object);
  expect(await first.save()).toBe(true);
  const second = await open(records);
  second.form.write(written[0] as object);
  second.page.close();
  // Nothing is written after reopening. The second Water invoice can come only from the input that
  // the draft kept when its page was closed.
  expect(await (await open(records)).save()).toBe(true);
  expect(rows()).toHaveLength(2);
});

test('a payment that the server doesn’t correct stays as it had arrived, until it is corrected well', async () => {
  const app = await providerApp();
  const { records, written, rows } = kinds.payment(app);
  const { form, save } = await open(records);
  form.write(written[0] as object);
  await saveUnheard(save);
  // Far above the 100 that are due, so it is refused and the payment must stay at 10.
  form.write({ amount: '9999999' });
  expect(await save()).toBe(false);
  expect(rows()).toMatchObject([{ amount: 10 }]);
  form.write({ amount: '25' });
  expect(await save(), told()).toBe(true);
  expect(rows()).toMatchObject([{ amount: 25 }]);
});

test('a payment whose correction got lost on its way can be corrected once more', async () => {
  const { records, written, rows } = kinds.payment(await providerApp());
  const { form, save } = await open(records);
  form.write(written[0] as object);
  await saveUnheard(save);
  form.write({ amount: '25' });
  const { fetch } = network;
  // Changes fail as they do without a connection, while reads go through. The app can thus see the
  // payment of 10, which must not pass for the correction to 25.
  network.fetch = (request) =>
    request.method === 'POST' ? Promise.reject(new TypeError('fetch failed')) : fetch(request);
  expect(await save()).toBe(false);
  network.fetch = fetch;
  expect(await save(), told()).toBe(true);
  expect(rows()).toMatchObject([{ amount: 25 }]);
});

test('a note that says the same as an earlier one isn’t there because that one is', async () => {
  const app = await providerApp();
  const { records, written, rows } = kinds.note(app);
  const write = async () => {
    const one = await open(records);
    one.form.write(written[0] as object);
    return one;
  };
  expect(await (await write()).save()).toBe(true);
  const [row] = rows();
  // Makes the first note ten minutes old. After the new start, the app sees it as one from
  // earlier, not as the result of the save that follows.
  if (row) row.created_at = new Date(Date.now() - 600_000).toISOString();
  await providerApp(app);
  const second = await write();
  const { fetch } = network;
  // Puts the real function back before it fails, so exactly one request is lost.
  network.fetch = () => {
    network.fetch = fetch;
    return Promise.reject(new TypeError('fetch failed'));
  };
  // The array is filled from left to right, so the rows are counted after the save has ended.
  expect([await second.save(), rows().length]).toEqual([false, 1]);
  expect([await second.save(), rows().length]).toEqual([true, 2]);
});

test('a correction that never went out isn’t done because the first try is', async () => {
  const app = await providerApp();
  const { records, written, rows } = kinds.invoice(app);
  const first = await open(records);
  first.form.write(written[0] as object);
  await saveUnheard(first.save);
  await providerApp(app);
  const { form, save } = await open(records, undefined, navigator.replaceAll('/notifications'));
  // Writes just the lines; the customer comes from the restored draft.
  form.write({ lines: lines('Water', 'Soap') });
  const { fetch } = network;
  network.fetch = () => {
    network.fetch = fetch;
    return Promise.reject(new TypeError('fetch failed'));
  };
  expect([await save(), rows()[0]?.items.length]).toEqual([false, 1]);
  // A single invoice with two items: the arrived one was corrected and none was added.
  expect([await save(), rows().map(({ items }) => items.length)]).toEqual([true, [2]]);
});

test('a form whose record was deleted elsewhere says so', async () => {
  const { backend } = await providerApp();
  const [row] = backend.state.crmServices.all();
  const { draft, form, save } = await open(serviceRecords(), row?.id);
  form.write({ name: 'Tap' });
  // Deleted after the form has loaded it, so the save is the first to notice.
  backend.state.crmServices.delete(row?.id ?? '');
  expect(await save()).toBe(false);
  expect(draft.isGone).toBe(true);
});

test('a change whose answer got lost is done, and leaves what was changed elsewhere meanwhile', async () => {
  const { backend } = await providerApp();
  const [row] = backend.state.crmJobs.all(({ serviceman_id }) => serviceman_id !== null);
  if (!row) throw new Error('No job');
  // Gives the job a known discount, a flat 100, before the form loads it.
  Object.assign(row, { discount_type: 'flat', discount_value: 100 });
  const { form, save } = await open(jobRecords(), row.id);
  form.write({ note: 'Third floor', discount: { ...form.values.discount, value: '200' } });
  // Stands for somebody else's changes while the form is open; the form still holds the old
  // values.
  Object.assign(row, { title: 'Fridge', serviceman_id: null, discount_type: 'percent', discount_value: 10 });
  loseAnswer();
  expect(await save()).toBe(true);
  // Fields that the user left alone keep the newer values, such as the title. The discount counts
  // as one field: changing 100 to 200 also sends its type, giving a flat 200 and not 200 percent.
  expect(row).toMatchObject({
    title: 'Fridge',
    note: 'Third floor',
    serviceman_id: null,
    discount_type: 'flat',
    discount_value: 200,
  });
});

test.each([false, true])(
  'a job that was done meanwhile stays with who did it, until he is corrected; after a new start: %s',
  async (isAnew) => {
    const app = await providerApp();
    const [row] = app.backend.state.crmJobs.all(
      ({ serviceman_id, status }) => serviceman_id !== null && status !== 'completed',
    );
    if (!row) throw new Error('No job');
    const { serviceman_id: doer } = row;
    const other = {
      id: app.backend.state.servicemen.first(({ id }) => id !== doer)?.id ?? '',
      name: 'Karim',
    };
    let { form, save } = await open(jobRecords(), row.id);
    form.write({ serviceman: other, note: 'Third floor' });
    // Finished after the form had loaded it as unfinished. This step from unfinished to finished
    // is what makes Writing drop the changed serviceman.
    row.status = 'completed';
    if (isAnew) {
      await providerApp(app);
      // The parentheses are needed, since a statement that starts with a brace would be read as a
      // block.
      ({ form, save } = await open(jobRecords(), row.id));
      // The user's choice survives the new start and is still there before the save.
      expect(form.values.serviceman).toEqual(other);
    }
    // The first save stops, puts back who did the job and says why. The note is kept, so the
    // second save sends it.
    expect([await save(), form.values.serviceman.id, told()]).toEqual([
      false,
      doer,
      t('crm_job_done_meanwhile'),
    ]);
    expect([await save(), row.serviceman_id, row.note]).toEqual([true, doer, 'Third floor']);

    // This form loads the job when it is already finished. Nothing changed meanwhile, so the new
    // serviceman counts as a deliberate correction and is saved.
    const later = await open(jobRecords(), row.id);
    later.form.write({ serviceman: other });
    expect([await later.save(), row.serviceman_id]).toEqual([true, other.id]);
  },
);

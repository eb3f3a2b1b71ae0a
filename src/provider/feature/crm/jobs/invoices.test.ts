/*
 * Checks how invoices are paid, added up, saved and found. Three of the four tests write known
 * values straight into a row of the test backend and then load it through the app's own classes,
 * so they cover the way from the server's data to what the user gets. The status test needs only a
 * form.
 */
import { expect, test } from 'vitest';

import { ask } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { CrmInvoice } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { providerApp } from '#/test-app';

import { PvCrmRepo } from '../pv-crm-repo';
import { FilteredList } from './filtered-list';
import { InvoiceForm } from './invoice-form';
import { OpenInvoice } from './open-invoice';
import { paymentRecords } from './payment-form';

test('who pays what shows as due owes nothing any more, though there are poisha that no price shows', async () => {
  const { backend } = await providerApp();
  const [row] = backend.state.crmInvoices.all((one) => one.payments.length === 0);
  const open = new OpenInvoice(row?.id ?? '');
  const pay = async (amount: number) => {
    // Loads again before each payment, so the records start from what has been paid so far.
    const records = paymentRecords((await open.load()) ?? {});
    const form = records.form({});
    form.write({ amount: String(amount) });
    await records.save(undefined, form.content);
    return (await open.load())?.status;
  };
  for (const [price, paid] of [
    [1064.24, 1064],
    [1064.74, 1065],
  ] as const) {
    // Clears the payments of the round before. At 1064.24, payments of 64 and 1000 leave 0.24
    // open, and the invoice must still count as paid. At 1064.74, it takes 64 and 1001.
    Object.assign(row ?? {}, {
      payments: [],
      items: [{ name: 'Tap', quantity: 1, unit_price: price }],
      discount_type: null,
      tax_percent: 0,
    });
    expect(await pay(64)).toBe('partial');
    expect(await pay(paid - 64)).toBe('paid');
  }
});

test.each([
  ['percent', 7.5, 1398.99, 1391.12],
  ['flat', 10, 297, 308.53],
])('an invoice comes to what its form has said, to the poisha: %s', async (type, value, price, total) => {
  const { backend } = await providerApp();
  const [row] = backend.state.crmInvoices.all();
  // For "percent", 1398.99 less 7.5% is 1294.06575, and 7.5% tax makes it 1391.12. Rounding the
  // discount to 104.92 first would end at 1391.13. For "flat", 287 plus tax is 308.525, a half
  // that must round up.
  Object.assign(row ?? {}, {
    items: [{ name: 'Tap', quantity: 1, unit_price: price }],
    discount_type: type,
    discount_value: value,
    tax_percent: 7.5,
  });
  const invoice = (await new OpenInvoice(row?.id ?? '').load()) ?? {};
  expect(invoice.total).toBe(total);
  // The form adds up its own total, which must match the loaded one.
  expect(PriceConverter.exactly(new InvoiceForm(invoice).totals.total)).toBe(PriceConverter.exactly(total));
});

test('an invoice that is out keeps its status, and a draft is sent out by hand', () => {
  const contentOf = (status: string) => new InvoiceForm({ id: 'i1', status }).content;
  // With no status in the content, saving can't put another status in place of "partial".
  expect(contentOf('partial').status).toBeUndefined();
  expect(contentOf('draft').status).toBe('draft');
});

test.each(['2027-0001', '২০২৭-০০০১', 'INV-২০২৭-০০০১'])(
  '%s finds an invoice, though it could be a phone number',
  async (typed) => {
    const { find, backend } = await providerApp();
    const [row] = backend.state.crmInvoices.all();
    // The stored number has the prefix and western digits, so the search must also match without
    // the prefix and with Bengali digits.
    Object.assign(row ?? {}, { invoice_no: 'INV-2027-0001' });
    const list = new FilteredList(
      (query) => ask(find(PvCrmRepo).getInvoices(query), pageOf(CrmInvoice).read),
      undefined,
    );
    list.search = typed;
    await list.load();
    expect(list.rows.items?.map(({ id }) => id)).toEqual([row?.id]);
  },
);

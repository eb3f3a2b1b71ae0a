import { expect, test } from 'vitest';

import { crmNow } from '#/shared/crm/crm-clock';
import { loseAnswer, providerApp } from '#/test-app';

import { InvoiceForm } from './invoice-form';
import { OpenInvoice } from './open-invoice';
import { PvCrmInvoiceController } from './pv-crm-invoice-controller';

test('an invoice whose answer got lost is entered once, with what was changed since', async () => {
  const { backend, find } = await providerApp();
  const invoices = find(PvCrmInvoiceController);
  const [customer] = backend.state.crmCustomers.all();
  const draft = invoices.draftOf(undefined, customer?.id);
  await draft.open();
  const form = draft.form.value as InvoiceForm;
  form.price.lines.add({ crmServiceId: 's1', name: 'Tap', quantity: 2, unitPrice: 150 });
  form.price.lines.add({ name: 'Work', unitPrice: 100 });
  form.price.discountType = 'percent';
  form.price.typedDiscount = '১০';
  form.price.typedTax = '5';
  const before = backend.state.crmInvoices.all().length;

  loseAnswer();
  expect(await invoices.save(draft)).toBeUndefined();
  form.notes = 'Thank you';
  const saved = await invoices.save(draft);
  expect(saved).toMatchObject({ total: 378, status: 'unpaid', notes: 'Thank you' });
  expect(backend.state.crmInvoices.all()).toHaveLength(before + 1);
});

test('the same invoice once more is another one, also when its first try fails', async () => {
  const { backend, find } = await providerApp();
  const invoices = find(PvCrmInvoiceController);
  const [customer] = backend.state.crmCustomers.all();
  const before = backend.state.crmInvoices.all().length;
  const write = async () => {
    const draft = invoices.draftOf(undefined, customer?.id);
    await draft.open();
    draft.form.value?.price.lines.add({ name: 'Water', unitPrice: 60 });
    return draft;
  };
  await invoices.save(await write());
  const second = await write();
  backend.refuseNext('/api/v1/provider/crm/invoices', { status: 500 });
  await invoices.save(second);
  await invoices.save(second);
  expect(backend.state.crmInvoices.all()).toHaveLength(before + 2);
});

async function invoiceToPay() {
  const { backend } = await providerApp();
  const [row] = backend.state.crmInvoices.all((one) => one.payments.length === 0);
  const payment = { amount: 10, method: 'cash', reference: '', paidAt: crmNow(), note: '' };
  return { row, open: new OpenInvoice(row?.id ?? ''), payment };
}

test('a payment whose answer got lost is entered once', async () => {
  const { open, row, payment } = await invoiceToPay();
  loseAnswer();
  expect(await open.addPayment(payment, {})).toBe(false);
  expect(await open.addPayment(payment, {})).toBe(true);
  expect(row?.payments).toHaveLength(1);
});

test('a payment that shows, though its answer got lost, swallows no later one', async () => {
  const { open, row, payment } = await invoiceToPay();
  loseAnswer();
  await open.addPayment(payment, {});
  const next = { ...payment, amount: 25, paidAt: new Date(+payment.paidAt + 60_000) };
  expect(await open.addPayment(next, open.record.value ?? {})).toBe(true);
  expect(row?.payments).toMatchObject([{ amount: 10 }, { amount: 25 }]);
});

test('a payment that was written anew after a lost answer takes the place of the first', async () => {
  const { open, row, payment } = await invoiceToPay();
  loseAnswer();
  await open.addPayment(payment, {});
  expect(await open.addPayment({ ...payment, amount: 25 }, {})).toBe(true);
  expect(row?.payments).toMatchObject([{ amount: 25 }]);
});

test('who pays what shows as due owes nothing any more, though there are poisha that no price shows', async () => {
  const { open, row, payment } = await invoiceToPay();
  const pay = async (amount: number) => {
    await open.addPayment({ ...payment, amount }, (await open.load()) ?? {});
    return (await open.load())?.status;
  };
  for (const [price, paid] of [
    [1064.24, 1064],
    [1064.74, 1065],
  ] as const) {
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

test('an invoice that is out keeps its status, and a draft is sent out by hand', () => {
  const contentOf = (status: string) => new InvoiceForm({ id: 'i1', status }).content;
  expect(contentOf('partial').status).toBeUndefined();
  expect(contentOf('draft').status).toBe('draft');
});

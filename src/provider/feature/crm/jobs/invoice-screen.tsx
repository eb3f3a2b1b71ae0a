/*
 * Shows one invoice with its bill, customer and payments, and offers the actions that its status
 * allows. The screen creates one `OpenInvoice` and hands it down; its record feeds each part, and
 * changes such as voiding or deleting a payment go through it. A void invoice can still be read
 * and printed, but not edited, paid or sent from here. Dialogs get their change as a function, so
 * nothing happens before the user agrees.
 */
import {
  Ban,
  Banknote,
  BriefcaseBusiness,
  Pencil,
  Printer,
  ReceiptText,
  SendHorizontal,
  Trash2,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/provider/pages';
import { type Outcome, whenDone } from '#/shared/api/change';
import { changeOnYes } from '#/shared/api/change-on-yes';
import { Loaded } from '#/shared/api/loaded';
import { BillRow, CrmBill } from '#/shared/crm/crm-bill';
import { showCrmDay, showCrmTime } from '#/shared/crm/crm-clock';
import type { CrmInvoice, CrmPayment } from '#/shared/crm/crm-models';
import { CrmStatus } from '#/shared/crm/crm-status';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { confirm } from '#/ui/panels/confirm';
import { type Action, MenuButton } from '#/ui/panels/menu';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t, serverWord } from '#/ui/texts';

import { CustomerCard } from './customer-card';
import { OpenInvoice } from './open-invoice';
import { openPaymentSheet } from './payment-sheet';
import { Section, SectionButton, Sections } from './sections';
import { printInvoice, sendInvoice } from './share-invoice';

/** An invoice for one of the provider's own customers, with its payments. */
export default observer(function PvCrmInvoiceDetailScreen({ id }: { id: string }) {
  // The function given to `useState` runs once, so the same object stays for the life of the
  // screen. A new `id` wouldn't replace it: another invoice needs a newly mounted screen.
  const [open] = useState(() => new OpenInvoice(id));
  // Undefined until the invoice has loaded, so the menu and the buttons wait for it. If loading
  // ends without an invoice, `Loaded` shows that it's gone.
  const invoice = open.record.value;
  useFresh(() => open.load(), ['crm']);
  return (
    <Screen
      cards
      title={invoice?.invoiceNo || t('crm_invoice')}
      onRefresh={() => open.load()}
      actions={invoice && <Menu open={open} invoice={invoice} />}
      adds={invoice && invoice.status !== 'void' && <Steps open={open} invoice={invoice} />}
    >
      <Loaded load={open.record}>
        {(shown) =>
          shown ? (
            <Details open={open} invoice={shown} />
          ) : (
            <EmptyView picture={<ReceiptText />} title={t('crm_invoice_gone')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

interface InvoiceProps {
  open: OpenInvoice;
  invoice: CrmInvoice;
}

const Menu = observer(function Menu({ open, invoice }: InvoiceProps) {
  // Hooks must run while rendering, so the layer is taken here and closed later, after the
  // deletion.
  const page = useLayer();
  const { invoiceNo, status } = invoice;
  const isVoid = status === 'void';
  const askToVoid = async () => {
    // Taken before the wait, to notice afterwards whether the user has left this page.
    const { here } = navigator;
    // Load the invoice first: another device may have added a payment or voided the invoice.
    const now = await behindLoader(open.load());
    // Stops without a dialog if the user has left, if no invoice came back or if it is void by
    // now.
    if (here.isLeft || !now || now.status === 'void') return;
    // Uses the amount just loaded, not the one on the screen. With 200 paid, the dialog warns
    // about those 200; with nothing paid, it shows the invoice number instead.
    const { paidAmount = 0 } = now;
    await confirm({
      title: t('crm_void_invoice_q'),
      description:
        paidAmount > 0 ? t('crm_void_paid', { amount: PriceConverter.exactly(paidAmount) }) : invoiceNo,
      yes: t('crm_void'),
      danger: true,
      run: () => open.makeVoid(),
    });
  };
  const askToDelete = () => {
    // Unlike voiding, this doesn't load the invoice again before asking.
    const deleted = changeOnYes({
      title: t('crm_delete_invoice_q'),
      description: invoiceNo,
      yes: t('delete'),
      danger: true,
      run: () => open.delete(),
    });
    // The page closes only when the deletion is done, since it would have no invoice left to show.
    // If the user says no, it stays open.
    return whenDone(deleted, () => page.close());
  };
  // Entries that don't fit the status become `false`. A draft gets all four actions, an unpaid
  // invoice loses the deletion, and a void one keeps only printing.
  const actions: (Action | false)[] = [
    !isVoid && {
      label: t('edit'),
      icon: <Pencil size={19} aria-hidden />,
      onClick: () => navigator.to(pages.crmInvoiceForm({ id: open.id })),
    },
    {
      label: t('crm_print_pdf'),
      icon: <Printer size={19} aria-hidden />,
      // Prints the invoice as it is on the screen, without loading it again.
      onClick: () => printInvoice(invoice),
    },
    !isVoid && {
      label: t('crm_void'),
      icon: <Ban size={19} aria-hidden />,
      danger: true,
      onClick: askToVoid,
    },
    status === 'draft' && {
      label: t('delete'),
      icon: <Trash2 size={19} aria-hidden />,
      danger: true,
      onClick: askToDelete,
    },
  ];
  // Takes out the `false` entries, as the menu accepts actions only.
  return <MenuButton label={t('crm_invoice')} actions={actions.filter((action) => action !== false)} />;
});

/** Buttons for the next steps: send the invoice, and record a payment. */
const Steps = observer(function Steps({ open, invoice }: InvoiceProps) {
  // While money is due, recording a payment is the main button and sending is outlined. With
  // nothing due, or more paid than owed, sending is the only button and is filled.
  const isDue = (invoice.dueAmount ?? 0) > 0;
  return (
    <div className="flex gap-3 *:flex-auto">
      <Button
        look={isDue ? 'outlined' : 'filled'}
        icon={<SendHorizontal size={19} aria-hidden />}
        onClick={() => sendInvoice(open, invoice)}
      >
        {t('crm_send')}
      </Button>
      {isDue && (
        <Button icon={<Banknote size={20} aria-hidden />} onClick={() => openPaymentSheet({ open, invoice })}>
          {t('crm_record_payment')}
        </Button>
      )}
    </div>
  );
});

const Details = observer(function Details({ open, invoice }: InvoiceProps) {
  // The amount due can be negative. With a total of 500 and 600 paid it is -100, and the last row
  // then says that 100 is to be given back, without a minus sign.
  const { customer, notes, paidAmount, dueAmount = 0 } = invoice;
  // `order` names the parts from both columns in a single sequence, with the customer ahead of the
  // items although it belongs to the aside. Its names must match the keys in `main` and `aside`.
  return (
    <Sections
      main={{
        head: <Head invoice={invoice} />,
        items: (
          <Section title={t('crm_items')}>
            <CrmBill {...invoice} subtotal={invoice.subtotal ?? 0}>
              <BillRow label={t('crm_paid')}>{PriceConverter.exactly(paidAmount)}</BillRow>
              <BillRow strong label={t(dueAmount < 0 ? 'crm_to_give_back' : 'crm_due')}>
                {PriceConverter.exactly(Math.abs(dueAmount))}
              </BillRow>
            </CrmBill>
          </Section>
        ),
        notes: notes && (
          <Section title={t('crm_invoice_notes')}>
            <p className="wrap-anywhere whitespace-pre-line">{notes}</p>
          </Section>
        ),
      }}
      aside={{
        customer: customer && <CustomerCard customer={customer} />,
        payments: <Payments open={open} invoice={invoice} />,
      }}
      order={['head', 'customer', 'items', 'notes', 'payments']}
    />
  );
});

const Head = observer(function Head({ invoice }: { invoice: CrmInvoice }) {
  // The due date and the job are optional, and their rows are left out when missing.
  const { status, issueDate, dueDate, jobId } = invoice;
  return (
    <section className="card flex flex-col gap-2 p-4">
      <dl className="flex flex-col gap-1.5">
        <BillRow label={t('crm_status')}>
          <CrmStatus status={status} />
        </BillRow>
        <BillRow label={t('crm_issue_date')}>
          <span lang="en">{showCrmDay(issueDate)}</span>
        </BillRow>
        {dueDate && (
          <BillRow label={t('crm_due_date')}>
            <span lang="en">{showCrmDay(dueDate)}</span>
          </BillRow>
        )}
      </dl>
      {jobId && (
        <SectionButton
          icon={BriefcaseBusiness}
          action={t('crm_view')}
          onClick={() => navigator.to(pages.crmJob({ id: jobId }))}
        >
          {t('crm_the_job')}
        </SectionButton>
      )}
    </section>
  );
});

/**
 * Payments of a void invoice get no `remove`, so they stay visible but can't be deleted.
 */
const Payments = observer(function Payments({ open, invoice: { payments = [], status } }: InvoiceProps) {
  return (
    <Section title={t('crm_payments')}>
      {payments.length === 0 ? (
        <p className="text-hint">{t('crm_no_payments')}</p>
      ) : (
        <ul className="divide-line -my-2 divide-y">
          {payments.map((payment) => (
            <Payment
              key={payment.id}
              payment={payment}
              remove={status === 'void' ? undefined : () => open.deletePayment(payment.id ?? '')}
            />
          ))}
        </ul>
      )}
    </Section>
  );
});

interface PaymentProps {
  payment: CrmPayment;
  /**
   * Undefined if the payment can't be deleted. The bin is then missing, so `askToRemove` can't run
   * without it.
   */
  remove: (() => Promise<Outcome>) | undefined;
}

const Payment = observer(function Payment({ payment, remove }: PaymentProps) {
  const { amount, method = 'other', reference, paidAt } = payment;
  // The same text is used in the row, in the question and in the label of the bin, so a payment is
  // named alike in all three. A payment without a method counts as "other".
  const sum = `${PriceConverter.exactly(amount)} • ${serverWord('crm_method', method)}`;
  const askToRemove = () =>
    confirm({
      title: t('crm_delete_payment_q'),
      description: sum,
      yes: t('delete'),
      danger: true,
      run: remove,
    });
  return (
    <li className="flex items-center gap-3 py-2">
      <Banknote size={21} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
      <div className="min-w-0 flex-1">
        <b>{sum}</b>
        <p className="text-hint text-small wrap-anywhere">
          <span lang="en">{showCrmTime(paidAt)}</span>
          {reference && ` • ${reference}`}
        </p>
      </div>
      {remove && (
        <button
          type="button"
          aria-label={`${t('delete')}: ${sum}`}
          onClick={() => void askToRemove()}
          className="icon-button text-danger -me-2.5"
        >
          <Trash2 size={19} />
        </button>
      )}
    </li>
  );
});

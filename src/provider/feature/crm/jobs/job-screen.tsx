/*
 * Shows one job with all that can be done to it: edit, delete, message the customer, change the
 * status, assign a serviceman and open the invoice. A single OpenJob, made once per screen, holds
 * the loaded job and carries out the changes. The parts get that object together with the job as
 * loaded. They read from the job and act through the object, and as observers they redraw when the
 * state they read changes.
 */
import {
  BriefcaseBusiness,
  MapPin,
  MessageCircle,
  MessagesSquare,
  Pencil,
  ReceiptText,
  Trash2,
  UserRoundCog,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { notStarted } from '#/provider/feature/calendar/work-list';
import { chooseServiceman } from '#/provider/feature/servicemen/choose-serviceman';
import { pages } from '#/provider/pages';
import { whenDone } from '#/shared/api/change';
import { changeOnYes } from '#/shared/api/change-on-yes';
import { Loaded } from '#/shared/api/loaded';
import { CrmBill } from '#/shared/crm/crm-bill';
import { showCrmTime } from '#/shared/crm/crm-clock';
import { type CrmJob, jobSteps } from '#/shared/crm/crm-models';
import { CrmStatus, crmStatusColor, crmStatusLabel } from '#/shared/crm/crm-status';
import { JobFact, JobHead } from '#/shared/crm/job-head';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { MenuButton } from '#/ui/panels/menu';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t, serverWord } from '#/ui/texts';

import { openMessageSheet } from '../people/send-message-sheet';
import { CustomerCard } from './customer-card';
import { JobSteps } from './job-steps';
import { OpenJob } from './open-job';
import { Section, SectionButton, Sections } from './sections';

export default observer(function PvCrmJobDetailScreen({ id }: { id: string }) {
  // Made once for the id it starts with, so re-renders keep the loaded job.
  const [open] = useState(() => new OpenJob(id));
  // Undefined until a job is there. Until then the title is a general one and the menu is missing,
  // so its actions can count on a job.
  const job = open.record.value;
  useFresh(() => open.load(), ['crm']);
  return (
    <Screen
      cards
      title={job?.jobNo || t('crm_job')}
      onRefresh={() => open.load()}
      actions={job && <Menu open={open} job={job} />}
    >
      <Loaded load={open.record}>
        {(shown) =>
          shown ? (
            <Details open={open} job={shown} />
          ) : (
            <EmptyView picture={<BriefcaseBusiness />} title={t('crm_job_gone')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

/**
 * The job comes separately from open, because open.record may still be empty. Whoever passes these
 * props has already checked that there is a job.
 */
interface JobProps {
  open: OpenJob;
  job: CrmJob;
}

const Menu = observer(function Menu({ open, job: { title, customer } }: JobProps) {
  // A hook, so it has to be called while rendering. The click handler uses the layer later.
  const page = useLayer();
  const { id } = open;
  const askToDelete = () => {
    const deleted = changeOnYes({
      title: t('crm_delete_job_q'),
      description: title,
      yes: t('delete'),
      danger: true,
      run: () => open.delete(),
    });
    // Closes the screen only once the deletion is done. If the user says no or the deletion fails,
    // the job stays open.
    return whenDone(deleted, () => page.close());
  };
  return (
    <MenuButton
      label={t('crm_job')}
      actions={[
        {
          label: t('edit'),
          icon: <Pencil size={19} aria-hidden />,
          onClick: () => navigator.to(pages.crmJobForm({ id })),
        },
        ...(customer
          ? [
              {
                label: t('crm_send_message'),
                icon: <MessageCircle size={19} aria-hidden />,
                // Offered only when the job has a customer, since the message sheet needs one to
                // write to. The related id ties the message to this job.
                onClick: () =>
                  openMessageSheet(customer, {
                    relatedType: 'job',
                    relatedId: id,
                    template: 'booking_confirmation',
                  }),
              },
            ]
          : []),
        { label: t('delete'), icon: <Trash2 size={19} aria-hidden />, danger: true, onClick: askToDelete },
      ]}
    />
  );
});

/**
 * Spreads the job over two groups, main and aside. The order at the end names the eight sections
 * of both in one sequence, so the customer comes second although it belongs to the aside. Notes,
 * customer and log are left out when the job has none.
 */
const Details = observer(function Details({ open, job }: JobProps) {
  const { customer, note, customerNote, statusLogs = [] } = job;
  return (
    <Sections
      main={{
        head: (
          <JobHead job={job}>
            {job.address && <JobFact icon={MapPin}>{job.address}</JobFact>}
            {job.source === 'offer' && <JobFact icon={MessagesSquare}>{t('crm_from_chat_offer')}</JobFact>}
          </JobHead>
        ),
        status: <Progress open={open} job={job} />,
        items: (
          <Section title={t('crm_items')}>
            <CrmBill {...job} subtotal={job.subtotal ?? 0} />
          </Section>
        ),
        notes: (note || customerNote) && (
          <Section title={t('crm_notes')}>
            <Note label={t('crm_internal_note')} text={note} />
            <Note label={t('crm_customer_note')} text={customerNote} />
          </Section>
        ),
      }}
      aside={{
        customer: customer && <CustomerCard customer={customer} />,
        serviceman: <Serviceman open={open} job={job} />,
        invoice: <Invoice open={open} job={job} />,
        log: statusLogs.length > 0 && <StatusLog job={job} />,
      }}
      order={['head', 'customer', 'status', 'serviceman', 'items', 'invoice', 'notes', 'log']}
    />
  );
});

/**
 * Either note can be missing while the section is shown for the other, so an empty one draws
 * nothing. Line breaks in the text are kept.
 */
const Note = ({ label, text }: { label: string; text: string | undefined }) =>
  text ? (
    <p className="wrap-anywhere whitespace-pre-line">
      <span className="text-hint">{label}:</span> {text}
    </p>
  ) : null;

/** Status of the job, with buttons for the next step and to cancel the job. */
const Progress = observer(function Progress({ open, job: { status = 'pending' } }: JobProps) {
  // A job that is completed or canceled has no next step, so both buttons disappear.
  const isOver = status === 'completed' || status === 'canceled';
  // The step after the current one. Past the last step there is none, so "completed" takes its
  // place. A status that isn't among the steps gives -1 + 1 = 0, which is the first step. The cast
  // lets indexOf take any string.
  const next = jobSteps[(jobSteps as readonly string[]).indexOf(status) + 1] ?? 'completed';
  // Serves both buttons. The status changes only if the user confirms, and canceling is marked as
  // dangerous and has its own words on the button, so it can't be mistaken for a step forward.
  const askFor = (wanted: string) => {
    const label = crmStatusLabel(wanted);
    const isCancel = wanted === 'canceled';
    return confirm({
      title: t('crm_change_status_to', { status: label }),
      yes: isCancel ? t('crm_cancel_job') : label,
      danger: isCancel,
      run: () => open.setStatus(wanted),
    });
  };
  return (
    <Section title={t('crm_status')}>
      <JobSteps status={status} />
      {!isOver && (
        <div className="mt-2 flex gap-3">
          <Button look="outlined" className="!text-danger flex-1 !px-2" onClick={() => askFor('canceled')}>
            {t('crm_cancel_job')}
          </Button>
          <Button className="flex-2" onClick={() => askFor(next)}>
            {crmStatusLabel(next)}
          </Button>
        </div>
      )}
    </Section>
  );
});

const Serviceman = observer(function Serviceman({ open, job }: JobProps) {
  const { servicemanId, servicemanName, serviceman, status = 'pending' } = job;
  const choose = async () => {
    // The cast keeps the type at boolean. TypeScript doesn't see that the callback changes the
    // variable and would otherwise take it to be false in the check below.
    let isNobodys = false as boolean;
    const chosen = await chooseServiceman({ current: servicemanId, onNobody: () => (isNobodys = true) });
    // Tells "nobody" from a closed panel. Both can leave chosen empty, but only "nobody" may take
    // the serviceman off the job.
    if (chosen || isNobodys) await open.assign(chosen);
  };
  // The warning needs a job that hasn't started and a serviceman who is known to be inactive. The
  // comparison with false leaves it out when isActive is missing.
  return (
    <Section title={t('crm_serviceman')}>
      <SectionButton
        icon={UserRoundCog}
        action={t(servicemanId ? 'crm_change' : 'crm_assign')}
        onClick={choose}
      >
        {servicemanName || t(servicemanId ? 'crm_assigned' : 'crm_unassigned')}
      </SectionButton>
      {notStarted.includes(status) && serviceman?.user?.isActive === false && (
        <p className="bg-warning/16 rounded-[10px] px-3.5 py-2.5">{t('he_does_not_work_now')}</p>
      )}
    </Section>
  );
});

const Invoice = observer(function Invoice({ open, job: { invoice } }: JobProps) {
  const show = async () => {
    // Remembers the current place before waiting, because the user may go elsewhere in the
    // meantime.
    const { here } = navigator;
    const id = await open.invoice();
    // Goes to the invoice only if there is an id and the user is still here. Otherwise a slow
    // answer would pull them away from another screen.
    if (id && !here.isLeft) navigator.to(pages.crmInvoice({ id }));
  };
  // The button calls show whether or not the job has an invoice, and only its text differs. An
  // invoice without a number shows just its price, with no stray dot in front.
  return (
    <Section title={t('crm_invoice')}>
      <SectionButton icon={ReceiptText} onClick={show}>
        {invoice ? (
          <span className="flex flex-wrap items-center gap-x-3 gap-y-1">
            {[invoice.invoiceNo, PriceConverter.exactly(invoice.total)].filter(Boolean).join(' • ')}
            <CrmStatus status={invoice.status} />
          </span>
        ) : (
          t('crm_create_invoice')
        )}
      </SectionButton>
    </Section>
  );
});

/**
 * Lists the entries in the order in which the job has them. The index can serve as the key because
 * the rows keep no state of their own. An entry that doesn't say who made the change shows only
 * the time.
 */
const StatusLog = observer(function StatusLog({ job: { statusLogs = [] } }: { job: CrmJob }) {
  return (
    <Section title={t('crm_status_log')}>
      <ol className="flex flex-col gap-3">
        {statusLogs.map(({ status = '', changedByType, note, createdAt }, index) => (
          // oxlint-disable-next-line react/no-array-index-key
          <li key={index} className="flex gap-3">
            <span
              aria-hidden
              className="mt-1.5 size-2.5 shrink-0 rounded-full"
              style={{ background: crmStatusColor(status) }}
            />
            <div className="min-w-0">
              <p>{crmStatusLabel(status)}</p>
              <p className="text-hint text-small">
                {changedByType && `${serverWord('crm_by', changedByType)} • `}
                <span lang="en">{showCrmTime(createdAt)}</span>
              </p>
              {note && <p className="text-small wrap-anywhere">{note}</p>}
            </div>
          </li>
        ))}
      </ol>
    </Section>
  );
});
